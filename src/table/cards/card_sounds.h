// What all card tables and their replays load and sound alike.
#pragma once

namespace lumora {

inline constexpr const char* poker_sounds = "game_common/doudizhu/audio/";

// Buttons, words at the seats, marks and notices.
void load_card_sheets();

void api_play_ddz_ddz_card_voice();  // the deal
void api_play_ddz_warning_voice();   // a hand is nearly empty

}  // namespace lumora
