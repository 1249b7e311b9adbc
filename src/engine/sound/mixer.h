// The sound card. Opens, decodes and plays on a thread of its own, so that no frame waits for any of it; a
// card that is missing stays silent. Owned by the sound player.
#pragma once

#include <condition_variable>
#include <deque>
#include <mutex>
#include <thread>

#include "engine/sound/sound.h"
#include "engine/system/clock.h"

namespace lumora {

class mixer {
public:
    mixer();
    ~mixer();

    // Decoded whole: for what is short.
    void play(sound_id id, std::string file, float volume);
    // Decoded while it plays, again and again. There is one such stream; a later one takes it over.
    void loop(sound_id id, std::string file, float volume);

    void set_volume(sound_id id, float volume);
    void stop(sound_id id);

private:
    class card;

    void send(std::function<void(card&)> order);
    void serve();
    void complain(std::string trouble);

    const std::function<double()> time = the_world().monotonic;  // a copy, for the thread
    std::mutex guard;
    std::condition_variable arrived;
    std::deque<std::function<void(card&)>> orders;  // an empty one is the last
    std::vector<std::string> troubles;              // of the thread, to be logged with the next order
    std::thread server;
};

}  // namespace lumora
