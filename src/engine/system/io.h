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
    io_loop(const io_loop&) = delete;

    boost::asio::io_context& context();

    // Serves what is ready and returns at once; how many calls that were.
    std::size_t poll();

    // Sleeps until something is ready or so many seconds are over, then serves it.
    void wait(double seconds);

    // Goes on until no socket of this process has anything left to say. For tests on a clock stepped by hand.
    void drain();

    // Calls each time the descriptor becomes readable or writable, as asked, for as long as the result is
    // held. The descriptor stays the caller's and is open all the while.
    enum class ready { to_read, to_write };
    [[nodiscard]] std::shared_ptr<void> watch(int descriptor, std::function<void()> call,
                                              ready what = ready::to_read);

    // Runs work that can't help waiting (a name is looked up, say) on a thread of its own, and what it
    // returns in the frame loop, if that is still there.
    void beside(std::function<std::function<void()>()> work);

    // The same for a result that is handed to a call.
    template <class Work, class Then>
    void beside(Work work, Then then) {
        beside([work = std::move(work), then = std::move(then)] {
            return [then, result = work()] { then(result); };
        });
    }

    // While the result is held, something is about to happen that no socket tells of; drain() waits for it.
    [[nodiscard]] std::shared_ptr<void> busy();

private:
    struct state;
    std::unique_ptr<state> self;
};

io_loop& io();

}  // namespace lumora
