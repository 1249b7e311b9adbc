// What is said and heard at a Dou Dizhu table and in its replays: each player in a man's or a woman's voice.
// All of it gives way to a player's own words, and nobody speaks who has no seat.
#pragma once

#include "table/cards/card_logic.h"

namespace lumora::ddz {

// What a call says beside the scores 1 to 3.
namespace call_voice {
enum : int { no_call = 0, call = 4, rob = 5, no_rob = 6 };
}

void api_play_ddz_voice(int userId, const card_bytes& play, int wild_card);
void api_play_ddz_baojing(int userId, int cards_left);
void api_play_ddz_buchu(int userId);
void api_play_call_score_voice(int seat, int score);
void api_play_ddz_ready_voice(int seat);
void api_play_ddz_end_voice(bool is_win);  // the tune falls silent for it

// Nobody plays these today.
void api_play_ddz_clock_voice();
void api_play_ddz_coin_fly_voice();

}  // namespace lumora::ddz
