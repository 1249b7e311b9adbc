/*
 * Picks a sound file for what happens at the table and plays it, in a woman's or a man's voice.
 * The table's own sounds and those for winning lie in two folders, each with a helper that builds
 * the path.
 */
#include "chudadi/voices.h"

#include "chudadi/rules/cards.h"
#include "core/player/stored_settings.h"
#include "core/views/audio_manager.h"
#include "engine/system/clock.h"

namespace lumora::cdd {

namespace {

void api_play_ddz_audio(const std::string& path) {
    play_anim_voice("game_res/game_old/20000200/audio/" + path);
}

// Draws one of several recordings: for a woman, kind "win" and a drawn 3 give v_f_win3.mp3; for a
// man, "w2_0" and 2 give v_m_w2_02.mp3.
void play_win(const room_user* user, const std::string& kind, int choices) {
    if (!user) return;
    const std::string number = std::to_string(random_between(1, choices));
    const std::string folder = "game_common/audio/win/";
    play_anim_voice(folder + (speaks_as_woman(user->sex) ? "v_f_" : "v_m_") + kind + number + ".mp3");
}

}  // namespace

void play_type_voice(const room_user* user, const card_bytes& play) {
    // An empty name means silence, whether the user is missing or the play has no sound.
    const std::string file = user ? CDD::playCardTypeSound(play, speaks_as_woman(user->sex)) : "";
    if (!file.empty()) api_play_ddz_audio(file);
}

void api_play_cdd_start() { api_play_ddz_audio(speaks_as_woman() ? "sp/v_f_start.mp3" : "sp/v_m_start.mp3"); }

void api_play_cdd_buchu(const room_user* user) {
    if (user) api_play_ddz_audio(speaks_as_woman(user->sex) ? "sp/v_f_pass.mp3" : "sp/v_m_pass.mp3");
}

void api_play_ddz_end_voice(const room_user* user) { play_win(user, "win", 5); }

void api_play_cdd_win_voice(const room_user* user) { play_win(user, "w2_0", 3); }

}  // namespace lumora::cdd
