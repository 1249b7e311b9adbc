// What stands on a mahjong table beside the parts that all tables have, and the little that a round has to
// remember. None of these knows the course of a round: own_hand, round_play and round_end move them. Owned by
// the table's view.
#pragma once

#include "mahjong/play/operation_menu.h"
#include "mahjong/play/ting_hints.h"
#include "mahjong/play/word_chips.h"
#include "mahjong/shell/game_compass.h"
#include "mahjong/shell/red_packet_button.h"
#include "mahjong/shell/watchdogs.h"
#include "mahjong/tiles/centre_display.h"
#include "mahjong/tiles/mahjong_layout.h"
#include "table/table_screen.h"

namespace lumora::mahjong {

struct table_parts {
    explicit table_parts(table_screen& screen) : screen(screen) {}

    table_screen& screen;

    wild_tiles wild;
    int cur_out_card_user = 0;      // the draw position that has to discard; 0 while none has
    bool needFanGuiAniing = false;  // the player has not seen this round's ghosts being turned up

    watchdogs watch;
    mahjong_layout layout{screen.root_node(), screen.get("panel_mahjong_layout")};
    centre_display centre{screen.root_node(), table_centre};
    game_compass compass{screen};
    word_chips chips{screen};
    operation_menu menu{screen, wild, watch};
    ting_hints hints{screen, wild, menu};
    red_packet_button red_packet{screen};

    bool await_player() const { return compass.isMyTurn() || menu.is_open(); }
};

}  // namespace lumora::mahjong
