// What the root view of every state has in common: it shows one message box and one lock
// at a time, whoever asks for them. The differences between the states are in the rules.
#pragma once

#include "core/views/view.h"

namespace lumora {

struct notice_rules {
    node* boxes = nullptr;  // what they are shown on; null: the view's own root
    node* locks = nullptr;
    std::function<void(msg_box_data&)> change_box{};  // before it is shown
    bool closes_boxes = false;                        // by ui_notify_close_msg_box
    std::function<bool()> ignores_locks{};            // for as long as they say so
    std::function<bool()> ignores_unlocks{};
    bool enters_rooms = false;        // gives up on a game server that doesn't answer while the lock lasts
    bool knows_strong_locks = false;  // those that only a strong unlock ends
    float dims = 0;                   // how dark a lock with `isShowBg` makes the screen
};

// Called once the view is in the scene; it ends with what the view hears.
void show_notices(view& root, notice_rules rules = {});

}  // namespace lumora
