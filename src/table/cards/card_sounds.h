// What all card tables and their replays load and sound alike.
#pragma once

namespace lumora {

inline constexpr const char* poker_sounds = "game_common/doudizhu/audio/";

// Buttons, words at the seats, marks and notices.
void load_card_sheets();

// Beside whatever else sounds, but never over a player's own words, heard or being recorded.
void play_card_voice(const std::string& path);

void api_play_ddz_ddz_card_voice();  // the deal
void api_play_ddz_warning_voice();   // a hand is nearly empty

}  // namespace lumora
