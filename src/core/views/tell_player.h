// The usual boxes and locks, for whoever has something to tell the player. Rarer wishes, such as two buttons,
// go with the events themselves; the root view of the running state shows either.
#pragma once

#include "core/events.h"

namespace lumora {

inline void lock_screen(const std::string& text, double seconds) {
    events().raise(ui_notify_lock_screen, {.text = text, .timeout = seconds});
}

inline void lock_screen(double seconds) { events().raise(ui_notify_lock_screen, {.timeout = seconds}); }

inline void unlock_screen() { events().raise(ui_notify_unlock_screen); }

inline void show_box(const std::string& text, fairy_type fairy = fairy_type::smile,
                     std::function<void()> confirm = {}) {
    events().raise(ui_notify_open_msg_box, {.text = text, .confirm = std::move(confirm), .fairy = fairy});
}

}  // namespace lumora
