// The table among friends: the owner starts it, others are invited and ready unasked, and it ends in a final
// result.
#pragma once

#include "doudizhu/events.h"
#include "doudizhu/game_view.h"

namespace lumora::ddz {

class room_card_view final : public game_view {
public:
    room_card_view() : game_view(ddz_room_card, on_protocol_buffers) {}

    void open_settings() override;

private:
    void wire_table() override;
    void init_wait_ui() override;
    void init_free_ui() override;
    void init_game_ui() override;

    void start_room();
    void show_final_result(const final_standing& standing);
};

}  // namespace lumora::ddz
