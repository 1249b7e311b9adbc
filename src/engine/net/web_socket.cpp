/*
 * Leads a web socket through its phases, from connecting to ended and never back. Frames queue up
 * and go out one at a time, with the goodbye behind the last, while each read starts the next.
 * Results from the wire pass through next(), which ignores them after the end and turns errors
 * into one. The web_socket itself only hands its calls to the talk.
 */
#include "engine/net/web_socket.h"

#include <boost/asio/io_context.hpp>
#include <boost/asio/post.hpp>
#include <deque>

#include "engine/net/socket_wire.h"
#include "engine/system/clock.h"
#include "engine/system/guard.h"
#include "engine/system/io.h"
#include "engine/system/log.h"

namespace lumora {
namespace {

constexpr double patience = 10;  // seconds until a connection must be open
constexpr double farewell = 1;   // seconds from close() to the close notice

}  // namespace

// What a web_socket does from its opening to its close notice. It outlives the socket until its last call is
// over.
class socket_talk : public std::enable_shared_from_this<socket_talk> {
public:
    socket_talk(const std::string& url, socket_notices notices)
        : wire(socket_wire::to(url, web_socket::longest_frame)), notices(std::move(notices)) {}

    // Not part of the constructor, because shared_from_this() needs a shared_ptr that already owns
    // the talk.
    void start() {
        // Posted, so that the notice doesn't come while the web_socket is still being constructed.
        if (!wire) return soon([this] { fail("no address of a web socket"); });
        limit = the_clock().after(patience, [this] { fail("no answer"); });
        wire->open(next([this] { opened(); }));
    }

    void send(socket_frame frame) {
        if (phase >= closing) return;
        if (frame.bytes.size() > web_socket::longest_frame) return log_warning("a frame too long to send");
        // Before the connection is open, frames wait here until opened() calls write().
        outgoing.push_back(std::move(frame));
        write();
    }

    void close() {
        if (phase >= closing) return;
        bool was_open = std::exchange(phase, closing) == open;
        the_clock().cancel(limit);
        // What is still queued and the goodbye share this second; then end() cuts the wire.
        limit = the_clock().after(farewell, [this] { end(); });
        if (was_open)
            write();
        else
            soon([this] { end(); });
    }

    // Ends it without a notice.
    void abandon() {
        // Set before the cut, so that next() ignores the errors which that brings.
        phase = ended;
        the_clock().cancel(limit);
        if (wire) wire->cut();
    }

private:
    void soon(std::function<void()> call) {
        boost::asio::post(io().context(), [self = shared_from_this(), call] { call(); });
    }

    // What follows on the wire; an error ends the talk instead.
    socket_wire::result next(std::function<void()> step) {
        return [self = shared_from_this(), step = std::move(step)](auto error) {
            if (self->phase == ended) return;
            if (!error) return step();
            if (socket_wire::was_goodbye(error))
                self->end();
            else
                self->fail(error.message());
        };
    }

    void opened() {
        // close() may have been called meanwhile, and then the talk must not open again.
        if (phase != connecting) return;
        phase = open;
        the_clock().cancel(limit);
        read();
        tell(notices.opened);
        write();
    }

    void read() {
        wire->read([self = shared_from_this()](auto error, socket_frame frame) {
            // The step is called at once, within this expression, so it may refer to the local
            // frame.
            self->next([&] { self->received(std::move(frame)); })(error);
        });
    }

    void received(socket_frame frame) {
        if (phase == open) tell(frame.is_text ? notices.text : notices.binary, std::move(frame.bytes));
        // Goes on while closing, so that the other side's goodbye is heard, but the notice may
        // have ended the talk.
        if (phase != ended) read();
    }

    void write() {
        if (writing || phase == connecting || phase == ended) return;
        if (outgoing.empty() && phase == open) return;
        writing = true;
        // `writing` stays true from here on, so nothing can follow the goodbye.
        if (outgoing.empty()) return wire->say_goodbye(next([this] { end(); }));
        // The wire needs the frame in place until it is written; a deque doesn't move it when
        // send() adds others behind.
        wire->write(outgoing.front(), next([this] {
                        writing = false;
                        outgoing.pop_front();
                        write();
                    }));
    }

    void fail(const std::string& reason) {
        if (phase == ended) return;
        // A notice may destroy the web_socket and with it the last other owner of the talk.
        auto alive = shared_from_this();
        // An error after close() is no failure to tell; only the close notice follows.
        if (std::exchange(phase, closing) != closing) tell(notices.failed, reason);
        end();
    }

    void end() {
        if (phase == ended) return;
        auto alive = shared_from_this();
        // Ended before the notice, which is thereby the last and may destroy the web_socket.
        abandon();
        tell(notices.closed);
    }

    // type_identity leaves the types to the notice alone, so the values convert to them instead of
    // taking part in the deduction.
    template <class... Values>
    void tell(const std::function<void(Values...)>& notice, std::type_identity_t<Values>... values) {
        if (notice) guarded("web socket", [&] { notice(std::move(values)...); });
    }

    std::shared_ptr<socket_wire> wire;
    socket_notices notices;
    // The order matters: send() and close() compare with >=.
    enum { connecting, open, closing, ended } phase = connecting;
    std::deque<socket_frame> outgoing;
    bool writing = false;  // a frame or the goodbye
    frame_clock::handle limit = 0;
};

web_socket::web_socket(const std::string& url, socket_notices notices)
    : talk(std::make_shared<socket_talk>(url, std::move(notices))) {
    talk->start();
}

web_socket::~web_socket() { talk->abandon(); }

void web_socket::send_text(std::string text) { talk->send({std::move(text), true}); }
void web_socket::send_binary(std::string bytes) { talk->send({std::move(bytes), false}); }
void web_socket::close() { talk->close(); }

}  // namespace lumora
