// A keypad of its own for a replay's code. No screen opens it: the general keypad serves in its place.
#pragma once

#include "widgets/dialogs/digit_keypad.h"

namespace lumora {

class battle_look_up final : public digit_keypad {
public:
    static constexpr auto class_name = "battle_look_up";

    battle_look_up();

private:
    void opened() override;
};

}  // namespace lumora
