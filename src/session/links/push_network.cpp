#include "session/links/push_network.h"

#include "core/app/client.h"
#include "core/player/user_record.h"
#include "engine/net/http.h"
#include "engine/system/log.h"
#include "session/events.h"
#include "session/links/center_pushes.h"
#include "session/links/commands.h"

namespace lumora {

push_network::push_network()
    : server_link(server_kind::center, {.beat_interval = 5, .reconnect_limit = 10, .reconnect_interval = 5}) {
    g_push_net = this;
}

push_network::~push_network() { g_push_net = nullptr; }

void push_network::ws_connect() {
    openings = 0;
    start_reconnect();
}

void push_network::reconnect() {
    if (wbsocket.is_opening()) return;
    wbsocket.connect(
        g_client.SOCKET_URL + url_encode(get_my_sid()), [this] { opened(); },
        [] { events().raise(ui_notify_center_reconnect_failed); });
    log_info("与中心服第", ++reconnect_count, "次重连中——中心服.............");
}

// Also while the player still logs in and waits for his table. Who has logged out has closed it.
void push_network::opened() {
    stop_reconnect();
    start_heart_beat();
    is_proved = false;
    if (++openings == 1) events().raise(ui_notify_center_link_up);
}

// A server may let the client in, look at its session, and hang up. So a link that was lost is back with its
// first beat.
void push_network::beats() {
    wbsocket.set_time_stamp();
    if (std::exchange(is_proved, true)) return;
    if (openings == 1) return log_info("center server connected");
    log_info("重连中心服成功!");
    events().raise(ui_notify_center_link_up);
    events().raise(ui_notify_center_reconnect_successful);
}

void push_network::hear() {
    listen(core_notify_ws_response, [this](ws_response& frame) {
        if (frame.event_name == CENTER_SERVER_PROTO::MSG_HEART_BEAT_CENTER_PUSH) beats();
        hear_center_push(frame.event_name, frame.response_data);
    });
}

}  // namespace lumora
