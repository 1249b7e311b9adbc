// What a mahjong table says: the names of tiles and of operations, in the language and voice that the player
// has chosen. None of them stops another sound.
#pragma once

namespace lumora::mahjong {

// The tile's name, spoken for whoever has that seat, and its clack on the table.
void api_play_voice(int seat, int code);

// "peng", "gang", "hu", "zimo" or "qiangganghu".
void Play_sound_op(std::string name, std::optional<int> sex = {});

void api_play_voice_file(const std::string& file);  // below the folder's audio/
void play_tile_click();

}  // namespace lumora::mahjong
