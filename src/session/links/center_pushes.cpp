/*
 * Turns a command number and its JSON from the center server into events, message boxes or direct
 * steps. push_network calls hear_center_push for the frames it hears; that looks the command up in
 * one static table and runs the handler found there. Many entries are built by pass_on or announce
 * and forward without looking at the content, while the named handlers mostly check the code first
 * and choose between an event and a box. The link's own heartbeat has no entry here and so falls
 * through.
 */
#include "session/links/center_pushes.h"

#include <nlohmann/json.hpp>

#include "core/player/red_points.h"
#include "core/views/tell_player.h"
#include "core/wire/read_json.h"
#include "host/stores/channel_manager.h"
#include "session/entry/play_again.h"
#include "session/links/commands.h"
#include "session/links/shut_out.h"
#include "session/web/balances.h"

namespace lumora {

using nlohmann::json;

namespace {

using handler = std::function<void(json&)>;

constexpr int success = 200;

// Just 200 counts: a push with code 201 would be treated as refused by the handlers that ask.
bool succeeded(const json& push) { return read_int(push, "code") == success; }

void show_box_with_cancel(const std::string& text) {
    events().raise(ui_notify_open_msg_box, {.type = msgbox_type::confirm, .text = text});
}

// Hands the push on under these names.
template <class... Names>
handler pass_on(Names... names) {
    // The names are captured by value because the handler outlives this call, in the static table.
    // The fold raises them from left to right, so with a club and a friend event the club's goes
    // first.
    return [=](json& push) { (events().raise(names, push), ...); };
}

// Like pass_on, but the push is dropped: listeners learn that something happened and must fetch
// any details themselves.
template <class... Names>
handler announce(Names... names) {
    return [=](json&) { (events().raise(names), ...); };
}

// The lock goes before the code is looked at, so a refused order frees the screen too. The box for
// a refusal joins code and message without a separator.
void order_number(json& push) {
    unlock_screen();
    if (succeeded(push))
        events().raise(ui_notify_platform, push);
    else
        show_box(read_text(push, "code") + read_text(push, "msg"));
}

void order_state(json& push) {
    // The numbers are copied out now because show_box gets this as a callback, and push is just a
    // reference to the frame being heard. On failure it is built but not handed on.
    auto delivered = [money = read_integer(push, "addedCount"), type = read_int(push, "goodclass"),
                      good = read_int(push, "goodId")] {
        events().raise(ui_notify_tovu_close_mall, {.moneynum = money, .money_type = type});
        events().raise(ui_notify_order_state_ack, {.goodId = good, .money_type = type});
    };
    if (succeeded(push)) {
        request_balances();
        show_box(read_text(push, "content"), fairy_type::smile, delivered);
        // Without a ChannelMgr this step is skipped; the balances and the box do not depend on it.
        if (ChannelMgr) ChannelMgr->checkSeverOrder(read_text(push, "orderNum"));
    } else {
        show_box(read_text(push, "content"));
    }
}

// The push must not be const here: operator[] on a success without "goodids" adds a null entry and
// passes that null to the listeners.
void ordered_goods(json& push) {
    if (succeeded(push))
        events().raise(ui_notify_order_of_goods, push["goodids"]);
    else
        show_box("您充值失败！");
}

// The box comes either way, the event on success alone and before it. A "diamond" of 50 gives
// "恭喜你成功充值50房卡!".
void club_order(json& push) {
    if (succeeded(push)) events().raise(ui_notify_club_pay_success);
    show_box_with_cancel(succeeded(push) ? "恭喜你成功充值" + read_text(push, "diamond") + "房卡!"
                                         : "您充值失败！");
}

// contains has to come first, since operator[] would add an empty "gameInfo" to the push that is
// then handed on. Without that key the tables count as a club's.
void club_tables(json& push) {
    const bool of_league =
        push.contains("gameInfo") && read_int(push["gameInfo"], "matchType") == MATCH_TYPE::league;
    events().raise(of_league ? ui_notify_league_table_update : ui_notify_club_table_update, push);
}

// It may tell of one of the two alone.
void club_notice(json& push) {
    // A failed push is dropped without a box. One that carries both fields raises two events, the
    // notice before the name.
    if (!succeeded(push)) return;
    if (has(push, "notice")) events().raise(ui_notify_refresh_club_notice_succes, read_text(push, "notice"));
    if (has(push, "name")) events().raise(ui_notify_set_club_name_success, read_text(push, "name"));
}

void club_manager(json& push) {
    if (succeeded(push))
        events().raise(ui_notify_club_set_manager_succes, push);
    else
        show_box_with_cancel(read_text(push, "msg"));
}

void friend_added(json& push) {
    if (!succeeded(push)) return show_box_with_cancel(read_text(push, "msg"));
    // One command answers both a search and a request to add. A "type" that is present and 0 means
    // the search; a missing one must not pass for 0, hence the has check, and counts as a request.
    const bool only_found = has(push, "type") && read_int(push, "type") == 0;
    events().raise(only_found ? ui_notify_friend_search_success : ui_notify_friend_reqadd_success, push);
}

// Dressed up as a successful web response named "recv_new_mail_event", so it reaches those who
// listen for web answers instead of having an event of its own.
void new_mail(json& push) {
    events().raise(core_notify_http_response_successful, {"recv_new_mail_event", push});
}

const std::map<int, handler>& handlers() {
    using namespace CENTER_SERVER_PROTO;
    // Built once, on the first push, and kept until the program ends. A command listed twice would
    // keep its first handler and silently lose the second, so give each a single entry.
    static const std::map<int, handler> table = {
        {MSG_ORDER_NUMBER_ACK, order_number},
        {MSG_QUERY_ORDER_STATE_ACK, order_state},
        {MSG_QUERY_ORDER_ACK, ordered_goods},
        {MSG_PUSH_CLUB_ORDER, club_order},

        {MSG_UPDATE_CLUB_INFO_PUSH, club_tables},
        {MSG_UPDATE_CLUB_PASS_PUSH, pass_on(ui_notify_club_pass)},
        {MSG_UPDATE_CLUB_KICK_PUSH, pass_on(ui_notify_club_kick)},
        {MSG_UPDATE_CLUB_APPLY_PUSH, announce(ui_notify_show_apply_tips, ui_notify_hide_apply_tips)},
        {MSG_UPDATE_CLUB_REFUSE_APPLY_PUSH, pass_on(ui_notify_club_no_pass)},
        {MSG_CLUB_UPDATE_NOTICE_PUSH, club_notice},
        {MSG_CLUB_UPDATE_GAMERULE_PUSH, pass_on(ui_notify_refresh_club_gamerule_succes)},
        {MSG_CLUB_DISMISS_PUSH, pass_on(ui_notify_dismiss_club_succes)},
        {MSG_CLUB_SET_MANAGER_PUSH, club_manager},

        {MSG_LEAGUE_APPROVE_PUSH, pass_on(ui_notify_league_pass)},
        {MSG_LEAGUE_REMOVE_PUSH, announce(ui_notify_league_kick)},
        {MSG_LEAGUE_APPLY_PUSH, announce(ui_notify_show_apply_tips, ui_notify_hide_apply_tips)},
        {MSG_LEAGUE_LEAGUE_ENERGY_PUSH, pass_on(notify_league_energy_push)},
        {MSG_LEAGUE_ALL_MEMBERS_ACK, pass_on(data_notify_league_member)},
        {MSG_YUANBAO_UPDATE_TABLE_PUSH, pass_on(data_notify_yuanbao_update_table)},

        {MSG_CLUB_CHAT_HISTORY_ACT,
         pass_on(ui_notify_club_chat_history_msg, ui_notify_friend_chat_history_msg)},
        {MSG_CLUB_CHAT_VOICE_BUFF_ACT,
         pass_on(ui_notify_club_chat_voice_buff, ui_notify_friend_chat_voice_buff)},
        {MSG_CLUB_CHAT_ROOM_REMOVE_PUSH, pass_on(ui_notify_club_chat_room_remove)},

        {MSG_FRIEND_MY_FRIENDS_ACT, pass_on(ui_notify_friend_act_friend)},
        {MSG_FRIEND_ADD_FRIEND_ACT, friend_added},
        {MSG_FRIEND_DEL_FRIEND_ACT, pass_on(ui_notify_friend_del_friend_success)},
        {MSG_FRIEND_NOTICE_OPER_ACT,
         pass_on(ui_notify_friend_act_friend, ui_notify_friend_act_notice_operate)},
        {MSG_FRIEND_INVITAE_GAME_ACT, pass_on(ui_notify_friend_act_invite_game)},
        {MSG_FRIEND_ONOFF_LINE_PUSH, pass_on(ui_notify_friend_on_off_line)},
        {MSG_FRIEND_LAST_CHAT_ID_ACT, pass_on(ui_notify_friend_view_last_chat_id)},

        {MSG_SERVER_MAINTAIN_ACK, pass_on(notify_frame_game_gonggao)},
        {MSG_CENTER_QUIT_LOGIN, [](json&) { shut_out("该账号已在其他地方登录！"); }},
        {MSG_PUSH_INVITE_NEW_TABLE, [](json& push) { invited_again(read_int(push, "tableId")); }},
        {MSG_PUSH_NEW_MAIL, new_mail},
        {MSG_UPDATE_REDPOINT_PUSH, [](json&) { gt::requestUpdateRedPoint(); }},
    };
    return table;
}

}  // namespace

// The handler gets the caller's own JSON by reference and may change it; whatever is needed after
// the return has to be copied, as order_state does.
void hear_center_push(int command, json& push) {
    const auto found = handlers().find(command);
    if (found != handlers().end()) found->second(push);
}

}  // namespace lumora
