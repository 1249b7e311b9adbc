#include "mahjong/shell/watchdogs.h"

#include "core/app/client.h"
#include "core/player/user_record.h"
#include "core/views/tell_player.h"
#include "core/views/toast.h"
#include "mahjong/game_config.h"
#include "session/messages/table_requests.h"
#include "table/table_state.h"

namespace lumora::mahjong {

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
    request_table_again();
}

void watchdogs::startCheckLongTimeSeverBack(bool my_turn) {
    if (GetRoomOpTime() <= 0 && !my_turn) idle_table.run(false);
}

void watchdogs::table_is_silent() {
    idle_table.stop();
    if (asks_already() || g_table.GAME_STATE != game_state::play) return;
    isLongTimeRecenectIng = true;
    request_table_again();
}

void watchdogs::play_goes_on() {
    stopCheckWaitForSeverBack();
    idle_table.stop();
    reconnect_loading = false;
}

void watchdogs::came_to_foreground() {
    if (GetRoomOpTime() <= 0 || !was_long_away()) return;
    events().raise(ui_notify_lock_screen,
                   {.text = "中途离开过久，需要重新连接....", .timeout = 999, .isShowBg = true});
    g_client.g_check_reconnect = reconnect_loading = true;
    reconnect_delay.run(false);
}

void watchdogs::stale_moves_are_through() {
    reconnect_delay.stop();
    g_client.g_check_reconnect = false;
    request_table_again();
}

void watchdogs::player_is_back(int userId) {
    if (userId == get_my_id()) isLongTimeRecenectIng = false;
}

void watchdogs::table_is_back() {
    reconnect_loading = false;
    unlock_screen();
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
    reconnect_delay.stop();
}

}  // namespace lumora::mahjong
