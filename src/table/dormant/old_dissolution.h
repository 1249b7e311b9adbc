// The two older vote dialogs, which no table opens. They are the live one, but list the player among the
// others from the start; the second shows pictures in place of words.
#pragma once

#include "table/vote/zp_dissolution.h"

namespace lumora {

class mahjong_dissolution : public zp_dissolution {
public:
    mahjong_dissolution() : zp_dissolution(true) {}
};

class game_dissolution final : public mahjong_dissolution {
public:
    static constexpr auto layout = "game_common/common_ui/layout/game_dissolution";
};

}  // namespace lumora
