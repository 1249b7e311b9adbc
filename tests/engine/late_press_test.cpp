// What a player presses while his phone stands still: he meant what lay there before.
#include <SDL.h>

#include <boost/asio/io_context.hpp>
#include <boost/asio/post.hpp>
#include <thread>

#include "engine/controls/controls.h"
#include "engine/system/io.h"
#include "engine/with_engine.h"

namespace lumora {
namespace {

struct late_presses : with_engine {
    int clicks = 0;

    void SetUp() override {
        with_engine::SetUp();
        auto& made = scene->add<button>();
        // The button fills the scene, so a press that brings no click was dropped and did not
        // simply miss.
        made.set_size(scene->size());
        made.set_position({640, 360});
        made.on_click([this] { ++clicks; });
    }

    static void send(std::initializer_list<SDL_EventType> all) {
        for (const SDL_EventType what : all) {
            SDL_Event one{};
            one.button = {.type = what, .button = SDL_BUTTON_LEFT, .x = 100, .y = 100};
            SDL_PushEvent(&one);
        }
    }
    static void tap() { send({SDL_MOUSEBUTTONDOWN, SDL_MOUSEBUTTONUP}); }
    // Really blocks the thread that calls it; the clock is not touched.
    static void stand_still() { std::this_thread::sleep_for(std::chrono::milliseconds(700)); }

    // Once the first picture is there.
    void run(std::function<void()> what) {
        the_clock().after(0, [what] { the_clock().after(0.03, what); });
        running.run();
    }
    void soon(std::function<void()> what) {
        // Acts once the loop runs smoothly again, and leaves it another tenth of a second to
        // handle the presses before it quits.
        the_clock().after(0.1, [=, this] {
            what();
            the_clock().after(0.1, [this] { running.quit(); });
        });
    }
};

TEST_F(late_presses, count_for_nothing_in_a_frame_that_takes_long) {
    run([&] {
        stand_still();
        // Falls into the standstill and must be dropped. Only the tap from soon() makes the one
        // click.
        tap();
        soon(tap);
    });
    EXPECT_EQ(clicks, 1);
}

TEST_F(late_presses, count_for_nothing_while_an_answer_takes_long) {
    run([&] {
        boost::asio::post(io().context(), [] {
            stand_still();
            tap();
        });
        soon(tap);
    });
    EXPECT_EQ(clicks, 1);
}

TEST_F(late_presses, let_go_of_what_was_held_before) {
    run([&] {
        // Pressed before the standstill and released during it: the release must still count, or
        // the button would stay held.
        send({SDL_MOUSEBUTTONDOWN});
        the_clock().after(0.1, [&] {
            stand_still();
            send({SDL_MOUSEBUTTONUP});
            soon([] {});
        });
    });
    EXPECT_EQ(clicks, 1);
}

TEST_F(late_presses, count_where_the_client_or_the_machine_only_slept) {
    double slept = 0;
    the_world().monotonic = [&] { return world.monotonic() + slept; };
    run([&] {
        // The sleep happens beside the loop, so frames go on meanwhile and the tap that follows is
        // good.
        io().beside(
            [] {
                stand_still();
                return true;
            },
            [&](bool) {
                tap();
                soon([&] {
                    // Now the clock leaps by an hour though no handler took long. This tap counts
                    // too, which makes two.
                    slept = 3600;
                    tap();
                });
            });
    });
    EXPECT_EQ(clicks, 2);
}

}  // namespace
}  // namespace lumora
