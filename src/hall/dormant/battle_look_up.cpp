/*
 * Takes a replay code of up to nine digits and requests that replay, staying open after OK until
 * ui_notify_close_battle_look_up arrives.
 */
#include "hall/dormant/battle_look_up.h"

#include "core/views/tell_player.h"
#include "hall/events.h"
#include "session/records/replay_requests.h"

namespace lumora {

battle_look_up::battle_look_up()
    : digit_keypad({.okFunc = [this](const std::string& code) { request_replay_by_code(*this, code); },
                    .title = "查看回放",
                    .longest = 9,
                    .ok_closes = false,
                    .if_empty = [] { show_box("请输入回放码!"); },
                    .if_full = [] { show_box("回放码最多只输入9位数字!"); }}) {}

void battle_look_up::opened() {
    // This override replaces the base's opened, so the keypad's own setup has to be called by
    // name.
    digit_keypad::opened();
    listen(ui_notify_close_battle_look_up, [this] { remove(); });
}

}  // namespace lumora
