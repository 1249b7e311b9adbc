#include "session/entry/play_again.h"

#include <nlohmann/json.hpp>

#include "core/app/app_frame.h"
#include "core/app/client.h"
#include "core/app/notify_center.h"
#include "core/player/table_values.h"
#include "core/views/tell_player.h"
#include "core/wire/endpoints.h"
#include "core/wire/web_query.h"
#include "session/entry/entry_request.h"
#include "session/events.h"
#include "session/links/network.h"
#include "session/messages/table_requests.h"
#include "session/records/replay_requests.h"

namespace lumora {

namespace {

bool at_table() { return g_app_frame->cur_state() == app_state::game; }

void ask_for_seat(int table) {
    nlohmann::json request = {{"tableId", table}};
    complete_entry_request(request, g_client.game_id);
    g_notifyer->request_http_event(
        {.event_name = "join_room_event", .url = with_query(game_join_room_url, {{"data", request.dump()}})});
}

// After a coin match's round he still has his seat, and nobody is given two: the new one is asked for when
// the old table's server has heard that he leaves.
void join_again(int table) {
    give_up_replays();
    if (at_table()) {
        request_user_quit();
        unlock_screen();  // nobody waits here for the answer
    }
    if (at_table() || g_app_frame->cur_state() == app_state::record) g_notifyer->enter_again_state();
    lock_screen(10);
    g_net->ws_close();  // he may have been on the way to another table, and wants this one now
    g_net->when_closed([table] { ask_for_seat(table); });
}

void decline_again() {
    if (at_table()) events().raise(ui_notify_no_again);
}

}  // namespace

void invited_again(int table) {
    const bool playing = at_table() && !g_table.g_game_over;
    if (playing || g_app_frame->cur_state() == app_state::login) return;
    events().raise(ui_notify_open_msg_box, {.type = msgbox_type::confirm,
                                            .text = "上一局的玩家邀请您再来一局，是否应战？",
                                            .confirm = [table] { join_again(table); },
                                            .cancel = decline_again});
}

}  // namespace lumora
