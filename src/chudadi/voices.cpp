#include "chudadi/voices.h"

#include "chudadi/rules/cards.h"
#include "core/app/kinds.h"
#include "core/player/stored_settings.h"
#include "core/views/audio_manager.h"
#include "engine/system/clock.h"

namespace lumora::cdd {

namespace {

void api_play_ddz_audio(const std::string& path) {
    play_anim_voice("game_res/game_old/20000200/audio/" + path);
}

bool chose_woman() { return Get_cur_game_voice_sex() == SOUND_SEX::women; }

// Who has not said speaks as a woman here.
bool is_woman(const room_user& user) { return user.sex == SOUND_SEX::women || user.sex == SOUND_SEX::unkonw; }

void play_win(const room_user* user, const std::string& kind, int choices) {
    if (!user) return;
    const std::string number = std::to_string(random_between(1, choices));
    play_anim_voice((is_woman(*user) ? "game_common/audio/win/v_f_" : "game_common/audio/win/v_m_") + kind +
                    number + ".mp3");
}

}  // namespace

void play_type_voice(const card_bytes& play) {
    const std::string file = CDD::playCardTypeSound(play, chose_woman());
    if (!file.empty()) api_play_ddz_audio(file);
}

void api_play_cdd_start() { api_play_ddz_audio(chose_woman() ? "sp/v_f_start.mp3" : "sp/v_m_start.mp3"); }

void api_play_cdd_buchu(const room_user* user) {
    if (user) api_play_ddz_audio(is_woman(*user) ? "sp/v_f_pass.mp3" : "sp/v_m_pass.mp3");
}

void api_play_ddz_end_voice(const room_user* user) { play_win(user, "win", 5); }

void api_play_cdd_win_voice(const room_user* user) { play_win(user, "w2_0", 3); }

}  // namespace lumora::cdd
