#include "mahjong/shell/watchdogs.h"

#include "core/player/user_record.h"
#include "core/views/toast.h"
#include "mahjong/game_config.h"
#include "session/links/network.h"
#include "table/table_state.h"

namespace lumora::mahjong {

bool watchdogs::asks_already() const {
    return isLongTimeRecenectIng || isOpDelayTips || g_net->awaits_table();
}

void watchdogs::startCheckWaitForSeverBack(waits_for answer) {
    isOpDelayTips = false;
    awaited = answer;
    own_action.run(false);
}

void watchdogs::stopCheckWaitForSeverBack() {
    isOpDelayTips = false;
    own_action.stop();
}

void watchdogs::answer_is_late() {
    own_action.stop();
    if (asks_already()) return;
    isOpDelayTips = true;
    ask(awaited == waits_for::players);
}

void watchdogs::startCheckLongTimeSeverBack(bool player_is_to_act) {
    if (player_is_to_act) return idle_table.stop();
    if (GetRoomOpTime() <= 0) idle_table.run(false);
}

void watchdogs::table_is_silent() {
    idle_table.stop();
    if (asks_already() || g_table.GAME_STATE != game_state::play) return;
    ask(true);
}

void watchdogs::ask(bool silently) {
    is_silent = isLongTimeRecenectIng = silently;
    g_net->re_entry.request_table_again();
    if (!silently) g_net->re_entry.wait_under_lock();
}

bool watchdogs::hides_lock() {
    if (g_net->is_connect() != link_flag::up) is_silent = isLongTimeRecenectIng = false;
    return isLongTimeRecenectIng;
}

void watchdogs::play_goes_on() {
    stopCheckWaitForSeverBack();
    idle_table.stop();
    g_net->re_entry.play_goes_on();
}

void watchdogs::came_to_foreground() {
    if (GetRoomOpTime() > 0 && was_long_away()) g_net->re_entry.after_long_absence(re_entry::by::same_link);
}

void watchdogs::player_is_back(int userId) {
    if (userId == get_my_id()) isLongTimeRecenectIng = false;
}

void watchdogs::table_is_back(bool player_is_to_act) {
    if (g_table.isLookIng) {
        // plays no part in it
    } else if (isOpDelayTips && player_is_to_act) {
        show_finish_tip("您网络刚开小差啦,需重操作~", 3);
    } else if (!is_silent) {
        show_finish_tip("您的网络刚才开小差啦~", 1);
    }
    stopCheckWaitForSeverBack();
    is_silent = isLongTimeRecenectIng = false;
}

void watchdogs::termination() {
    play_goes_on();
    is_silent = isLongTimeRecenectIng = false;
}

}  // namespace lumora::mahjong
