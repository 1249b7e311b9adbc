/*
 * Pages through the applications to join and sends the viewer's yes or no. What the server has
 * said is kept in `applications`, and what was merely asked for in `under_way`; a row is drawn
 * from both. When a request ends its wish is dropped, and the row shows the server's word again.
 * The number on the tab's dot comes by a request and a notice of its own.
 */
#include "club/members/join_approvals.h"

#include "club/members/club_userinfo_view.h"
#include "club/members/member_layers.h"
#include "club/protocol/requests.h"
#include "club/protocol/rights.h"

namespace lumora {

using member_layer::REQUEST;

namespace {

constexpr float inviter_width = 100;

int status_after(application_answer answer) {
    return answer.agreed ? club_apply_status::accepted : club_apply_status::refused;
}

}  // namespace

// `rows` is declared after `applications`, so the vector already exists when the list's callbacks
// are made. They get row numbers from 1, hence the `index - 1`.
join_approvals::join_approvals(tabbed_dialog& dialog)
    : dialog(dialog),
      rows(add_paged_list(dialog.get(dialog.page(REQUEST), "table_clone"), dialog.get("im_item_2"),
                          {[this] { return int(applications.size()); },
                           [this](node& row, int index) { fill(row, applications[index - 1]); }},
                          {[agId = dialog.club.agId](const page_request& page) {
                               club_api::request_applications(agId, page);
                           },
                           club_api::applications_a_page})) {
    dialog.listen(ui_notify_club_getaudit_list_succes,
                  [this](const application_page& page) { take_page(page); });
    dialog.listen(ui_notify_club_apply_succes, [this](application_answer answer) { confirmed(answer); });
    // The lobby asks too, whenever somebody has applied.
    dialog.listen(ui_notify_club_player_audithand_succes, [&dialog](const audit_count& told) {
        // A missing count leaves the dot as it was and isn't taken for zero.
        if (told.agId == dialog.club.agId && told.auditCount)
            dialog.updatPlayerTip(dialog.get(dialog.tab_button(REQUEST), "img_red"), *told.auditCount);
    });
}

void join_approvals::load() {
    // The list's count callback reads this vector, so it is emptied before the list starts over.
    applications.clear();
    rows.start();
}

void join_approvals::request_player_audithand_num() {
    if (!may(dialog.club, club_right::see_members)) return;
    club_api::request_player_audithand_num(dialog.club.agId);
}

void join_approvals::take_page(const application_page& page) {
    if (!rows.awaits(page.asked) || !newest.note()) return;
    // One user may have several applications, so the time is part of what tells them apart.
    const auto which = [](const club_apply_record& one) { return std::pair(one.userId, one.applyTime); };
    rows.add_page(page.told.size(), [&] { merge_page(applications, page.asked, page.told, which); });
    dialog.show_nothing(REQUEST, applications.empty());
}

void join_approvals::on_operator(application_answer answer) {
    under_way[answer.userId] = status_after(answer);
    refresh_rows_of(answer.userId);
    // This runs whatever the outcome. After a failure the stored status is still pending, so
    // erasing the wish brings both buttons back.
    const auto ended = [this, userId = answer.userId](bool) {
        under_way.erase(userId);
        refresh_rows_of(userId);
    };
    club_api::request_answer_application(dialog.club.agId, answer, while_it_lasts(dialog, ended));
}

void join_approvals::confirmed(application_answer answer) {
    // A page asked for before the decision could show the application as pending again.
    newest.refuse_earlier();
    // Only pending applications change; one that was refused earlier keeps its own status. The
    // rows aren't redrawn here but when the request ends.
    for (club_apply_record& application : applications)
        if (application.userId == answer.userId && application.status == club_apply_status::pending)
            application.status = status_after(answer);
    request_player_audithand_num();
}

void join_approvals::refresh_rows_of(int userId) {
    for (std::size_t index = 0; index < applications.size(); ++index)
        if (applications[index].userId == userId) rows.refresh_row(index);
}

void join_approvals::fill(node& row, const club_apply_record& application) {
    const int userId = application.userId;
    row.set_name("applicant_" + std::to_string(userId));
    dialog.show_person(row, userId, application.nickName);
    // Keeps what stands before the first space. Without a space, find returns npos and substr
    // keeps the whole text.
    dialog.set_text(row, "label_request_time",
                    application.applyTime.substr(0, application.applyTime.find(' ')));
    fill_source(row, application);

    int status = application.status;
    // A wish covers only a pending status, so a decision that the server has already told wins
    // over it.
    if (status == club_apply_status::pending && under_way.contains(userId)) status = under_way.at(userId);
    const bool waits = status == club_apply_status::pending;
    dialog.set_shown(row, "bt_agree", waits);
    dialog.set_shown(row, "bt_refuse", waits);
    dialog.set_shown(row, "label_result", !waits);
    dialog.set_text(row, "label_result", status == club_apply_status::refused ? "已拒绝" : "已通过");
    dialog.on_press(row, "bt_agree", [this, userId] { on_operator({userId, true}); });
    dialog.on_press(row, "bt_refuse", [this, userId] { on_operator({userId, false}); });
}

void join_approvals::fill_source(node& row, const club_apply_record& application) {
    const bool by_wechat = application.joinType == club_join_type::by_wechat;
    // Both kinds of invitation show the inviter's button and differ only in the words beside it. A
    // join type outside the three named here shows neither an inviter nor label_desc.
    const bool invited = by_wechat || application.joinType == club_join_type::by_member;
    dialog.set_shown(row, "label_desc", application.joinType == club_join_type::by_number);
    dialog.set_shown(row, "bt_nickName", invited);
    dialog.set_shown(row, "label_desc_1", invited);
    dialog.set_text(row, "label_desc_1", by_wechat ? "微信邀请" : "邀请加入");
    dialog.set_cut_text(row, "label_desc_0", application.inviterName, inviter_width);
    dialog.on_press(row, "bt_nickName", [this, inviter = application.inviterId] {
        open<club_userinfo_view>(dialog.root_node(), dialog.club, inviter);
    });
}

}  // namespace lumora
