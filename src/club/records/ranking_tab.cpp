/*
 * Shows a day's ranking of the members and lets those with the right clean a member's numbers.
 * `asked` is the newest question and `shown` the one whose rows are on screen; they part while an
 * answer is out. A choice of day or order changes `asked`, empties the list and loads; `take`
 * accepts only the answer to `asked` and then brings `shown` up to it. Cleaning works from
 * `shown`, and its success loads the ranking again.
 */
#include "club/records/ranking_tab.h"

#include "club/protocol/requests.h"
#include "club/protocol/rights.h"
#include "core/views/texts.h"
#include "core/views/toast.h"

namespace lumora {

namespace {

constexpr three_titles order_titles = {"大赢家", "对局数", "积分"};

}  // namespace

ranking_tab::ranking_tab(tabbed_dialog& dialog)
    : dialog(dialog),
      asked{dialog.club.agId},
      rows(dialog, record_layer::RANKING, std::bind_front(&ranking_tab::fill, this),
           [this](const club_rank_row&) { hide_bubbles(); }) {
    dialog.listen(ui_notify_member_count_succes, [this](const ranking_answer& answer) { take(answer); });
    dialog.listen(ui_notify_club_receive_cleanup_succes, [this] { load(); });
}

void ranking_tab::load() {
    // The buttons are wired once, with the list. Their handlers read `asked` when pressed, so a
    // new order keeps the day chosen last, and the other way round.
    if (rows.make_list()) {
        wire_choices(dialog, "tab_record_type_", order_titles, asked.order, [this](int order) {
            choose({asked.agId, asked.day, order});
        });
        wire_choices(dialog, "l3_bt_record_", day_titles, asked.day, [this](int day) {
            choose({asked.agId, day, asked.order});
        });
        show_arrow();
    }
    // Days are counted back from today, so each request notes which day that is. It is part of the
    // comparison in `take` as well.
    asked.today = hall_day();
    club_api::request_ranking(asked);
}

// Whether an answer that crosses midnight tells of the old day or the new one, nobody knows.
void ranking_tab::take(const ranking_answer& answer) {
    // Compares club, day, order and date: after a quick change from order 1 to 2, the late answer
    // for 1 is dropped.
    if (answer.asked != asked) return;
    // Asked before midnight and answered after it: the question is put again with the new date.
    if (asked.today != hall_day()) return load();
    shown = asked;
    rows.show(answer.told);
    dialog.set_shown("label_desc_tip3", answer.told.empty());
}

// The old rows go at once: a cleaning must never mean another day than the one they tell of.
void ranking_tab::choose(record_query other) {
    asked = other;
    // `shown` still names the old question here, but without rows there is no button left to clean
    // by it.
    rows.show({});
    dialog.set_shown("label_desc_tip3", false);
    show_arrow();
    load();
}

void ranking_tab::show_arrow() {
    for (int order = 1; order <= int(order_titles.size()); ++order)
        dialog.set_shown("im_arrow_" + std::to_string(order), order == asked.order);
}

void ranking_tab::fill(node& row, const club_rank_row& member, int) {
    dialog.show_person(row, member.userId, member.nickname);
    dialog.set_text(row, "label_join_time", member.joinTime);
    dialog.set_text(row, "label_dyj", std::to_string(member.winNum) + "次");
    dialog.set_text(row, "label_djs", std::to_string(member.playCount) + "局");
    auto& score = dialog.get<label>(row, "label_score");
    // Called for the colour; the next line replaces the text, so 12500 reads "+12500", and 0 and
    // -300 get no plus.
    show_score(score, member.score);
    score.set_text((member.score > 0 ? "+" : "") + std::to_string(member.score));  // whole, to be compared
    fill_new_mark(row, member);

    dialog.set_shown(row, "bt_clean", may(dialog.club, club_right::clean_ranking));
    // Takes a copy of the member, since the next answer replaces the records that the reference
    // points into.
    dialog.on_press(row, "bt_clean", [this, member] { ask_to_clean(member); });
    dialog.on_press(row, "bt_detail", [agId = asked.agId, userId = member.userId] {
        club_api::request_day_detail(agId, userId);
    });
}

void ranking_tab::fill_new_mark(node& row, const club_rank_row& member) {
    node& bubble = dialog.get(row, "tips_bg");
    bubble.set_visible(false);
    // A cleaned member without any rounds gets no mark.
    dialog.set_shown(row, "node_new", member.playCount != 0 && member.isClean);
    dialog.on_press(row, "tips_bg", [this] { hide_bubbles(); });
    dialog.on_press(row, "bt_new_tips", [this, &bubble] {
        bubble.set_visible(!bubble.visible());
        // A second press closes the bubble and notes it twice, which does no harm, as hiding it
        // again changes nothing.
        bubbles.emplace_back(bubble);
    });
}

void ranking_tab::hide_bubbles() {
    // The list is emptied as it is walked, and each handle is tested, because a row may have gone
    // since its bubble was opened.
    for (const auto& bubble : std::exchange(bubbles, {}))
        if (bubble) bubble->set_visible(false);
}

void ranking_tab::ask_to_clean(const club_rank_row& member) {
    // Copies the day now: `shown` may move on while the question waits for its answer.
    const auto agreed = [this, day = shown, userId = member.userId] { clean(day, userId); };
    ask_player("确认清除玩家" + name_in_sentence(member.nickname) + "（ID：" + std::to_string(member.userId) +
                   "）当前日期的排行榜的数据",
               while_it_lasts(dialog, agreed));
}

// The day that he has agreed to may have gone from the records by now.
void ranking_tab::clean(const record_query& day, int userId) {
    // Day 3, agreed to one date later, gives 1 + 3 - 1 = 3, which is not below 3 and so has
    // expired. Day 2 gives 2 and can still be cleaned.
    if (day.days_ago() < std::ssize(day_titles)) return club_api::request_cleanup(day, userId);
    show_finish_tip("该日期的排行榜已过期", 1);
    load();
}

}  // namespace lumora
