/*
 * Turns the club's log records into rows of one sentence each: who, did what, to whom. The
 * constructor builds the table view over `entries` and then listens for the log. Each accepted
 * answer replaces `entries`, loses the records that have no sentence, and reloads the rows, which
 * `fill` words from the `sentences` table.
 */
#include "club/members/member_log.h"

#include "club/events.h"
#include "club/members/member_layers.h"
#include "club/parts/club_texts.h"

namespace lumora {

using member_layer::MSG;

namespace {

struct sentence {
    int status;
    const char* verb;
    const char* object;
    bool by_operator;  // else the member did it himself
};

// A status that isn't listed here, such as 5, gets no row at all.
constexpr sentence sentences[] = {{0, "申请", "入圈", false},    {1, "同意", "入圈申请", true},
                                  {2, "退出", "亲友圈", false},  {3, "踢出", "", true},
                                  {4, "拒绝", "入圈申请", true}, {6, "邀请", "入圈", true},
                                  {7, "禁止", "游戏", true},     {8, "恢复", "娱乐", true}};

const sentence* sentence_of(const club_log_record& entry) {
    const auto found = std::ranges::find(sentences, entry.status, &sentence::status);
    return found == std::end(sentences) ? nullptr : found;
}

}  // namespace

// `entries` is declared before `rows`, so it already exists when the row callbacks are handed
// over. Row indices begin at 1, hence the `index - 1`.
member_log::member_log(tabbed_dialog& dialog)
    : dialog(dialog),
      rows(add_table_view(dialog.get(dialog.page(MSG), "table_clone"), dialog.get("im_item_5"),
                          {[this] { return int(entries.size()); },
                           [this](node& row, int index) { fill(row, entries[index - 1]); }})) {
    dialog.listen(ui_notify_club_message_succes, [this](const of_club<std::vector<club_log_record>>& log) {
        if (log.asked != this->dialog.club.agId) return;
        entries = log.told;
        // This has to come before the reload: `fill` dereferences `sentence_of` without a check,
        // and the empty notice must count only the rows that can be shown.
        std::erase_if(entries, [](const club_log_record& entry) { return !sentence_of(entry); });
        rows.reload_data();
        this->dialog.show_nothing(MSG, entries.empty());
    });
}

void member_log::fill(node& row, const club_log_record& entry) {
    const auto& [status, verb, object, by_operator] = *sentence_of(entry);
    // For status 3 the row reads operator, his ID, 踢出, member, his ID. For status 2 it reads
    // member, his ID, 退出, 亲友圈, and the fifth label is empty, so `line_up` hides it.
    dialog.line_up(row, {{"label_desc1", name_in_log(by_operator ? entry.operaterName : entry.name)},
                         {"label_desc2", id_in_log(by_operator ? entry.operater : entry.userId)},
                         {"label_desc3", verb, 8},
                         {"label_desc4", by_operator ? name_in_log(entry.name) : object, 16},
                         {"label_desc5", by_operator ? id_in_log(entry.userId) + object : "", 16}});
    dialog.set_text(row, "label_apply_time", local_time_text(entry.createTime, "%Y-%m-%d   %H:%M:%S"));
}

}  // namespace lumora
