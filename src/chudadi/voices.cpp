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

std::string voice(std::optional<int> sex = {}) { return speaks_as_woman(sex) ? "v_f_" : "v_m_"; }

void play_win(const room_user* user, const std::string& kind, int choices) {
    if (!user) return;
    const std::string number = std::to_string(random_between(1, choices));
    play_anim_voice("game_common/audio/win/" + voice(user->sex) + kind + number + ".mp3");
}

}  // namespace

void play_type_voice(const room_user* user, const card_bytes& play) {
    const std::string file = user ? CDD::playCardTypeSound(play, speaks_as_woman(user->sex)) : "";
    if (!file.empty()) api_play_ddz_audio(file);
}

void api_play_cdd_start() { api_play_ddz_audio("sp/" + voice() + "start.mp3"); }

void api_play_cdd_buchu(const room_user* user) {
    if (user) api_play_ddz_audio("sp/" + voice(user->sex) + "pass.mp3");
}

void api_play_ddz_end_voice(const room_user* user) { play_win(user, "win", 5); }

void api_play_cdd_win_voice(const room_user* user) { play_win(user, "w2_0", 3); }

}  // namespace lumora::cdd
