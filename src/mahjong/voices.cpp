/*
 * Turns a tile or an operation into the path of a sound file, by language and by the speaker's
 * voice, and plays it. All sounds go through `api_play_voice_file`, which does nothing while there
 * is no audio manager.
 */
#include "mahjong/voices.h"

#include "core/app/kinds.h"
#include "core/player/room_users.h"
#include "core/player/stored_settings.h"
#include "core/views/audio_manager.h"
#include "mahjong/game_config.h"
#include "mahjong/model/tile.h"

namespace lumora::mahjong {

namespace {

std::string language_folder(int language) { return "card/lang_" + std::to_string(language) + "/"; }

}  // namespace

void api_play_voice(int seat, int code) {
    // An unknown seat or a code that is no tile stays silent, without even the clack.
    if (seat < 0 || seat >= g_room.max_user_count || !is_tile(code)) return;
    const room_user* speaker = get_room_user_by_deskid(seat);
    // An empty seat passes no sex, and `speaks_as_woman` decides.
    const bool woman = speaks_as_woman(speaker ? std::optional(speaker->sex) : std::nullopt);
    api_play_voice_file(language_folder(Get_cur_game_lang_url()) + (woman ? "card_women_" : "card_man_") +
                        std::to_string(mahjong_data_to_index(code)) + ".mp3");
    api_play_voice_file("card_out.mp3");
}

void Play_sound_op(std::string name, std::optional<int> sex) {
    // Every win is called alike, but for the robbed kong, which only Cantonese has a word for.
    if (name == "hu") name = "zimo";
    const int language = name == "qiangganghu" ? int(SOUND_TYPE::common) : Get_cur_game_lang_url();
    if (name == "peng" || name == "gang") name += "1";
    // This follows the renaming of "hu", which so gets its number too: "zimo1", or in `zhanjiang`
    // one of two at random. "qiangganghu" stays without.
    if (name == "zimo") name += std::to_string(language == SOUND_TYPE::zhanjiang ? random_between(1, 2) : 1);
    api_play_voice_file(language_folder(language) + (speaks_as_woman(sex) ? "sp_women/" : "sp_man/") + name +
                        ".mp3");
}

void api_play_voice_file(const std::string& file) {
    if (g_audio) g_audio->play_voice(game_file("audio/" + file), false);
}

void play_tile_click() { api_play_voice_file("common/audio_card_click.mp3"); }

}  // namespace lumora::mahjong
