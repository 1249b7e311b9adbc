#include "session/links/server_link.h"

#include <nlohmann/json.hpp>

#include "core/app/client.h"
#include "engine/system/log.h"

namespace lumora {

server_link::server_link(server_kind server, habits way)
    : wbsocket(server),
      way(way),
      link_check([this](double passed) { check_link(passed); }, way.beat_interval),
      schedule([this](double) { reconnect(); }, way.reconnect_interval) {}

void server_link::ws_connect(const std::string& url, std::function<void()> successful,
                             std::function<void()> failed) {
    if (g_client.is_shut_out()) return;
    stop_heart_beat();  // or the old connection's loss would be mended in place of this one
    wanted = true;
    wbsocket.connect(url, when_open(std::move(successful)), std::move(failed));
}

std::function<void()> server_link::when_open(std::function<void()> successful) {
    return [this, successful = std::move(successful)] {
        if (successful) successful();
        if (wanted) start_heart_beat();
    };
}

void server_link::ws_request(int command, nlohmann::json request) {
    wbsocket.send_msg(command, std::move(request));
}

void server_link::ws_close() {
    wanted = false;
    stop_heart_beat();
    wbsocket.forget_connect();
    wbsocket.close();
}

void server_link::start_heart_beat() {
    link_check.stop();
    data::uninit();
    hear();
    link_check.run(false);
}

void server_link::stop_heart_beat() {
    link_check.stop();
    stop_reconnect();
    data::uninit();
}

void server_link::start_reconnect() {
    if (g_client.is_shut_out()) return;
    wanted = true;
    reconnect_count = 0;
    schedule.run();
}

void server_link::stop_reconnect() {
    schedule.stop();
    reconnect_count = 0;
}

void server_link::check_link(double passed) {
    // While the client itself stood still (a phone in a pocket, a long load), it could hear nobody. What
    // it has heard since is as new as can be.
    const auto now = std::int64_t(the_clock().now());
    const auto stood_still = std::int64_t(passed - way.beat_interval);
    wbsocket.beat_time_stamp = std::min(wbsocket.beat_time_stamp + stood_still, now);
    const auto silence = now - wbsocket.beat_time_stamp;
    if (silence > way.reconnect_limit && is_connect() != link_flag::down) {
        log_info("link: silent for ", silence, " s, of ", way.reconnect_limit);
        wbsocket.set_lost();
    }
    if (is_connect() == link_flag::down && !schedule.running()) start_reconnect();
}

}  // namespace lumora
