// Time, battery and the link's delay in a table's corner, on whichever of these nodes the layout has:
// `label_cur_time` or `label_time`; `loadingbar_power` or `power_frame`, `im_chongdian`; `wifi_ico0` to 3,
// `label_delay_time`. One timer ticks for all of it, once a second. Owned by the table's screen.
#pragma once

#include "core/app/timer.h"

namespace lumora {

class table_screen;
struct battery_state;

class device_bar {
public:
    explicit device_bar(table_screen& table);

    void open_device_state();  // starts anew, with a fresh probe
    void close_device_state();

private:
    void show_time();
    void show_battery(const battery_state& now);
    void show_signal(int bars);

    // At most one probe is on its way.
    void send_probe();
    int since_probe() const;  // milliseconds
    void check_link();

    table_screen& table;
    double net_delay = 0;           // when the probe left
    std::optional<int> delay_time;  // what it took, until the next tick shows it
    timer ticking;
};

}  // namespace lumora
