#include "session/links/re_entry.h"

#include <nlohmann/json.hpp>

#include "core/app/client.h"
#include "core/app/notify_center.h"
#include "core/player/room_users.h"
#include "core/player/table_values.h"
#include "core/player/user_record.h"
#include "core/views/tell_player.h"
#include "core/wire/read_json.h"
#include "session/links/commands.h"
#include "session/links/network.h"
#include "session/messages/game_errors.h"

namespace lumora {

using namespace ENTER_ROOM_COMMAND;

namespace {

constexpr int table_not_found = 2;  // in all schemas

// Before a table shows, the log-in or the hall has asked, and hears the answer.
bool at_table() { return g_client.CURRENT_SCENE == app_state::game; }

}  // namespace

// ---- asking

void re_entry::ask() {
    re_entering = true;
    is_outdated = false;
    g_net->ask_for_table(get_my_id());
}

// In JSON at every table, as servers want it on a link that stands; play may run in protocol buffers.
void re_entry::request_table_again(int lock) {
    re_entering = true;
    is_outdated = false;
    g_net->ws_request(MSG_RECONNECT_ENTER_REQUEST, {{"userId", get_my_id()}, {"show_ani", lock}});
}

void re_entry::after_long_absence(by link) {
    if (g_table.g_game_over) return;
    events().raise(ui_notify_lock_screen,
                   {.text = "中途离开过久，需要重新连接....", .timeout = 999, .isShowBg = true});
    g_client.g_check_reconnect = reconnect_loading = true;
    way = link;
    reconnect_delay.run(false);
}

void re_entry::stale_moves_are_through() {
    reconnect_delay.stop();
    g_client.g_check_reconnect = false;
    if (way == by::new_link || g_table.g_game_over) return ask_on_new_link();  // its end was among them
    patience.run(false);
    request_table_again();
}

// That has a lock of its own, and attempts that come to an end: a server that never answers holds nobody.
void re_entry::ask_on_new_link() {
    patience.stop();
    const bool waits = std::exchange(reconnect_loading, false);
    if (g_table.g_game_over) return unlock_screen();
    if (waits) g_net->start_reconnect();
}

void re_entry::end() {
    g_net->stop_reconnect();
    for (timer* each : {&reconnect_delay, &patience, &visible_lock}) each->stop();
    g_client.g_check_reconnect = re_entering = is_outdated = reconnect_loading = false;
}

// ---- the answers

void re_entry::frame_comes() { is_ours = at_table(); }

void re_entry::hear_json(int command, const nlohmann::json& answer) {
    if (command == MSG_RECONNECT_ENTER_FAILED) return table_is_gone();
    if (command != MSG_RECONNECT_ENTER_ACK) return;
    if (refuses_re_entry(answer)) return table_is_gone(read_text(answer, "msg"));
    if (!is_ours) return end();
    if (is_outdated) return request_table_again(lock_look::no_lock);
    set_room_info_on_reconnect(room_from_json(answer));
    table_is_back();
}

void re_entry::hear_message(const game_message& message) {
    if (message.cmd == game_command::SEND_USER_RECONNECT) g_client.g_check_reconnect = false;
    if (message.cmd == game_command::SEND_RECONNECT_QUIT) table_is_gone();
    const auto* table = message.get<room_info>();
    if (message.cmd != game_command::USER_RECONNECT || !table) return;
    if (!is_ours) return end();
    if (is_outdated) return request_table_again(lock_look::no_lock);
    set_room_data_on_reconnect(*table);
    table_is_back();
}

// An error may come with nothing that says what it answers. The probe runs on a new link before the seat has
// been given back, and what it hears there says nothing of the table.
bool re_entry::takes_refusal(const game_message& message) {
    if (!re_entering || !is_ours) return false;
    if (g_net->is_reconnecting() && refuses_probe(message)) return true;
    if (message.error == table_not_found)
        table_is_gone();
    else if (refuses_re_entry(message))
        table_is_gone(std::string(find_game_error(message.error).text));
    else
        return false;
    return true;
}

void re_entry::table_is_back() {
    end();
    events().raise(ui_notify_reconnect_scene);
    unlock_screen();
}

// Who reads how it has ended, or is told so now, leaves when he wants, and who was on the way to another
// table goes on. Nobody else knows more than the reason.
void re_entry::table_is_gone(const std::string& why) {
    end();
    if (!is_ours) return;
    unlock_screen();
    events().raise(ui_notify_reconnect_failed);
    if (!at_table()) return;
    if (g_table.g_game_over) return g_net->ws_close();
    if (why.empty()) return g_notifyer->quit_game_state();
    events().raise(ui_notify_open_msg_box_1,
                   {.text = why, .confirm = [] { g_notifyer->replace_app_scene(app_state::hall); }});
}

}  // namespace lumora
