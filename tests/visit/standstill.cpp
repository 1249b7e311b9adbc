/*
 * Holds up the client's loop for real seconds and then lets it find the player's taps. Timers set
 * before the loop starts do the work from inside it: the first sleeps and queues the taps, the
 * second quits. The world's clock is exchanged for the duration and put back after the loop ends.
 */
#include "visit/standstill.h"

#include <SDL.h>

#include <thread>

#include "engine/engine.h"
#include "engine/letterbox.h"
#include "engine/screen.h"
#include "engine/system/clock.h"

namespace lumora {

namespace {

constexpr double first_picture = 0.5, afterwards = 0.5;  // seconds

void tap_window(vec2 at) {
    const extent window = the_screen().frame_size();
    const vec2 place = letterbox(the_screen().design_size(), window).in_window({at, {}}).origin;
    for (const auto what : {SDL_FINGERDOWN, SDL_FINGERUP}) {
        // SDL wants a finger's place as a share of the window: 300 of 1200 is 0.25.
        SDL_Event one{};
        one.tfinger = {.type = Uint32(what), .x = place.x / window.width, .y = place.y / window.height};
        SDL_PushEvent(&one);
    }
}

}  // namespace

// It really does, since no clock of the client's tells it of a standstill.
void stand_still(double seconds, std::vector<vec2> presses) {
    // A sleep shows on a real clock alone, so the client has to read one here.
    const auto before = std::exchange(the_world().monotonic, [] {
        return std::chrono::duration<double>(std::chrono::steady_clock::now().time_since_epoch()).count();
    });
    // Capturing by reference holds, as run() below returns only after the loop has ended.
    the_clock().after(first_picture, [&] {
        std::this_thread::sleep_for(std::chrono::duration<double>(seconds));
        for (const vec2 at : presses) tap_window(at);
        the_clock().after(afterwards, [] { the_engine().quit(); });
    });
    the_engine().run();
    the_world().monotonic = before;
}

}  // namespace lumora
