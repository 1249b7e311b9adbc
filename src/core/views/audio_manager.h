// What the client sounds like in each state: which folder a sound comes from, how loud it is, which tune
// runs. Sounds are silenced by their volumes; the stored switches decide nothing. Made by the launcher, as
// `g_audio`.
#pragma once

#include "engine/sound/sound.h"
#include "engine/system/clock.h"

namespace lumora {

class audio {
public:
    audio();
    ~audio();

    // ---- effects and voices; silent while a table asks for itself again

    sound_id play_effects(const std::string& file = "menubutton.mp3");
    void play_voice(const std::string& file, bool stop_others = true);
    sound_id play_chatting_voice(const std::string& file);  // a player's own words, whatever the settings say
    void stop_effects();                                    // mutes what is playing

    // "voice" or "effects", of the chosen pack, for the state that runs; empty where neither hall nor table
    // does.
    std::string get_cur_res(const std::string& kind, const std::string& file) const;

    // ---- the tune

    void play_music();         // half a second from now; or loud again, when it was muted
    void stop_music();         // mutes it
    void termination_music();  // ends it, and a start that is still to come

    // ---- packs: numbered folders, 1 until another is chosen

    void set_hall_effects_id(int id);
    void set_hall_music_id(int id);
    void set_hall_voice_id(int id);
    void set_game_effects_id(int id);
    void set_game_music_id(int id, bool play = true);  // `play` ends the tune, for the next to begin
    void set_game_voice_id(int id);
    int get_hall_effects_id() const;
    int get_hall_music_id() const;
    int get_hall_voice_id() const;
    int get_game_effects_id() const;
    int get_game_music_id() const;
    int get_game_voice_id() const;

    // ---- settings; a volume above 1 is full

    void set_music_volume(double volume);
    double get_music_volume() const;
    void set_music_open() { set_music_volume(1); }
    void set_effects_volume(double volume);
    double get_effects_volume() const;
    void set_music_enabled(bool yes);
    void set_effects_enabled(bool yes);

private:
    sound_id start_effect(const std::string& path);
    std::string background_file();

    sound_id cur_music_id = no_sound;
    std::vector<sound_id> effects_id;  // those that stop_effects() mutes
    frame_clock::handle starting = 0;  // the tune that is to begin
    bool starts_muted = false;
    int lastDDZ_BG = 0;
};

inline audio* g_audio = nullptr;

bool voice_chat_is_busy();  // a player's own words are being heard or recorded

// The sound of a prop, a phrase or a card: beside whatever else sounds, but never over a player's own words.
void play_anim_voice(const std::string& file);

}  // namespace lumora
