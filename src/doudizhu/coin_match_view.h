// The table among strangers: the player is ready unasked, the server counts his turns down and plays for him
// when he dawdles, and after a long absence the table is asked for anew. Its buttons are the frame's.
#pragma once

#include "doudizhu/game_view.h"

namespace lumora::ddz {

class coin_match_view final : public game_view {
public:
    coin_match_view();

    void on_game_ready() override;
    void open_settings() override;

private:
    void wire_table() override;
    void on_user_change_table() override;

    void show_grade();
    void come_to_foreground();
};

}  // namespace lumora::ddz
