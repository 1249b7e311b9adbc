/*
 * Chooses the file for each sound from the running state and the chosen pack, and starts it at the
 * stored volume. Effects and voices pass through start_effect(), which remembers their ids for
 * stop_effects(). The tune has a single id and a delayed start: play_music() begins it,
 * stop_music() only mutes it, and termination_music() must come before another tune can begin.
 * Volume and pack are kept in the settings, so they are read again at each use.
 */
#include "core/views/audio_manager.h"

#include "core/app/client.h"
#include "core/games/catalogue.h"
#include "core/player/storage_keys.h"
#include "core/player/stored_settings.h"
#include "core/views/resources.h"
#include "engine/system/files.h"
#include "engine/system/settings.h"

namespace lumora {

namespace {

// Volumes are kept as numbers; one that was never stored is full.
double stored_volume(const char* key) { return settings().has(key) ? settings().number(key) : 1; }

constexpr const char* effects_volume_key = "volume_value";
constexpr const char* music_volume_key = "music_value";

}  // namespace

audio::audio() { g_audio = this; }

audio::~audio() {
    termination_music();
    g_audio = nullptr;
}

// ---- effects and voices

std::string audio::get_cur_res(const std::string& kind, const std::string& file) const {
    // With effects pack 2 in the hall, "effects" and "/menubutton.mp3" give the hall's effects
    // folder followed by "2/menubutton.mp3"; `file` has to bring its own slash.
    const bool voice = kind == "voice";
    switch (g_client.CURRENT_SCENE) {
        case app_state::login:
        case app_state::hall:
            return hall_audio_res(kind) +
                   std::to_string(voice ? get_hall_voice_id() : get_hall_effects_id()) + file;
        case app_state::game:
        case app_state::record:
            return game_audio_res(kind) +
                   std::to_string(voice ? get_game_voice_id() : get_game_effects_id()) + file;
        default: return "";
    }
}

sound_id audio::play_effects(const std::string& file) {
    if (g_client.g_check_reconnect) return no_sound;
    const std::string path = get_cur_res("effects", "/" + file);
    // No path means a state without sounds of its own, such as one that is neither hall nor table.
    if (path.empty()) return no_sound;
    return start_effect(path);
}

void audio::play_voice(const std::string& file, bool stop_others) {
    if (g_client.g_check_reconnect || file.empty()) return;
    if (stop_others) stop_effects();
    // Used as a whole path, unlike the bare file name that play_effects() takes.
    start_effect(file);
}

sound_id audio::start_effect(const std::string& path) {
    if (the_clock().catches_up()) return no_sound;  // all that was missed would sound at once
    // Ids of sounds that have ended are dropped here, at the next start, so that the list doesn't
    // grow with each click.
    std::erase_if(effects_id, [](sound_id one) { return !sounds().playing(one); });
    return effects_id.emplace_back(sounds().play(path, float(get_effects_volume())));
}

sound_id audio::play_chatting_voice(const std::string& file) {
    // Its id isn't kept in effects_id, so stop_effects() doesn't mute a player's words.
    return g_client.g_check_reconnect ? no_sound : sounds().play(file, 1);
}

void audio::stop_effects() {
    // They run on unheard to their end, and their ids are forgotten.
    for (sound_id one : std::exchange(effects_id, {})) sounds().set_volume(one, 0);
}

// ---- the tune

std::string audio::background_file() {
    if (g_client.CURRENT_SCENE != app_state::game) return "common/audio/music/music_bg.mp3";

    int folder = 1;
    if (gt::isDDZGame(g_client.game_id)) {
        // One of three tunes, never the same at two tables in a row.
        std::vector<int> others{2, 3, 4};
        // After tune 3 the choice is between 2 and 4. At the first table lastDDZ_BG is 0, nothing
        // is erased and all three can come.
        std::erase(others, lastDDZ_BG);
        folder = lastDDZ_BG = others[random_between(0, int(others.size()) - 1)];
    }
    return game_audio_res("music") + std::to_string(folder) + "/music_bg.mp3";
}

void audio::play_music() {
    // A tune that has an id is only made loud again; its file isn't chosen anew, even if the state
    // has changed.
    if (cur_music_id != no_sound) {
        set_music_volume(get_music_volume());
        return;
    }
    // Two calls within the half second would otherwise start two tunes, and only the second id
    // would be known.
    the_clock().cancel(starting);
    starts_muted = false;
    // The file is chosen now, for the state at the time of the call; the volume is read when the
    // tune starts.
    starting = the_clock().after(0.5, [this, file = background_file()] {
        starting = 0;
        cur_music_id = sounds().play(file, starts_muted ? 0 : float(get_music_volume()), true);
    });
}

void audio::stop_music() {
    // Covers a tune that is still to begin: it starts at volume 0 and can be made loud later. The
    // stored volume isn't touched.
    starts_muted = true;
    sounds().set_volume(cur_music_id, 0);
}

void audio::termination_music() {
    // Both ids are cleared as they are used, so that the next play_music() takes the path of a new
    // start.
    the_clock().cancel(std::exchange(starting, 0));
    sounds().stop(std::exchange(cur_music_id, no_sound));
}

// ---- packs

int audio::get_hall_effects_id() const { return user_get_data(custom_hall_effects_key, 1); }
int audio::get_hall_music_id() const { return user_get_data(custom_hall_music_key, 1); }
int audio::get_hall_voice_id() const { return user_get_data(custom_hall_voice_key, 1); }
int audio::get_game_effects_id() const { return user_get_data(custom_game_effects_key, 1); }
int audio::get_game_music_id() const { return user_get_data(custom_game_music_key, 1); }
int audio::get_game_voice_id() const { return user_get_data(custom_game_voice_key, 1); }

void audio::set_hall_effects_id(int id) { user_storage_data(custom_hall_effects_key, id); }
void audio::set_hall_music_id(int id) { user_storage_data(custom_hall_music_key, id); }
void audio::set_hall_voice_id(int id) { user_storage_data(custom_hall_voice_key, id); }
void audio::set_game_effects_id(int id) { user_storage_data(custom_game_effects_key, id); }
void audio::set_game_voice_id(int id) { user_storage_data(custom_game_voice_key, id); }

void audio::set_game_music_id(int id, bool play) {
    user_storage_data(custom_game_music_key, id);
    // Only ends the old tune; the next one needs a call of play_music().
    if (play) termination_music();
}

// ---- settings

void audio::set_music_volume(double volume) {
    settings().set_number(music_volume_key, volume);
    // A tune still waiting for its start will be heard again, at the volume just stored.
    starts_muted = false;
    sounds().set_volume(cur_music_id, float(volume));
}

double audio::get_music_volume() const { return stored_volume(music_volume_key); }

void audio::set_effects_volume(double volume) { settings().set_number(effects_volume_key, volume); }

double audio::get_effects_volume() const { return stored_volume(effects_volume_key); }

void audio::set_music_enabled(bool yes) {
    user_storage_data(custom_music_enabled_key, yes);
    if (yes) return;
    // Before stop_music(), because it lifts the mute that stop_music() sets for a tune still to
    // begin. Switching on again stores the switch alone; the volume stays 0 until it is set.
    set_music_volume(0);
    stop_music();
}

void audio::set_effects_enabled(bool yes) {
    if (!yes) {
        set_effects_volume(0);
        stop_effects();
    }
    user_storage_data(custom_effects_enabled_key, yes);
}

bool voice_chat_is_busy() { return g_client.is_voice_playing || g_client.is_voice_recording; }

void play_anim_voice(const std::string& file) {
    if (g_audio && !voice_chat_is_busy()) g_audio->play_voice(file, false);
}

}  // namespace lumora
