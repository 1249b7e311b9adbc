/*
 * Measures the link with one probe at a time. send_probe notes the time, the answer's event stores
 * the elapsed milliseconds in delay_time, and the next tick shows them and sends another probe.
 * Until an answer comes, each tick shows the wait so far, so the bars sink as the silence lasts.
 */
#include "table/device/device_bar.h"

#include "core/views/time_text.h"
#include "host/device/lua_bridge.h"
#include "session/messages/table_requests.h"
#include "table/table_screen.h"

namespace lumora {

namespace {

constexpr int full_signal = 3;

// Milliseconds.
constexpr int longest_wait = 3000;
constexpr int lost_probe = 1000;  // what one that never came back counts as

// The limits belong to the better step: 200 gives three bars, 201 two, 501 one, 3001 none.
int bars_for(int delay) {
    if (delay <= 200) return full_signal;
    if (delay <= 500) return 2;
    return delay <= longest_wait ? 1 : 0;
}

}  // namespace

device_bar::device_bar(table_screen& table)
    : table(table), ticking([this](double) {
          show_time();
          check_link();
      }) {
    table.listen(ui_notify_net_delay, [this] { delay_time = since_probe(); });
}

void device_bar::open_device_state() {
    close_device_state();
    g_lua_bridge->battery_monitor([this](battery_state now) { show_battery(now); });
    show_time();
    show_signal(full_signal);
    // Must precede the first tick, which reckons from the time noted here.
    send_probe();
    ticking.run(false);
}

void device_bar::close_device_state() {
    if (!ticking.running()) return;
    ticking.stop();
    if (g_lua_bridge) g_lua_bridge->close_battery_monitor();
}

void device_bar::show_time() {
    const std::string text = time_text("%H:%M");
    for (const char* name : {"label_cur_time", "label_time"})
        if (table.has(name)) table.set_text(name, text);
}

void device_bar::show_battery(const battery_state& now) {
    constexpr int charging = 2, not_charging = 4, full = 5;
    const int percent = std::clamp(now.percent, 0, 100);
    if (table.has("loadingbar_power")) table.get<loading_bar>("loadingbar_power").set_percent(float(percent));
    // Rounds to fifths: 9 percent gives picture 0, 10 gives 1, 50 gives 3, and 70 or more gives 4,
    // with the cap needed from 90.
    if (table.has("power_frame"))
        table.get<image>("power_frame")
            .show_picture("im_dianchi_tiao" + std::to_string(std::min(4, (percent + 10) / 20)) + ".png");
    // A status other than these three leaves the sign as it was.
    if (now.status == charging || now.status == full) table.show_part("im_chongdian");
    if (now.status == not_charging) table.show_part("im_chongdian", false);
}

void device_bar::show_signal(int bars) {
    for (int icon = 0; icon <= full_signal; ++icon)
        table.show_part("wifi_ico" + std::to_string(icon), icon == bars);
}

void device_bar::send_probe() {
    delay_time.reset();
    net_delay = the_world().monotonic();
    request_delay_check();
}

int device_bar::since_probe() const { return int(std::lround((the_world().monotonic() - net_delay) * 1000)); }

void device_bar::check_link() {
    const int delay = delay_time.value_or(since_probe());
    // The delay is read before this because send_probe clears it. With repeats_lost_probe, a probe
    // unanswered for 3000 ms is given 1000 as its result, so the next tick shows that and sends a
    // new one.
    if (delay_time)
        send_probe();
    else if (g_game.device.repeats_lost_probe && delay >= longest_wait)
        delay_time = lost_probe;

    show_signal(bars_for(delay));
    if (table.has("label_delay_time")) table.set_text("label_delay_time", std::to_string(delay) + "ms");
    events().raise(ui_notify_net_tick, {delay});
}

}  // namespace lumora
