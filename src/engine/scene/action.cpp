/*
 * Builds actions out of a length and a maker, which gives each run a fresh object with its own
 * state. Simple runs set a property of the node from the share of time that has passed. The
 * composed ones drive inner runs: they turn their own seconds into those of the part, give it its
 * full length as the last value and pass stopped() on to what is unfinished. start() has to come
 * before at(). A part's callback may remove the node, so in_turn and side_by_side hold a handle
 * and ask go_on() before they touch the target again.
 */
#include "engine/scene/action.h"

#include "engine/scene/node.h"
#include "engine/system/guard.h"

namespace lumora {

namespace {

// Serves as a count too: infinity less one is still infinity, so in_turn does not run out of
// steps.
constexpr double never = std::numeric_limits<double>::infinity();

using running = action::running;

// Sums of durations are not exact; what is due but for that is due.
bool reached(double seconds, double length) { return seconds >= length - 1e-7; }

// --- what lasts no time

struct calling final : running {
    explicit calling(std::function<void(node&)> what) : what(std::move(what)) {}
    // Guarded here, so that what follows in a sequence still runs.
    void at(node& target, double) override {
        guarded("action", [&] { what(target); });
    }
    std::function<void(node&)> what;
};

// --- what changes a value from its start to its end

template <class Value>
struct change final : running {
    using reader = std::function<Value(node&)>;
    using writer = std::function<void(node&, Value from, float share)>;

    change(double length, reader read, writer write)
        : length(length), read(std::move(read)), write(std::move(write)) {}
    // Read when the run starts, not when the action is made, so a step in a sequence sets out from
    // where the one before it left the node.
    void start(node& target) override { from = read(target); }
    void at(node& target, double seconds) override {
        // A length of 0 goes straight to the end instead of dividing 0 by 0.
        write(target, from, length > 0 ? static_cast<float>(seconds / length) : 1.f);
    }

    double length;
    reader read;
    writer write;
    Value from{};
};

// type_identity_t keeps Value from being deduced out of the lambdas, which would fail; callers
// name it, and the lambdas turn into std::function.
template <class Value>
action changing(double seconds, std::type_identity_t<typename change<Value>::reader> read,
                std::type_identity_t<typename change<Value>::writer> write) {
    return {seconds, [=] { return std::make_unique<change<Value>>(seconds, read, write); }};
}

template <class Value>
Value between(Value from, Value to, float share) {
    // A pace may give a share beyond 1, which goes past the end: from 0 to 10, a share of 1.1
    // gives 11.
    return from + (to - from) * share;
}

struct waiting final : running {
    explicit waiting(double length) : length(length) {}
    void at(node&, double) override {}
    // A wait of 0.3 asked at 0.1 gives 0.2, for which the clock entry can sleep.
    double idle(double seconds) const override { return length - seconds; }
    double length;
};

struct blinking final : running {
    blinking(double length, int times) : length(length), times(times) {}
    void start(node& target) override { before = target.visible(); }
    void at(node& target, double seconds) override {
        const double phase = seconds / length * times;
        // Each blink is hidden first and shown after. Two in one second: at 0.3 the phase is 0.6,
        // so shown; at 0.6 it is 1.2, so hidden. The test for the end comes first, which also
        // covers a length of 0, where the phase is no number.
        target.set_visible(seconds >= length ? before : phase - std::floor(phase) >= 0.5);
    }
    void stopped(node& target) override { target.set_visible(before); }

    double length;
    int times;
    bool before = true;
};

// --- what is made of others

// Whether a part's own call has ended the whole: the node is gone, has left the scene, or was told to stop.
class parts_of_one : public running {
protected:
    bool go_on(const handle<node>& target) const { return !ended && target && target->running(); }
    void stopped(node&) override { ended = true; }
    bool ended = false;
};

// One step after the other, and as many rounds of them as are asked for.
struct in_turn final : parts_of_one {
    // left counts steps, not rounds: 3 rounds of 2 steps make 6. With no steps it is 0, so at()
    // does not reach the remainder by steps->size(). It reads steps, which must stay declared
    // before it.
    in_turn(std::shared_ptr<const std::vector<action>> all, double rounds)
        : steps(std::move(all)), left(rounds * double(steps->size())) {}

    void at(node& target, double seconds) override {
        const handle<node> still = target;
        // A late frame may finish several steps. With steps of 0.1 and 0.2, a first call at 0.25
        // gives the first its 0.1 and the second 0.15.
        while (left > 0) {
            const action& step = (*steps)[current];
            if (!now) {
                now = step.begin();
                now->start(target);
            }
            const double length = step.duration();
            const bool done = reached(seconds - begun, length);
            now->at(target, done ? length : seconds - begun);
            if (!done) return;
            // Grows by the step's length, not by the frame's time, so that lateness does not add
            // up over the rounds.
            begun += length;
            now = nullptr;
            current = (current + 1) % steps->size();
            --left;
            // The step may have ended the whole, and then target may no longer exist.
            if (!go_on(still)) return;
            if (length <= 0 && left == never) return;  // once a frame is for ever enough
        }
    }
    double idle(double seconds) const override { return now ? now->idle(seconds - begun) : 0; }
    void stopped(node& target) override {
        parts_of_one::stopped(target);
        if (now) now->stopped(target);
    }

    std::shared_ptr<const std::vector<action>> steps;
    double left;
    std::size_t current = 0;
    std::unique_ptr<running> now;
    double begun = 0;
};

// Runs its parts from the same moment, and each drops out at its own length. All are started
// before any is moved, so each reads the node as it was at the beginning.
struct side_by_side final : parts_of_one {
    explicit side_by_side(const std::vector<action>& parts) {
        for (auto& part : parts) all.push_back({part.duration(), part.begin()});
    }

    void start(node& target) override {
        for (auto& part : all) part.what->start(target);
    }
    void at(node& target, double seconds) override {
        const handle<node> still = target;
        for (auto& part : all) {
            if (part.done) continue;
            // Set before the part is told, so that if its own call stops the whole, stopped()
            // passes it over.
            part.done = reached(seconds, part.length);
            part.what->at(target, std::min(seconds, part.length));
            if (!go_on(still)) return;
        }
    }
    double idle(double seconds) const override {
        // Finished parts are left out: beside a wait of 1, a wait of 0.3 would give -0.1 at 0.4
        // and keep the clock awake, where 0.6 is right.
        double least = never;
        for (auto& part : all)
            if (!part.done) least = std::min(least, part.what->idle(seconds));
        return least;
    }
    void stopped(node& target) override {
        parts_of_one::stopped(target);
        for (auto& part : all)
            if (!part.done) part.what->stopped(target);
    }

    struct part {
        double length;
        std::unique_ptr<running> what;
        bool done = false;
    };
    std::vector<part> all;
};

struct at_another_pace final : running {
    at_another_pace(double length, std::unique_ptr<running> what, std::function<float(float)> pace)
        : length(length), what(std::move(what)), pace(std::move(pace)) {}
    void start(node& target) override { what->start(target); }
    void at(node& target, double seconds) override {
        const bool done = reached(seconds, length);
        // Half way through 0.2 seconds, a pace that gives 0.25 for 0.5 tells the inner run 0.05.
        // At the end it is told its full length, whatever the pace gives for 1. A pace may also
        // fall back: a change follows it, but in_turn does not return to steps it has finished.
        // idle() stays 0, as the inner one counts in seconds before the pace.
        what->at(target, done ? length : pace(static_cast<float>(seconds / length)) * length);
    }
    void stopped(node& target) override { what->stopped(target); }

    double length;
    std::unique_ptr<running> what;
    std::function<float(float)> pace;
};

action in_rounds(std::vector<action> steps, double rounds, double length) {
    // The steps are shared by all runs and copies of the action; being const, they can be.
    auto shared = std::make_shared<const std::vector<action>>(std::move(steps));
    return {length, [=] { return std::make_unique<in_turn>(shared, rounds); }};
}

}  // namespace

action action::eased(std::function<float(float)> pace) const {
    return {seconds, [inner = *this, pace = std::move(pace)] {
                return std::make_unique<at_another_pace>(inner.seconds, inner.begin(), pace);
            }};
}

action wait(double seconds) {
    return {seconds, [=] { return std::make_unique<waiting>(seconds); }};
}
action call_with(std::function<void(node&)> what) {
    return {0, [what = std::move(what)] { return std::make_unique<calling>(what); }};
}
action call(std::function<void()> what) {
    return call_with([what = std::move(what)](node&) { what(); });
}
action remove_self() {
    return call_with([](node& target) { target.remove(); });
}
action show() {
    return call_with([](node& target) { target.set_visible(true); });
}
action hide() {
    return call_with([](node& target) { target.set_visible(false); });
}

action move_to(double seconds, vec2 place) {
    return changing<vec2>(
        seconds, [](node& target) { return target.position(); },
        [=](node& target, vec2 from, float share) { target.set_position(between(from, place, share)); });
}

// Adds to wherever the node is, so that two of them can run together.
action move_by(double seconds, vec2 way) {
    struct moving final : running {
        moving(double length, vec2 way) : length(length), way(way) {}
        void at(node& target, double seconds) override {
            // The whole way due by now, of which gone was already added. For a way of 100 in one
            // second, 0.25 adds 25 and 0.6 adds 35, so the steps sum up to the way whatever the
            // frames were.
            const vec2 due = length > 0 ? way * static_cast<float>(seconds / length) : way;
            target.set_position(target.position() + due - gone);
            gone = due;
        }
        double length;
        vec2 way, gone;
    };
    return {seconds, [=] { return std::make_unique<moving>(seconds, way); }};
}

action scale_to(double seconds, vec2 factors) {
    return changing<vec2>(
        seconds, [](node& target) { return target.scale(); },
        [=](node& target, vec2 from, float share) { target.set_scale(between(from, factors, share)); });
}

action rotate_by(double seconds, float degrees) {
    // Sets the angle from where it started, so two of these at once overwrite each other, unlike
    // move_by.
    return changing<float>(
        seconds, [](node& target) { return target.rotation(); },
        [=](node& target, float from, float share) { target.set_rotation(from + degrees * share); });
}

action fade_to(double seconds, int opacity) {
    return changing<float>(
        seconds, [](node& target) { return static_cast<float>(target.opacity()); },
        [=](node& target, float from, float share) {
            // Counted from the start value each time, so rounding does not add up: from 255 to 0,
            // half way gives 128.
            target.set_opacity(
                static_cast<int>(std::lround(between(from, static_cast<float>(opacity), share))));
        });
}

action blink(double seconds, int times) {
    return {seconds, [=] { return std::make_unique<blinking>(seconds, times); }};
}

action bezier_to(double seconds, vec2 first_control, vec2 second_control, vec2 end) {
    return changing<vec2>(
        seconds, [](node& target) { return target.position(); },
        [=](node& target, vec2 from, float share) {
            // The four weights sum to 1: at half way they are 1/8, 3/8, 3/8 and 1/8. A share of 0
            // gives the start and 1 the end.
            const float rest = 1 - share;
            target.set_position(from * (rest * rest * rest) + first_control * (3 * rest * rest * share) +
                                second_control * (3 * rest * share * share) + end * (share * share * share));
        });
}

action progress(double seconds, float from, float to, std::function<void(node&, float)> set) {
    return changing<float>(
        seconds, [=](node&) { return from; },
        [=](node& target, float start, float share) { set(target, between(start, to, share)); });
}

action sequence(std::vector<action> steps) {
    double length = 0;
    // One endless step makes the whole endless.
    for (auto& step : steps) length += step.duration();
    return in_rounds(std::move(steps), 1, length);
}

action together(std::vector<action> parts) {
    double length = 0;
    for (auto& part : parts) length = std::max(length, part.duration());
    return {length, [parts = std::move(parts)] { return std::make_unique<side_by_side>(parts); }};
}

action repeat(action what, int times) {
    // The test keeps out 0 times infinity, which is no number, when an endless action is repeated
    // no times.
    const double length = times > 0 ? what.duration() * times : 0;
    return in_rounds({std::move(what)}, times, length);
}

action for_ever(action what) { return in_rounds({std::move(what)}, never, never); }

}  // namespace lumora
