// Plays sound files. What is playing is told by the_clock(), so that it is the same with and without a sound
// card and in a test that steps the clock by hand. Owned by the engine; everybody reaches it by sounds().
#pragma once

namespace lumora {

class mixer;

// Names one start of a file. No number is given twice.
using sound_id = std::int64_t;
inline constexpr sound_id no_sound = -1;

class sound_player {
public:
    struct playing_sound {
        sound_id id;
        std::string file;  // full path
        float volume;
        bool looping;
        double since;  // on the_clock()
    };

    explicit sound_player(bool muted = false);
    ~sound_player();

    // Ogg, MP3 or WAV, told by content whatever the name ends in. no_sound for a file that is missing.
    // Volumes are clamped to 0 to 1. What loops is music: of two such tracks only the later one is heard.
    sound_id play(std::string_view name, float volume = 1, bool looping = false);

    // Ended and unknown ids are ignored.
    void set_volume(sound_id id, float volume);
    void stop(sound_id id);
    void stop_all();

    // An effect counts as playing for 15 seconds, unless it is stopped: none lasts longer.
    bool playing(sound_id id) const;
    // All that goes on, the oldest first.
    std::vector<playing_sound> playing() const;

private:
    void forget_ended();

    std::vector<playing_sound> started;
    sound_id last = 0;
    std::unique_ptr<mixer> output;  // none when muted
};

sound_player& sounds();

}  // namespace lumora
