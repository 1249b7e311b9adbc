/*
 * Shows and hides one strip whose text two hints share. A new hint stops the action the strip
 * still runs, then makes it visible and sets its words.
 */
#include "chudadi/table/hint_strip.h"

#include "core/player/stored_settings.h"
#include "engine/scene/action.h"

namespace lumora::cdd {

namespace {

constexpr const char* times_shown_key = "cdd_click_num";
constexpr int times_on_a_device = 4;
constexpr double click_hint_lasts = 5;

}  // namespace

void hint_strip::showFangkuai3Tips(bool yes) {
    isfangkuai3Tips = yes;
    if (yes)
        show("方块3先出，必须选择带方块3");
    else
        table.get("im_click_tips").set_visible(false);
}

void hint_strip::checkClickTips() {
    // With the flag set the exchange isn't reached, so the tap hint keeps its one chance for a
    // later call.
    if (isfangkuai3Tips || std::exchange(hasShowClick, true)) return;
    const int times = user_get_data(times_shown_key, 0);
    if (times >= times_on_a_device) return;
    // A stored 3 becomes 4 with the last showing, and at 4 the check above returns.
    user_storage_data(times_shown_key, times + 1);
    show("双击其他区域可以重置手牌~");
    table.get("im_click_tips").run(sequence(wait(click_hint_lasts), hide()));
}

void hint_strip::show(const std::string& text) {
    node& strip = table.get("im_click_tips");
    strip.stop_actions();  // the end of the other hint
    strip.set_visible(true);
    table.set_text("im_click_tips/label", text);
}

}  // namespace lumora::cdd
