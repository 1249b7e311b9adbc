// The two seconds in which a coin match begins: its title zooms in, and the players' heads fly in from the
// edges and out again. It takes no touches and removes itself.
#pragma once

#include "core/player/room.h"
#include "core/views/view.h"

namespace lumora {

class game_start_ani final : public view {
public:
    static constexpr auto layout = "game_common/common_ui/layout/game_start_ani";
    static constexpr auto class_name = "game_start_ani";

    game_start_ani() { use_root = true; }

private:
    void opened() override;
    void zoom_title();
    void fly_in(int slot, const room_user& player);
};

}  // namespace lumora
