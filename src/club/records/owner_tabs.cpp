/*
 * Fills two tabs of the records dialog, the room cards spent and the log of cleanings. Opening a
 * tab makes its list if need be and sends a request; the answer comes back as an event, is checked
 * against the club, and goes to the `record_rows` of that tab. These call `fill_day` or
 * `fill_cleaning` for each row.
 */
#include "club/records/owner_tabs.h"

#include "club/parts/club_texts.h"
#include "club/protocol/requests.h"
#include "core/views/resources.h"

namespace lumora {

// The fillers and listeners keep `this`, so the object must stay where it was made; the dialog
// builds it in place inside an optional.
owner_tabs::owner_tabs(tabbed_dialog& dialog)
    : dialog(dialog),
      agId(dialog.club.agId),
      days(dialog, record_layer::CONSUMPTION, std::bind_front(&owner_tabs::fill_day, this)),
      cleanings(dialog, record_layer::CLEANINGS, std::bind_front(&owner_tabs::fill_cleaning, this)) {
    dialog.listen(ui_notify_club_diamond_info_succes, [this](const of_club<club_consumption>& answer) {
        // Answers carry the club they were asked for, and one for another club is dropped.
        if (answer.asked == agId) take_consumption(answer.told);
    });
    dialog.listen(ui_notify_club_record_opterate_log_succes,
                  [this](const of_club<std::vector<club_cleaning>>& answer) {
                      if (answer.asked == agId) cleanings.take(answer.told);
                  });
}

void owner_tabs::load_consumption() {
    // Does nothing after the first time, so a later visit keeps the old rows on show until the new
    // answer.
    days.make_list();
    club_api::request_consumption(agId);
}

void owner_tabs::load_cleanings() {
    cleanings.make_list();
    club_api::request_cleanings(agId);
}

void owner_tabs::take_consumption(const club_consumption& told) {
    days.take(told.consumes);
    // Without a balance in the answer the label keeps what it says, rather than show an empty
    // amount.
    if (told.agentDiamond)
        dialog.set_text("label_remain_diamond",
                        (g_is_show_diamons ? "剩余钻石：" : "剩余房卡：") + *told.agentDiamond + "张");
}

void owner_tabs::fill_day(node& row, const club_consume_row& day, int) {
    dialog.set_text(row, "label_diamond_time", day.date);
    dialog.set_text(row, "label_diamond_id", std::to_string(agId));
    dialog.set_text(row, "label_diamond_duiju", day.playCount);
    dialog.set_text(row, "label_diamond_cost", day.consume);
}

// `mess` has two parts to play. For a cleaning it holds the numbers from before and goes into
// label 7, while labels 3 to 6 tell who was cleaned and for which day. For any other entry it is
// the whole story in label 3, and labels 4 to 7 are set to empty text.
void owner_tabs::fill_cleaning(node& row, const club_cleaning& entry, int) {
    const auto of_cleaning = [&](std::string words) { return entry.is_cleaning ? words : ""; };
    dialog.line_up(row, {{"label_desc1", name_in_log(entry.operatorName)},
                         {"label_desc2", id_in_log(entry.operatorId)},
                         {"label_desc3", entry.is_cleaning ? "清除了" : entry.mess, 8},
                         {"label_desc4", of_cleaning(name_in_log(entry.userName)), 10},
                         {"label_desc5", of_cleaning(id_in_log(entry.userId)), 10},
                         {"label_desc6", of_cleaning("的" + entry.recordDate + "数据"), 10}});
    dialog.line_up(row, {{"label_desc7", of_cleaning("清除前数据：" + entry.mess)}});
    dialog.set_text(row, "label_apply_time", entry.createTime);
}

}  // namespace lumora
