/*
 * Shows the card of one member and offers the actions that the viewer's rights allow against that
 * member's rank. The record is asked for at opening and again through keep_true, and each answer
 * about this user redraws texts, remark and buttons. A pressed button first puts a question to the
 * player and sends the operation only after that. When a kick of this member is confirmed, the
 * card closes.
 */
#include "club/members/club_userinfo_view.h"

#include "club/events.h"
#include "club/members/remarks.h"
#include "club/parts/club_texts.h"
#include "club/protocol/requests.h"
#include "club/protocol/rights.h"
#include "core/views/texts.h"
#include "session/web/keep_true.h"

namespace lumora {

namespace {

constexpr const char* action_buttons[] = {"bt_swgly", "bt_jcgly", "bt_swxhw", "bt_jcxhw", "bt_kick"};
constexpr float name_width = 420;
constexpr float left_of_two = 280, right_of_two = 620;

// The manager is tested first, so somebody who is both manager and partner is asked about as a
// manager.
const char* kick_question(const club_member_record& member) {
    if (member.rank == CLUB_RANK_ID::manager) return "该玩家是管理员，你确认要踢出该玩家吗？";
    return member.is_partner ? "该玩家是合伙人，你确认要踢出该玩家吗？" : "你确认要踢出该玩家吗？";
}

}  // namespace

club_userinfo_view::club_userinfo_view(entered_club club, int userId)
    : club(std::move(club)), userId(userId) {
    is_easebackout = true;
}

void club_userinfo_view::opened() {
    auto_close_at_clicked();
    on_press("bt_close", [this] { remove(); });
    show_portrait(get<image>("user_ico"), userId);
    wire_remark();
    listen(ui_notify_get_userinfo_success, [this](const club_member_record& member) {
        if (member.userId == userId) refresh_view(member);
    });
    listen(ui_notify_club_kick_succes, [this](const member_operation& done) {
        if (done.userId == userId) remove();
    });
    const auto ask = [this] { club_api::request_club_userinfo(club.agId, userId); };
    ask();
    keep_true(*this, ask);
}

void club_userinfo_view::refresh_view(const club_member_record& member) {
    node& card = get("auto_bg");
    line_up(card, {{"label_user_name", api_set_StringWithEllipsis(member.nickName, name_width, 30)},
                   {"label_user_id", "ID:" + std::to_string(userId), 50}});
    set_text("label_join_time", join_source_text(member));
    set_shown("edit_remark", may(club, club_right::see_members));
    show_remark(member.remark);
    offer_actions(member);
}

void club_userinfo_view::offer_actions(const club_member_record& member) {
    using enum club_manager_action;
    // The card is redrawn in place, so buttons of the former state must go first: after a ban,
    // bt_swxhw has to give way to bt_jcxhw.
    for (const char* name : action_buttons) set_shown(name, false);
    const bool appoints = may(club, club_right::appoint, member.rank);
    const bool bans = may(club, club_right::ban, member.rank);
    const bool kicks = may(club, club_right::kick, member.rank);
    const bool is_manager = member.rank == CLUB_RANK_ID::manager;
    // The two buttons of a pair send the same action: option 0 sets the state and option 1 undoes
    // it.
    if (appoints && is_manager) offer("bt_jcgly", "是否取消玩家管理员身份？", appoint, 1);
    if (appoints && !is_manager) offer("bt_swgly", "是否设置玩家为管理员？", appoint);
    if (bans && member.banGame) offer("bt_jcxhw", "确定要设置该玩家恢复娱乐吗？", ban, 1);
    if (bans && !member.banGame) offer("bt_swxhw", "确定要设置该玩家禁止游戏吗？", ban);
    if (kicks) offer("bt_kick", kick_question(member), kick);
    if (appoints) return;

    // bt_jcgly is hidden for a viewer who can't appoint, but it is never moved here, so its x
    // serves as the middle. With both rights, ban stands at 280 and kick at 620; with one of them,
    // that button takes the middle.
    const float middle = get("bt_jcgly").position().x;
    for (const char* name : {"bt_swxhw", "bt_jcxhw"}) get(name).set_x(kicks ? left_of_two : middle);
    get("bt_kick").set_x(bans ? right_of_two : middle);
}

void club_userinfo_view::offer(const char* button, const std::string& question, club_manager_action action,
                               int option) {
    // Everything is captured by value, because the question and the arguments are gone by the time
    // the button is pressed.
    const auto send = [=, this] { club_api::request_member_operation(club.agId, {userId, action, option}); };
    set_shown(button, true);
    // The player may answer after the card has closed, and `send` reads the card's own fields, so
    // it is tied to the card's life.
    on_press(button, [=, this] { ask_player(question, while_it_lasts(*this, send)); });
}

void club_userinfo_view::wire_remark() {
    auto& field = get<edit_box>("edit_remark");
    if (!may(club, club_right::write_remarks)) {
        field.set_touchable(false);
        field.set_colors(unwritable_remark, unwritable_remark);
        return;
    }
    field.on_notice([this, &field](edit_box::notice what) {
        // A member without a remark has the placeholder in the field; it is cleared when typing
        // begins, so that it doesn't become part of the entry.
        if (what == edit_box::notice::began && field.text() == no_remark_text) field.set_text("");
        if (is_finished_entry(field, what)) club_api::request_user_beizhu(club.agId, {userId, field.text()});
    });
    listen(ui_notify_remark_succes, [this](const member_remark& written) {
        if (written.userId == userId) show_remark(written.remark);
    });
}

void club_userinfo_view::show_remark(const std::string& remark) {
    // An answer may arrive while the player types, and setting the text then would wipe out his
    // entry.
    if (get<edit_box>("edit_remark").focused()) return;
    set_text("edit_remark", remark.empty() ? no_remark_text : remark);
}

}  // namespace lumora
