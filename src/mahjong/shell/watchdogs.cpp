#include "mahjong/shell/watchdogs.h"

#include "core/player/user_record.h"
#include "core/views/toast.h"
#include "mahjong/game_config.h"
#include "session/links/network.h"
#include "table/table_state.h"

namespace lumora::mahjong {

bool watchdogs::asks_already() const {
    return isLongTimeRecenectIng || isOpDelayTips || g_net->re_entry.holds_lock();
}

void watchdogs::startCheckWaitForSeverBack() {
    isOpDelayTips = false;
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
    g_net->re_entry.request_table_again();
}

void watchdogs::startCheckLongTimeSeverBack(bool my_turn) {
    if (GetRoomOpTime() <= 0 && !my_turn) idle_table.run(false);
}

void watchdogs::table_is_silent() {
    idle_table.stop();
    if (asks_already() || g_table.GAME_STATE != game_state::play) return;
    isLongTimeRecenectIng = true;
    g_net->re_entry.request_table_again();
}

void watchdogs::play_goes_on() {
    stopCheckWaitForSeverBack();
    idle_table.stop();
    g_net->re_entry.play_goes_on();
}

void watchdogs::came_to_foreground() {
    if (GetRoomOpTime() > 0 && was_long_away()) g_net->re_entry.after_long_absence(re_entry::over::same_link);
}

void watchdogs::player_is_back(int userId) {
    if (userId == get_my_id()) isLongTimeRecenectIng = false;
}

void watchdogs::table_is_back() {
    if (!g_table.isLookIng && !isLongTimeRecenectIng) {
        if (isOpDelayTips)
            show_finish_tip("您网络刚开小差啦,需重操作~", 3);
        else
            show_finish_tip("您的网络刚才开小差啦~", 1);
    }
    stopCheckWaitForSeverBack();
    isLongTimeRecenectIng = false;
}

void watchdogs::termination() {
    play_goes_on();
    isLongTimeRecenectIng = false;
}

}  // namespace lumora::mahjong
