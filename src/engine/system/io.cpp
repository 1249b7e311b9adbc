/*
 * Runs one asio context on the thread that calls poll(), wait() or drain(), so handlers are served
 * there and nowhere else. Work that would block goes to a thread of its own by beside(), which
 * posts the outcome back through a mailbox that outlives the loop. A shared count of such work
 * lets drain() tell a quiet loop from one that still expects something.
 */
#include "engine/system/io.h"

#include <unistd.h>

#include <boost/asio/executor_work_guard.hpp>
#include <boost/asio/io_context.hpp>
#include <boost/asio/posix/stream_descriptor.hpp>
#include <boost/asio/post.hpp>
#include <mutex>
#include <thread>

#include "engine/system/guard.h"
#include "engine/system/traffic.h"

namespace lumora {
namespace {

namespace asio = boost::asio;

io_loop* current = nullptr;

struct watching {
    // The stream descriptor closes what it owns, so it gets a duplicate and the caller's stays
    // open.
    watching(asio::io_context& context, int descriptor, std::function<void()> call,
             asio::posix::descriptor_base::wait_type what)
        : descriptor(context, ::dup(descriptor)), call(std::move(call)), what(what) {}

    // A wait serves once, so it is armed again after each call. The handler holds only a weak
    // pointer: when the caller lets go of the result, the watching ends, even from within the
    // call.
    static void next(const std::shared_ptr<watching>& watch) {
        watch->descriptor.async_wait(watch->what, [held = std::weak_ptr(watch)](auto error) {
            auto watch = held.lock();
            if (error || !watch) return;
            guarded("descriptor", watch->call);
            next(watch);
        });
    }

    asio::posix::stream_descriptor descriptor;
    std::function<void()> call;
    asio::posix::descriptor_base::wait_type what;
};

}  // namespace

// What threads beside the loop may still reach when it has ended.
struct mailbox {
    std::mutex lock;
    asio::io_context* to;
};

struct io_loop::state {
    asio::io_context context{1};
    // Without it the context would stop as soon as it ran out of handlers, and later polls would
    // serve nothing.
    asio::executor_work_guard<asio::io_context::executor_type> stays = asio::make_work_guard(context);
    std::shared_ptr<mailbox> letters = std::make_shared<mailbox>();
    // Nobody reads the number; its use count is what matters, of which this pointer itself is one.
    std::shared_ptr<int> work = std::make_shared<int>();

    bool busy() const { return work.use_count() > 1; }
};

io_loop::io_loop() : self(std::make_unique<state>()) {
    self->letters->to = &self->context;
    current = this;
}

// Waits for a thread that is just posting. Those that come later find no context and drop their
// result.
io_loop::~io_loop() {
    std::lock_guard held(self->letters->lock);
    self->letters->to = nullptr;
    if (current == this) current = nullptr;
}

io_loop& io() { return *current; }

asio::io_context& io_loop::context() { return self->context; }

std::size_t io_loop::poll() {
    constexpr std::size_t most = 1000;  // or a server that never stops talking would keep the frame
    std::size_t served = 0;
    while (served < most && self->context.poll_one()) ++served;
    return served;
}

void io_loop::wait(double seconds) {
    constexpr double hour = 3600;
    auto most = std::chrono::duration<double>(std::clamp(seconds, 0.0, hour));
    // Rounded up, so that a tiny wait is not turned into none: 0.0000001 seconds become one
    // microsecond.
    if (self->context.run_one_for(std::chrono::ceil<std::chrono::microseconds>(most))) poll();
}

void io_loop::drain() {
    // Whoever has sent something since the last time has left a call behind.
    if (!poll() && !self->busy()) return;
    constexpr int patience = 300;  // milliseconds without a change; the kernel sends again after 200
    std::uint64_t before = 0;
    // If the same 500 bytes stay under way, each quiet round of about a millisecond adds one to
    // idle, and after 300 it gives up.
    for (int idle = 0; idle < patience;) {
        if (poll()) idle = 0;
        std::uint64_t now = bytes_under_way();
        if (self->busy() || now)
            wait(0.001);
        else if (!poll())
            return;
        idle = self->busy() || now != std::exchange(before, now) ? 0 : idle + 1;
    }
}

std::shared_ptr<void> io_loop::watch(int descriptor, std::function<void()> call, ready what) {
    using base = asio::posix::descriptor_base;
    auto watch = std::make_shared<watching>(self->context, descriptor, std::move(call),
                                            what == ready::to_read ? base::wait_read : base::wait_write);
    watching::next(watch);
    return watch;
}

// Shares the count of the number inside, so each holder raises it until it lets go.
std::shared_ptr<void> io_loop::busy() { return std::shared_ptr<void>(self->work, self->work.get()); }

void io_loop::beside(std::function<std::function<void()>()> work) {
    std::thread([work = std::move(work), letters = self->letters, busy = busy()]() mutable {
        std::function<void()> then;
        try {
            then = work();
        } catch (...) {
            // The exception travels as if it were the result and is thrown again in the frame
            // loop, where guarded() reports it.
            then = [error = std::current_exception()] { std::rethrow_exception(error); };
        }
        // Held until the post is done, or the loop could end between the check and the post.
        std::lock_guard held(letters->lock);
        if (!letters->to) return;
        // The work goes back too, since what it holds on to may only end in the frame loop.
        asio::post(*letters->to, [then = std::move(then), work = std::move(work), busy = std::move(busy)] {
            guarded("work beside the loop", then);
        });
    }).detach();
}

}  // namespace lumora
