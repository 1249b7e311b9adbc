// The clips that have come, played one after another while all other sound keeps still. Each is a file until
// it has been heard. Owned by the table's voice button.
#pragma once

#include <deque>

#include "engine/sound/sound.h"
#include "engine/system/clock.h"
#include "table/voice/clip_joiner.h"

namespace lumora {

class voice_queue {
public:
    // Told who speaks, at the start and the end of each clip.
    explicit voice_queue(std::function<void(int user, bool speaks)> told) : told(std::move(told)) {}
    ~voice_queue() { clear(); }

    void user_voice_chatting(const table_chat& chunk);
    void play_user_voice();  // the next one, unless one is heard or recorded

    void clear();  // silent at once, and no file is left

private:
    int waiting_of(int user) const;
    void clip_has_ended();

    struct waiting_clip {
        double duration;
        int userId;
        std::string file;
    };
    std::function<void(int, bool)> told;
    clip_joiner joiner;
    std::deque<waiting_clip> clips;  // the first one may be playing
    int voice_idx = 0;
    sound_id playing = no_sound;
    frame_clock::handle ending = 0;
};

}  // namespace lumora
