/*
 * Applies pushes to the stored room and passes them on as table events. take_common_push picks a
 * handler by command, and the handler gets its body through with. A handler that changes the room
 * does so before it raises its event, so listeners already read the new state. Votes are kept in
 * the room as well, and a refusal or a result clears them the same way. show_game_error stands
 * apart: it looks up an error code and turns it into an event, a label, a toast or a box.
 */
#include "table/frame/common_pushes.h"

#include "core/app/client.h"
#include "core/app/notify_center.h"
#include "core/app/profile.h"
#include "core/player/room_users.h"
#include "core/player/stored_settings.h"
#include "core/player/user_record.h"
#include "core/views/tell_player.h"
#include "core/views/toast.h"
#include "session/links/network.h"
#include "session/links/shut_out.h"
#include "session/messages/game_errors.h"
#include "session/messages/table_requests.h"
#include "table/buttons/leaving.h"
#include "table/events.h"
#include "table/frame/json_pushes.h"
#include "table/seats/own_seat.h"
#include "table/table_state.h"

namespace lumora {

namespace {

// Listeners may change what they hear, so each event gets a copy.
template <class Payload>
void tell(event<Payload> what, Payload payload) {
    events().raise(what, payload);
}

// ---- who is here

void user_enter_room(const room_user& user) {
    // With isLookIng set, a push of the player's own entry is not stored; the whole table is asked
    // for again.
    if (g_table.isLookIng && user.userId == get_my_id()) return g_net->re_entry.request_table_again();
    if (!panel_of_seat(user.position)) return;

    // The seat's last holder has gone, though an open result still lists him or the push of it was lost.
    const room_user* before = get_room_user_by_deskid(user.position);
    // The player's own seat is not handed over on such a push: if he is stored at that position
    // and the push names somebody else, it is dropped.
    if (before && before->userId == get_my_id() && user.userId != get_my_id()) return;
    // A repeated push for the same user skips this and only stores him again.
    if (before && before->userId != user.userId) give_up_seat(*before);
    add_room_users_info(user);
    tell(ui_notify_enter_game, user);
}

void owner_has_dissolved() {
    if (kind_of_room() == room_kind::club) tell_that_room_is_gone("房主已经解散了房间");
}

void leave_table() {
    events().raise(frame_notify_close_chatting);
    events().raise(frame_notify_close_setting);
    if (!the_profile().is_desktop()) user_storage_data("game_left", 0);
    g_notifyer->quit_game_state();
}

void user_quit_room(const user_quit& push) {
    // A tableId of 0 names no table and passes; with 7 in the push and 9 stored, the push is
    // dropped.
    if (push.tableId && push.tableId != g_table.tableId) return;  // late: he has come from there
    // This comes before the check for the player's own id. For anyone but the owner the push ends
    // here, so no user is removed and no quit event is raised.
    if (push.isOwnerQuit && !owns_room()) return owner_has_dissolved();
    if (push.userId == get_my_id()) return leave_table();
    if (!get_room_user_by_id(push.userId)) return;
    if (round_runs())
        remove_after_result(push.userId);  // until then he is played for
    else
        remove_room_users_info(push.userId);
    tell(ui_notify_quit_room, push);
}

void forced_off() {
    close_table();
    shut_out("你被系统强制下线，请联系客服！");
}

void user_is_ready(const user_ready& push) {
    if (!get_room_user_by_id(push.userId)) return;
    for (const room_user& entry : push.users) {
        room_user* user = get_room_user_by_id(entry.userId);
        if (!user) continue;
        // The listed state counts only in games whose seats say so. A listed coin of 0 leaves the
        // stored amount alone.
        if (g_game.seats.ready_lists_states) user->state = entry.state;
        if (entry.coin && is_coin_match()) user->coin = entry.coin;
    }
    // Runs after the loop, so the push's own state wins over an entry in the list for the same
    // user.
    update_room_userId_gamestate(push.userId, push.state);
    // The server has made him ready for the next round, under the result of the last.
    if (push.userId == get_my_id() && !room_is_over()) play_on();
    tell(ui_notify_game_ready, push);
}

// A watcher is told of his own return as well.
void user_reconnect_room(event<user_link> what, const user_link& push) {
    if (push.userId != get_my_id() && !get_room_user_by_id(push.userId)) return;
    update_room_user_state(push.userId, push.onLine);
    tell(what, push);
    events().raise(ui_notify_update_user_state);
}

void game_trusteeship(const user_trusteeship& push) {
    room_user* user = get_room_user_by_id(push.userId);
    if (!user) return;
    // Counts as the answer whichever way isAuto has gone.
    if (push.userId == get_my_id()) g_asked.end_of_trusteeship.is_answered();
    user->isAuto = push.isAuto;
    tell(ui_notify_game_trusteeship, push);
}

void update_users_coin(const user_recharge& push) {
    room_user* user = get_room_user_by_deskid(push.position);
    if (!user) return;
    // An amount equal to coin_untold leaves the coins alone, while leagueCoin is taken only above
    // 0. The event is raised even if neither was stored.
    if (push.coin != coin_untold) {
        user->coin = push.coin;
        if (user->userId == get_my_id()) set_my_coin_game(push.coin);
    }
    if (push.leagueCoin > 0) user->leagueCoin = push.leagueCoin;
    tell(ui_notify_pay_result, push);
}

// ---- the vote: the room keeps it, so that a panel can be built from there at any moment

void store_vote(const dismiss_vote& vote) {
    room_info& room = get_room_info();
    room.applicant = vote.applicant;
    room.applyTime = vote.applyTime;
    room.startApplyTime = vote.startApplyTime;
    // A vote starts with no answers, so marks left from an earlier one cannot count in it.
    for (room_user& user : room.users) user.agree = 0;
}

// An applicant of -1 with both times 0 stands for no vote. Going through store_vote also clears
// the answers.
void end_vote() {
    note_end_of_vote();
    store_vote({-1, 0, 0});
}

// Said again it would forget the answers that were given, or cover the play that has gone on since.
void user_apply_dissolution(const dismiss_vote& vote) {
    if (!is_new_vote(vote.applicant, vote.startApplyTime)) return;
    store_vote(vote);
    tell(ui_notify_apply_dissolution, vote);
}

// One refusal from a user in the room ends the vote at once, without waiting for the result. With
// answers 1, 1 and then 0, two users are marked, and the third answer clears both marks. An answer
// from somebody not in the room stores nothing, but its event is still raised.
void user_vote_dissolution(const dismiss_answer& push) {
    room_user* voter = get_room_user_by_id(push.userId);
    if (voter && push.agree == 1) voter->agree = 1;
    if (voter && push.agree != 1) end_vote();
    tell(ui_notify_user_isagree, push);
}

// ---- chat

void user_chats(const table_chat& chat, bool binary) {
    if (g_client.g_check_reconnect || !get_room_user_by_id(chat.userId)) return;
    // Voice returns before the line below, so it leaves the chat panel open on either carrier.
    if (chat.msgcode == chat_kind::voice) return tell(ui_notify_user_voice, chat);
    if (binary) events().raise(frame_notify_close_chatting);  // on JSON a prop leaves the panel open
    tell(ui_notify_user_chatting, chat);
}

// Hands over the body only if the message holds that type; otherwise the push is dropped silently.
template <class Body, class Handler>
void with(const game_message& message, Handler take) {
    if (const Body* body = message.get<Body>()) take(*body);
}

}  // namespace

void take_common_push(const game_message& message) {
    using enum game_command;
    switch (message.cmd) {
        case SEND_JOIN_TABLE: return with<room_user>(message, user_enter_room);
        case SEND_USER_QUIT: return with<user_quit>(message, user_quit_room);
        case SEND_USERQUIT_BY_ADMIN: return forced_off();
        case SEND_USER_READY: return with<user_ready>(message, user_is_ready);
        // This and the next case share one handler and differ only in the event it raises.
        case SEND_USER_RECONNECT:
            return with<user_link>(
                message, [](auto& push) { user_reconnect_room(ui_notify_user_reconnect_room, push); });
        case SEND_USER_ONBACK:
            return with<user_link>(message,
                                   [](auto& push) { user_reconnect_room(ui_notify_app_state, push); });
        case SEND_AUTO_STATE: return with<user_trusteeship>(message, game_trusteeship);
        case SEND_RECHARGE_CLIENT: return with<user_recharge>(message, update_users_coin);
        case SEND_APPLY_DISMISS: return with<dismiss_vote>(message, user_apply_dissolution);
        case SEND_AGREE_DISMISS: return with<dismiss_answer>(message, user_vote_dissolution);
        case SEND_DISMISS_RESULT:
            return with<dismiss_result>(message, [](auto& result) {
                end_vote();
                tell(ui_notify_dissolution_result, result);
            });
        case SEND_MESSAGE:
            // A filled response marks the message as one from the binary carrier.
            return with<table_chat>(message,
                                    [&](auto& chat) { user_chats(chat, message.response.has_value()); });
        case SEND_REMAIN_TIME:
            return with<count_down>(message, [](auto& push) { tell(ui_notify_update_count_down, push); });
        case SEND_GAME_READY_START: return events().raise(ui_notify_game_ready_start);
        case DELAY_CHECK: return events().raise(ui_notify_net_delay);
        default: return;
    }
}

// The early returns come first, so a refusal that the game has overtaken shows nothing. What gets
// past them may raise an event and still show its text.
void show_game_error(int error) {
    using enum game_error::effect;
    const game_error found = find_game_error(error);
    if (found.then == coin_not_enough) return events().raise(ui_notify_coin_not_enough);
    if (found.then == reconnect_unless_finished && player_is_through()) return;
    if (found.then == ready_in_vain && round_runs()) return;  // the deal has crossed it
    // Goes on only while a round runs and the player is still in trusteeship.
    if (found.then == cancel_in_vain && !(round_runs() && in_trusteeship())) return;
    // He may have missed how it began or ended, and only its mask has the way out.
    if (found.then == cancel_in_vain) events().raise(ui_notify_user_canel_trust, {get_my_id()});
    if (found.then == move_in_vain && round_runs()) events().raise(ui_notify_user_trusteeship, {get_my_id()});

    std::string text(found.text);
    if (found.shown == game_error::form::label) events().raise(ui_notify_open_msg_label, text);
    if (found.shown == game_error::form::toast) show_finish_tip(text);
    if (found.shown != game_error::form::box) return;
    msg_box_data box{.text = text, .may_lapse = true};
    // The box is built afresh here, so may_lapse falls back to its default, and confirming closes
    // the connection.
    if (found.then == reconnect || found.then == reconnect_unless_finished)
        box = {.text = text, .confirm = [] { g_net->ws_close_with_heart(); }};
    events().raise(ui_notify_open_msg_box, box);
}

}  // namespace lumora
