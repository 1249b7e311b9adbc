#include "visit/standstill.h"

#include <SDL.h>

#include <boost/asio/io_context.hpp>
#include <boost/asio/post.hpp>

#include "engine/engine.h"
#include "engine/letterbox.h"
#include "engine/screen.h"
#include "engine/system/clock.h"
#include "engine/system/io.h"

namespace lumora {

namespace {

constexpr double first_picture = 0.5, afterwards = 0.5;  // seconds

void tap_window(vec2 at) {
    const extent window = the_screen().frame_size();
    const vec2 place = letterbox(the_screen().design_size(), window).in_window({at, {}}).origin;
    for (const auto what : {SDL_FINGERDOWN, SDL_FINGERUP}) {
        SDL_Event one{};
        one.tfinger = {.type = Uint32(what), .x = place.x / window.width, .y = place.y / window.height};
        SDL_PushEvent(&one);
    }
}

}  // namespace

// What the servers say meanwhile lies in the sockets when the client wakes, beside what the player did.
void stand_still(double seconds, std::vector<vec2> presses) {
    double leapt = 0;
    const auto before = std::exchange(the_world().monotonic, [&] {
        return std::chrono::duration<double>(std::chrono::steady_clock::now().time_since_epoch()).count() +
               leapt;
    });
    the_clock().after(first_picture, [&] {
        boost::asio::post(io().context(), [&] {
            leapt = seconds;
            for (const vec2 at : presses) tap_window(at);
            the_clock().after(afterwards, [] { the_engine().quit(); });
        });
    });
    the_engine().run();
    the_world().monotonic = before;
}

}  // namespace lumora
