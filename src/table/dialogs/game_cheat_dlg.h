// A few seconds of scanning over each player's head, which always end in "检测正常": nothing is checked, and
// no server is asked. Owned by the table's root.
#pragma once

#include "core/player/room.h"
#include "core/views/view.h"

namespace lumora {

class game_cheat_dlg final : public view {
public:
    static constexpr auto layout = "game_common/common_ui/layout/game_cheat";
    static constexpr auto class_name = "game_cheat_dlg";

    explicit game_cheat_dlg(int seats = largest_table) : seats(seats) {}

private:
    void opened() override;
    node& add_row(const room_user& user, float shift);
    void start_scan(node& row);
    void stop_scan(node& row);

    int seats;
};

}  // namespace lumora
