// Stands where the tables will be: the room's number, who sits where, and the way out. Root view of the game
// state, for every game.
#pragma once

#include "core/views/view.h"

namespace lumora {

class plain_table final : public view {
public:
    static constexpr auto layout = "common/hall_view/plain_table";
    static constexpr auto class_name = "game_view";

private:
    void opened() override;
    void show_players();
};

}  // namespace lumora
