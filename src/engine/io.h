// The one place where the client waits: sockets, downloads, the window's events and the next due timer,
// together. Owned by the engine. Everything that reads or writes a socket runs on its context, in the frame
// loop.
#pragma once

namespace boost::asio {
class io_context;
}

namespace lumora {

class io_loop {
public:
    io_loop();
    ~io_loop();

    boost::asio::io_context& context();

    // Serves what is ready and returns at once; how many calls that were.
    std::size_t poll();

    // Sleeps until something is ready or so many seconds are over, then serves it.
    void wait(double seconds);

    // Goes on until no socket of this process has anything left to say. For tests on a clock stepped by hand.
    void drain();

private:
    struct state;
    std::unique_ptr<state> self;
};

io_loop& io();

}  // namespace lumora
