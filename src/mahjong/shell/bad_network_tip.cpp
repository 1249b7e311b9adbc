#include "mahjong/shell/bad_network_tip.h"

#include "core/app/tracking.h"

namespace lumora::mahjong {

namespace {

constexpr int bad_delay = 1000;
constexpr double window_seconds = 60;
constexpr int spells_for_tip = 5;
constexpr int windows_that_tell = 4;

}  // namespace

void bad_network_tip::hear_delay(int milliseconds) {
    const bool is_bad = milliseconds >= bad_delay;
    if (!std::exchange(is_bad_time, is_bad) && is_bad) startBadNetWorkTips();
}

void bad_network_tip::startBadNetWorkTips() {
    if (bad_net_time_num++ == 0) img_web_tips.after(window_seconds, [this] { window_ends(); });
}

void bad_network_tip::window_ends() {
    const int spells = std::exchange(bad_net_time_num, 0);
    const bool was_bad = spells >= spells_for_tip;
    if (was_bad && !std::exchange(has_sub_track, true))
        gt::trackRequest("game_net", "time:" + std::to_string(spells));
    if (show_web_index++ < windows_that_tell || !was_bad) img_web_tips.set_visible(was_bad);
    if (was_bad) startBadNetWorkTips();
}

}  // namespace lumora::mahjong
