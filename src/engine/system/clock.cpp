/*
 * Keeps timed calls and runs them once step() has moved the time to where they are due. An entry
 * sits in two places, in entries by its handle and in order by its due time, and whatever adds,
 * moves or removes one has to change both. Between steps now() may follow an outside time; step()
 * stops that before it runs anything. The sources of real time and chance at the end are separate:
 * the clock itself doesn't read them.
 */
#include "engine/system/clock.h"

#include <ctime>
#include <random>

#include "engine/system/census.h"
#include "engine/system/guard.h"

namespace lumora {

namespace {

// Sums of sixtieths must reach the second that they make up.
constexpr double hair = 1e-9;

constexpr double standstill = 1.5;  // an entry that is later than this was not just kept by a slow frame

frame_clock* current = nullptr;

double seconds_of(clockid_t clock) {
    timespec told;
    clock_gettime(clock, &told);
    return double(told.tv_sec) + double(told.tv_nsec) * 1e-9;
}

}  // namespace

struct frame_clock::state {
    struct entry {
        double due;
        double interval;     // 0: once
        double last_called;  // or when it was made
        std::function<void(double)> call;
        counted<&census::timers> one_more{};
    };

    double stepped_to = 0;
    std::function<double()> followed;
    bool late_step = false;
    handle last = 0;
    std::unordered_map<handle, std::shared_ptr<entry>> entries;
    std::set<std::pair<double, handle>> order;  // by due time, then of making

    double time() const { return followed ? followed() : stepped_to; }

    handle add(double seconds, double interval, std::function<void(double)> call) {
        const double now = time();
        double due = now + std::max(seconds, 0.0);
        entries.emplace(++last, std::make_shared<entry>(entry{due, interval, now, std::move(call)}));
        order.emplace(due, last);
        return last;
    }

    void call(handle name) {
        auto found = entries.find(name);
        if (found == entries.end()) return;  // cancelled by one before it
        // Keeps the entry alive through its own call, as the map lets go of it below or when the
        // call cancels it.
        std::shared_ptr<entry> one = found->second;
        // Before due changes, since the old due time is part of the key.
        order.erase({one->due, name});
        if (one->interval > 0) {
            // Keeps its beat however late a frame comes, and leaves out what was missed.
            double missed = std::floor((stepped_to + hair - one->due) / one->interval);
            // Due at 1.0 every 0.5 and stepped to 2.2: 2 beats are missed, so the next is 1.0 + 3
            // * 0.5 = 2.5.
            one->due += (missed + 1) * one->interval;
            order.emplace(one->due, name);
        } else {
            entries.erase(found);
        }
        // Covers missed beats too: called at 0.5 and then at 2.2, it is told 1.7.
        double passed = stepped_to - std::exchange(one->last_called, stepped_to);
        guarded("timer", [&] { one->call(passed); });
    }
};

frame_clock::frame_clock() : self(std::make_unique<state>()) { current = this; }
frame_clock::~frame_clock() { current = nullptr; }

double frame_clock::now() const { return self->time(); }

void frame_clock::follow(std::function<double()> time) {
    // Read from the old source before it is replaced, so that now() doesn't jump back when the
    // following ends.
    self->stepped_to = now();
    self->followed = std::move(time);
}

bool frame_clock::catches_up() const {
    // Within a step the answer from its start holds, because the calls take the late entries out
    // of order.
    return self->late_step || (!self->order.empty() && now() - self->order.begin()->first > standstill);
}

frame_clock::handle frame_clock::after(double seconds, std::function<void()> call) {
    return self->add(seconds, 0, [call = std::move(call)](double) { call(); });
}

frame_clock::handle frame_clock::every(double interval, std::function<void(double)> call) {
    // An interval of 0 would make it an entry that is called once.
    interval = std::max(interval, 1e-3);
    return self->add(interval, interval, std::move(call));
}

void frame_clock::cancel(handle entry) {
    auto found = self->entries.find(entry);
    if (found == self->entries.end()) return;
    self->order.erase({found->second->due, entry});
    self->entries.erase(found);
}

void frame_clock::step(double seconds) {
    follow(nullptr);
    self->stepped_to += seconds;
    // After the time has moved but before anything runs, while the earliest entry still shows how
    // late it is.
    self->late_step = catches_up();
    // What is made meanwhile waits for the next frame.
    std::vector<handle> due;
    for (auto& [when, name] : self->order) {
        if (when > self->stepped_to + hair) break;
        due.push_back(name);
    }
    // Goes through a copy, because the calls change order.
    for (handle name : due) self->call(name);
    self->late_step = false;
}

double frame_clock::until_next() const {
    if (self->order.empty()) return std::numeric_limits<double>::infinity();
    return std::max(0.0, self->order.begin()->first - now());
}

frame_clock& the_clock() { return *current; }

outer_world& the_world() {
    static outer_world world{
        // Not CLOCK_MONOTONIC, which stands still while the machine sleeps.
        [] { return seconds_of(CLOCK_BOOTTIME); }, [] { return seconds_of(CLOCK_REALTIME); },
        [](std::int64_t second) {
            std::time_t when = second;
            std::tm local{};
            localtime_r(&when, &local);
            return local;
        },
        [] {
            static std::mt19937 source{std::random_device{}()};
            return std::uint32_t(source());
        }};
    return world;
}

int random_between(int least, int greatest) {
    if (greatest <= least) return least;
    // Widened first, as the difference may not fit an int.
    auto span = std::uint64_t(std::int64_t(greatest) - least + 1);
    // Scales 32 random bits to the span and keeps the upper half of the product. From 1 to 6 the
    // span is 6: 0x80000000 * 6 >> 32 is 3, which gives 4.
    return int(least + std::int64_t(the_world().random() * span >> 32));
}

}  // namespace lumora
