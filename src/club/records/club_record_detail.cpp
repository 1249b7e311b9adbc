/*
 * Fills a list with one row for each day it was given, copied from a template row; it asks for
 * nothing itself, and the days never change.
 */
#include "club/records/club_record_detail.h"

#include "engine/controls/scrolling.h"

namespace lumora {

void club_record_detail::opened() {
    constexpr float name_width = 120;
    checkIpaScale();
    on_press("bt_close", [this] { remove(); });
    auto& list = get<list_view>("list_view_clone");
    for (const club_day_row& day : days) {
        // The size is taken before the push, hence the 1: the first row of an empty list is
        // "day_1".
        node& row = list.push(copy_of(get("im_item"), "day_" + std::to_string(list.items().size() + 1)));
        set_text(row, "label_time", day.currentDate);
        set_cut_text(row, "label_my_name", day.nickname, name_width);
        set_text(row, "label_my_id", day.userId);
        set_text(row, "label_round", day.playCount);
        set_text(row, "label_winner", day.winNum);
        set_text(row, "label_score", day.score);
    }
}

}  // namespace lumora
