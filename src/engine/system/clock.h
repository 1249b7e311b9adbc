// The one clock behind scheduler, actions, clips and time-outs. The frame loop steps it, or a test by hand.
// Owned by the engine; everybody reaches it by the_clock().
#pragma once

namespace lumora {

class frame_clock {
public:
    // Names an entry; 0 is none and is never given, and no number is given twice.
    using handle = std::uint64_t;

    frame_clock();
    ~frame_clock();

    // Seconds since the engine started. Within a step they stand still.
    double now() const;

    // Until the next step, now() is what this tells, and no entry runs. So the real loop lets the time go on
    // between its frames, for what the handlers of sockets and input start.
    void follow(std::function<double()> time);

    // Whether the client has stood still for seconds, and what happens now has piled up meanwhile; up to the
    // end of the step that makes it good.
    bool catches_up() const;

    // Calls once after so many seconds; 0 means in the next frame. The entry is gone before the call.
    handle after(double seconds, std::function<void()> call);

    // Calls again and again, first after one interval, with the seconds since its last call. An interval
    // shorter than a frame means every frame.
    handle every(double interval, std::function<void(double seconds)> call);

    // Ends an entry, also from inside its own call; unknown handles are ignored.
    void cancel(handle entry);

    // Lets time pass and runs what is due, in order of due time, then of making.
    void step(double seconds);

    // Seconds until the next entry is due, for a loop that wants to sleep; infinity when there is none.
    double until_next() const;

private:
    struct state;
    std::unique_ptr<state> self;
};

frame_clock& the_clock();

// The world's time and chance, each replaceable by a test.
struct outer_world {
    std::function<double()> monotonic;           // seconds, never backwards
    std::function<double()> wall;                // seconds since 1970
    std::function<std::tm(std::int64_t)> local;  // local time of such a second
    std::function<std::uint32_t()> random;
};
outer_world& the_world();

// Evenly from least to greatest, both included.
int random_between(int least, int greatest);

}  // namespace lumora
