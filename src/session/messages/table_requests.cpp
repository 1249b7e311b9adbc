/*
 * Sends a player's requests at a table either as a JSON command or as a binary frame, depending on
 * the protocol g_net reports. send serves the requests without content and takes the builder, not
 * its bytes, so that a frame is built only where it is needed. Those with content make the same
 * choice themselves. may_move and request_cancel_auto also consult g_asked, which holds back
 * repeats unless the link is down.
 */
#include "session/messages/table_requests.h"

#include <nlohmann/json.hpp>

#include "core/player/room_users.h"
#include "core/player/user_record.h"
#include "session/links/commands.h"
#include "session/links/network.h"
#include "session/messages/game_requests.h"
#include "session/messages/table_chat.h"

namespace lumora {

using nlohmann::json;
using namespace FRAME_COMMAND;
using namespace lock_look;

namespace {

// A lost link has no answer on its way, and counts the presses that are made in vain.
bool is_first(asked_once& what) { return g_net->is_connect() == link_flag::down || what.begins(); }

bool talks_json() { return g_net->get_proto_type() == proto_type::json; }

void send_json(int command, int show_ani, json request = json::object()) {
    // The lock travels inside the JSON record, while a binary frame gets it as a separate
    // argument.
    request["show_ani"] = show_ani;
    g_net->ws_request(command, std::move(request));
}

// A request that says nothing but its name.
void send(int command, std::string (*bytes)(), int show_ani = unseen) {
    if (talks_json())
        send_json(command, show_ani);
    else
        g_net->ws_request_data(bytes(), show_ani);
}

}  // namespace

void request_user_ready() { send(MSG_GAME_ROOM_READY_REQ, user_ready_request); }

void request_user_quit(bool shows_lock) {
    // A binary table gets the unseen lock even when the caller asks for a visible one.
    send(MSG_USER_LEAVE_ROOM_REQUEST, user_quit_request, shows_lock && talks_json() ? seen : unseen);
}

void request_apply_dismiss() { send(MSG_USER_SOLUTION_REQUEST, apply_dismiss_request); }

void request_agree_dismiss(bool agree) {
    if (talks_json()) return send_json(MSG_USER_ISAGREE_REQUEST, unseen, {{"agree", agree ? 1 : 2}});
    g_net->ws_request_data(agree_dismiss_request(agree));
}

void request_cancel_auto() {
    if (is_first(g_asked.end_of_trusteeship)) send(MSG_USER_CANCEL_TRUSTEESHIP_REQUEST, cancel_auto_request);
}

bool may_move() {
    const bool yes = is_first(g_asked.move);
    // re_entry hears only of a move that was let through. Asking has this effect, so call may_move
    // once for each move and send the move when it says yes.
    if (yes) g_net->re_entry.player_moves();
    return yes;
}

void send_chatting_data(json record) {
    if (talks_json()) return send_json(MSG_USER_VOICE_REQUEST, unseen, std::move(record));
    g_net->ws_request_data(message_request(record));
}

void send_chat(int msgcode, int index, int toUserId) {
    // len carries the player's own id, because read_table_chat takes the sender of anything but a
    // voice clip from there. duration carries the index of the phrase, face or prop.
    json record{{"msgcode", msgcode}, {"duration", index}, {"chairID", g_room.my_seat_pos},
                {"len", get_my_id()}, {"buf", ""},         {"lock", false},
                {"show_ani", 0}};
    if (msgcode == chat_kind::prop) record["toUserId"] = toUserId;
    send_chatting_data(std::move(record));
}

void request_user_onback(bool away) {
    if (talks_json()) return send_json(MSG_APP_CHANGE_STATE_REQUEST, no_lock, {{"leaveState", away ? 1 : 0}});
    g_net->ws_request_data(user_onback_request(away));
}

void request_delay_check() { send(MSG_GAME_NET_PING, delay_check_request, no_lock); }

void request_change_table(int tableType) {
    send_json(MSG_USER_CHANGE_ROOM_REQUEST, unseen, {{"tableType", tableType}});
}

}  // namespace lumora
