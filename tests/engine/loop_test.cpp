// The client's own loop, on a clock that the test can make leap.
#include <unistd.h>

#include "engine/system/io.h"
#include "engine/with_engine.h"

namespace lumora {
namespace {

// Does something when it is first drawn, or when it enters.
struct slow_node : node {
    void draw(canvas&) override { once(drawing); }
    void on_enter() override { once(entering); }
    // The function is taken out before it is called, so later frames find nothing and time leaps
    // only once.
    static void once(std::function<void()>& what) {
        if (what) std::exchange(what, {})();
    }
    std::function<void()> drawing, entering;
};

struct real_loop : with_engine {
    double leapt = 0;
    int ends[2] = {};
    std::shared_ptr<void> watch;
    std::function<void()> answered;
    std::string told;

    real_loop() {
        // Real time plus the leap, read through this, so a changed leap shows at the next look at
        // the clock.
        the_world().monotonic = [this] { return world.monotonic() + leapt; };
        EXPECT_EQ(::pipe(ends), 0);
        watch = io().watch(ends[0], [this] {
            char byte;
            // Takes the byte out of the pipe, so that one answer is told only once.
            EXPECT_EQ(::read(ends[0], &byte, 1), 1);
            told += "answer ";
            if (answered) answered();
        });
    }
    ~real_loop() override {
        ::close(ends[0]);
        ::close(ends[1]);
    }

    // So many seconds go by without a frame, and meanwhile an answer arrives.
    std::function<void()> standing_still(double seconds) {
        // Nobody really waits: the clock leaps, and the byte already lies in the pipe when the
        // loop next looks.
        return [=, this] {
            leapt += seconds;
            EXPECT_EQ(::write(ends[1], "a", 1), 1);
        };
    }
    void give_up_after(double seconds) {
        the_clock().after(seconds, [this] {
            told += "too late ";
            running.quit();
        });
    }
};

TEST_F(real_loop, counts_what_a_handler_starts_from_when_it_ran) {
    double heard = 0, delayed = 0, acted = 0;
    answered = [&] {
        heard = the_world().monotonic();
        the_clock().after(0.1, [&] { delayed = the_world().monotonic(); });
        scene->after(0.2, [&] {
            acted = the_world().monotonic();
            running.quit();
        });
    };
    // The answer is heard 0.9 seconds after the frame began. Timers counted from that beginning
    // would be due at once, and both differences would be near 0.
    scene->add<slow_node>().drawing = standing_still(0.9);
    running.run();
    EXPECT_GT(delayed - heard, 0.099);
    EXPECT_GT(acted - heard, 0.199);
}

TEST_F(real_loop, hears_an_answer_that_has_come_before_it_gives_it_up) {
    give_up_after(10);
    // After the leap the timer of 10 seconds is due and the answer is there as well. The answer
    // must come first.
    scene->add<slow_node>().drawing = standing_still(11);
    running.run();
    EXPECT_EQ(told, "answer too late ");
}

TEST_F(real_loop, hears_what_has_come_while_a_scene_was_built) {
    give_up_after(10);
    auto next = std::make_unique<slow_node>();
    // As above, but the time is lost when the scene enters, not while it is drawn.
    next->entering = standing_still(11);
    the_screen().replace_scene(std::move(next));
    running.run();
    EXPECT_EQ(told, "answer too late ");
}

TEST_F(real_loop, knows_what_has_piled_up_in_a_standstill) {
    const auto tell = [this] { told += the_clock().catches_up() ? "(late) " : "(in time) "; };
    answered = tell;
    the_clock().after(10, [&] {
        tell();
        // Started while catching up, yet not itself late, so it tells "(in time)". The answer and
        // the timer of 10 seconds both fell into the leap of 20. Quitting is put behind it, or it
        // would not be heard.
        the_clock().after(0, tell);
        give_up_after(0);
    });
    scene->add<slow_node>().drawing = standing_still(20);
    running.run();
    EXPECT_EQ(told, "answer (late) (late) (in time) too late ");
}

}  // namespace
}  // namespace lumora
