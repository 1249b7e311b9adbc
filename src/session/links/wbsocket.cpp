/*
 * Carries one connection through its life: connect() opens a socket at once or keeps the wish
 * until closed() has dropped the old one, so two sockets are never held together. A frame that
 * comes in passes takes_frames(), is parsed and checked by its kind, and leaves as an event. What
 * goes out is dropped or refused when there is no socket or the link is down. Both directions ask
 * the link flag, so set_lost() silences a connection whose socket still exists.
 */
#include "session/links/wbsocket.h"

#include <nlohmann/json.hpp>

#include "core/app/client.h"
#include "core/app/notify_center.h"
#include "core/app/tracking.h"
#include "core/player/room_users.h"
#include "core/player/table_values.h"
#include "core/player/user_record.h"
#include "core/wire/read_json.h"
#include "core/wire/reading_of.h"
#include "core/wire/redact.h"
#include "engine/system/clock.h"
#include "engine/system/log.h"
#include "session/events.h"
#include "session/links/commands.h"
#include "session/messages/game_errors.h"
#include "session/messages/game_messages.h"

namespace lumora {

using nlohmann::json;

namespace {

// What comes every few seconds, and a whole room.
constexpr std::array unlogged = {
    int(HEART_BEAT_COMMAND::MSG_HEART_BEAT_PUSH), int(CENTER_SERVER_PROTO::MSG_HEART_BEAT_CENTER_PUSH),
    int(FRAME_COMMAND::MSG_GAME_NET_PING_ACK), int(FRAME_COMMAND::MSG_GAME_NET_COUNT_DOWN_ACK),
    int(ENTER_ROOM_COMMAND::MSG_CREATE_JOIN_ACK)};

// The game's socket has no TLS and must not speak of orders or log-ins; the center has no say at a table.
server_kind sender_of(std::int64_t command) {
    // The hundred numbers from the center's heartbeat on are the center's: first + 99 still
    // belongs to it, first + 100 is the game's again.
    constexpr int first = CENTER_SERVER_PROTO::MSG_HEART_BEAT_CENTER_PUSH;
    return command >= first && command < first + 100 ? server_kind::center : server_kind::game;
}

// These give a seat, or give it back. One that comes without its table gives none.
bool lacks_its_table(int command, const json& answer) {
    using namespace ENTER_ROOM_COMMAND;
    constexpr std::array with_table = {int(MSG_CREATE_ENTER_ACK), int(MSG_CREATE_JOIN_ACK),
                                       int(MSG_JOIN_COIN_ACK), int(MSG_RECONNECT_ENTER_ACK),
                                       int(FRAME_COMMAND::MSG_GAME_ROOM2_READY_PUSH)};
    // A refused re-entry has no table by its nature and must still reach the listeners, so it does
    // not count as lacking one.
    if (std::ranges::find(with_table, command) == with_table.end() || refuses_re_entry(answer)) return false;
    // Both must be missing: an answer with tableId 0 but with users in it passes.
    return read_int(answer, "tableId") == 0 && read_list(answer, "users").empty();
}

// Who finds neither himself in a coin match nor a hand at his seat looks on, and nothing says why.
void log_missing_seat(int command, const json& answer) {
    const bool seats = command == ENTER_ROOM_COMMAND::MSG_JOIN_COIN_ACK;
    const bool deals = command == FRAME_COMMAND::MSG_GAME_ROOM_START_PUSH;
    if ((!seats && !deals) || is_refusal(answer)) return;

    const json& users = read_list(answer, "users");
    // The default of -1 keeps an entry without the key from passing for position 0.
    const auto names = [&](const char* key, int value) {
        return std::ranges::any_of(users, [=](const json& one) { return read_int(one, key, -1) == value; });
    };
    if (seats && !names("userId", get_my_id())) log_warning("frame ", command, " gives the player no seat");
    // Where the cards come in a binary frame, this one names nobody and only says that a round starts.
    const int seat = g_room.my_seat_pos;
    if (deals && !users.empty() && seat >= 0 && !names("position", seat))
        log_warning("frame ", command, " gives no hand at the player's position ", seat);
}

void lock_for_answer(int show_ani) {
    if (show_ani == lock_look::no_lock) return;
    events().raise(ui_notify_lock_screen, {.text = "服务器加载数据中.....", .show_ani = show_ani});
}

}  // namespace

void wbsocket::connect(const std::string& url, std::function<void()> successful,
                       std::function<void()> failed) {
    if (waiting) return log_info("请不要反复开启socket");
    connect_wish wish{url, std::move(successful), std::move(failed)};
    if (!ws) return open(std::move(wish));
    // Stored before close() is called, so closed() finds the wish however soon the notice comes.
    waiting = std::move(wish);
    close();
}

void wbsocket::forget_connect() { waiting.reset(); }

// Only asks the socket to end. ws stays set until closed() runs, which is why a connect() in
// between waits instead of opening a second socket.
void wbsocket::close() {
    opening = false;
    if (ws) ws->close();
}

void wbsocket::when_closed(std::function<void()> call) {
    if (!ws) return call();
    // One call is held at a time; a later one takes its place.
    on_closed = std::move(call);
}

void wbsocket::open(connect_wish wish) {
    opening = true;
    // Shared by both callbacks through the pointer: with a bool captured by value, `failed` would
    // keep its own copy and never learn of the opening.
    const auto was_open = std::make_shared<bool>(false);
    auto connected = [this, was_open, successful = std::move(wish.successful)] {
        *was_open = true;
        opening = false;
        // The flag and the time stamp are set before the callback, so that successful() can
        // already send: after a lost connection the flag is still down until here.
        is_link = link_flag::up;
        set_time_stamp();
        if (successful) successful();
    };
    auto failed = [was_open, failed = std::move(wish.failed)](const std::string& reason) {
        log_info("socket: ", reason);
        // Once open, a connection can be lost but no longer fail to be made.
        if (!*was_open && failed) failed();
    };
    // The notices capture `this`, so the object must stay at its address as long as the socket can
    // call.
    ws = std::make_unique<web_socket>(
        wish.url, socket_notices{.opened = connected,
                                 .text = [this](const std::string& frame) { receive_text(frame); },
                                 .binary = [this](const std::string& frame) { receive_binary(frame); },
                                 .failed = failed,
                                 .closed = [this] { closed(); }});
}

void wbsocket::closed() {
    // First of all, since a callback below may call connect(), which must find no socket in use.
    ws.reset();
    opening = false;
    is_link = link_flag::down;
    // Emptied before it is called, so it runs once even if the call leads back here.
    if (on_closed) std::exchange(on_closed, {})();
    // Last, so that the call above can still drop the wish with forget_connect().
    if (waiting) open(*std::exchange(waiting, {}));
}

// Cuts the fraction off: 12.9 becomes 12.
void wbsocket::set_time_stamp() { beat_time_stamp = std::int64_t(the_clock().now()); }

bool wbsocket::takes_frames() {
    if (is_link == link_flag::down) {
        log_info("socket: a frame of a lost connection");
        return false;
    }
    // Runs before any parsing, so a frame that later proves unreadable has been noticed too.
    if (on_frame) on_frame();
    return true;
}

void wbsocket::receive_text(const std::string& text) {
    if (!takes_frames()) return;
    const auto frame = parse_json(text, "frame");
    const auto command = frame ? find_integer(*frame, "cmd") : std::nullopt;
    const reading_of its("frame " + std::to_string(command.value_or(0)));
    // The payload is JSON within JSON: `data` is a string that is parsed a second time, as in
    // {"cmd":5,"data":"{\"code\":200}"}. A step that fails leaves the next ones empty, so one
    // check of the answer covers them all, and an answer implies a command.
    const auto data = command ? find_text(*frame, "data") : std::nullopt;
    auto answer = data ? parse_json(*data, "data of a frame") : std::nullopt;
    // The range check protects the casts to int below: a larger command is dropped instead of
    // turning into another number.
    if (!answer || !std::in_range<int>(*command)) return log_warning("解析服务器消息失败!!!!!!!!!");
    if (sender_of(*command) != server) return log_warning("socket: ", *command, " from the wrong server");

    // A list, a number or null becomes an empty object, so that listeners can look up members
    // without asking for the type.
    if (!answer->is_object()) answer = json::object();
    if (lacks_its_table(int(*command), *answer)) return log_info("socket: ", *command, " without its table");
    if (std::ranges::find(unlogged, *command) == unlogged.end())
        log_info(*command, " ", redacted_json(*answer));
    log_missing_seat(int(*command), *answer);
    events().raise(core_notify_ws_response, {int(*command), *answer, server});
}

void wbsocket::receive_binary(const std::string& frame) {
    if (!takes_frames()) return;
    if (server != server_kind::game) return log_warning("无效的协议");
    const auto message = read_game_message(frame);
    if (message && keeps && keeps(*message)) return;
    // An unreadable frame is told too, with a null message, so listeners must check the pointer.
    // It points to a local variable: who needs the message after the event has to copy it.
    events().raise(core_notify_ws_response_pb, {frame, message ? &*message : nullptr});
}

void wbsocket::send_msg(int command, json request) {
    if (!ws || is_link == link_flag::down) return;
    if (request.is_null()) request = json::object();
    if (!request.is_object()) return;
    // Meant for this side alone, so it is read and then taken out before the request is sent.
    // Without it the lock is the seen one, while send_data() defaults to the unseen one.
    const int show_ani = read_int(request, "show_ani", lock_look::seen);
    request.erase("show_ani");
    lock_for_answer(show_ani);
    if (command != FRAME_COMMAND::MSG_GAME_NET_PING) log_info("send ", command, " ", redacted_json(request));
    // Here `data` goes out as an object, not as a string like in the frames that come in. The
    // replace handler puts a substitute for invalid UTF-8, where dump() would otherwise throw.
    ws->send_text(json{{"cmd", command}, {"data", std::move(request)}}.dump(-1, ' ', false,
                                                                            json::error_handler_t::replace));
}

void wbsocket::send_data(std::string bytes, int show_ani) {
    if (!ws || is_link == link_flag::down) return refuse(show_ani);
    // A send that goes out ends the row of refusals.
    requestTime = 0;
    lock_for_answer(show_ani);
    ws->send_binary(std::move(bytes));
}

// What is sent without a lock (a delay probe, say) is sent by itself; only a player who taps in vain is told.
void wbsocket::refuse(int show_ani) {
    constexpr int patience = 3;
    log_info("socket: nothing can be sent");
    if (show_ani == lock_look::no_lock || g_table.g_game_over) return;
    // Compares before it counts: refusals one to three find 0, 1 and 2 and are only logged, the
    // fourth finds 3 and brings the box. The count also rises outside the game scene, where no box
    // comes.
    if (requestTime++ >= patience && g_client.CURRENT_SCENE == app_state::game) offer_new_login();
}

void wbsocket::offer_new_login() {
    events().raise(
        ui_notify_socket_msg_box,
        {.text = "您多次操作无响应可能已掉线，需要重新登录", .okText = "重新登录", .confirm = [this] {
             // The exchange sets the flag and gives its old value, so the loss is tracked once for
             // this object, however often the box is confirmed.
             if (!std::exchange(has_told_of_loss, true)) gt::trackRequest("wbsocket_close_error", "");
             g_notifyer->quit_to_login();
         }});
}

}  // namespace lumora
