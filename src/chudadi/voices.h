// What a Chu Dadi table and its replay say.
#pragma once

#include "core/player/room.h"
#include "table/cards/card_logic.h"

namespace lumora::cdd {

void api_play_cdd_start();

// Nothing for a player who is not there.
void play_type_voice(const room_user* user, const card_bytes& play);
void api_play_cdd_buchu(const room_user* user);
void api_play_ddz_end_voice(const room_user* user);  // he has played his last card
void api_play_cdd_win_voice(const room_user* user);  // on the round's result

}  // namespace lumora::cdd
