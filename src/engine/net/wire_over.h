// What both kinds of wire do, over the stream that carries them.
#pragma once

#include <boost/beast/core.hpp>
#include <boost/beast/websocket.hpp>

#include "engine/net/dial.h"
#include "engine/net/noting_stream.h"
#include "engine/net/wires.h"
#include "engine/system/io.h"

namespace lumora {

// Reads, writes, the handshake and the goodbye hold a shared pointer to the wire until they come
// back, so it outlives its last owner while one is pending. It must already be owned by a
// shared_ptr, or shared_from_this() throws.
template <class Stream>
class wire_over : public socket_wire, public std::enable_shared_from_this<wire_over<Stream>> {
public:
    template <class... Arguments>
    wire_over(socket_place to, std::size_t longest_frame, Arguments&... arguments)
        : server(std::move(to)), stream(io().context(), arguments...) {
        stream.read_message_max(longest_frame);
    }

    void open(result then) override {
        dialling = dial(server.host, server.port, [this, then = std::move(then)](auto error, auto socket) {
            if (error) return then(error);
            // Small frames then go out without being held back. What error reports here is not
            // looked at; the overload keeps a refusal from throwing.
            socket.set_option(boost::asio::ip::tcp::no_delay(true), error);
            boost::beast::get_lowest_layer(stream) = std::move(socket);
            secure(then);
        });
    }

    void read(std::function<void(boost::system::error_code, socket_frame)> then) override {
        stream.async_read(incoming, [=, self = this->shared_from_this()](auto error, std::size_t) {
            socket_frame frame{boost::beast::buffers_to_string(self->incoming.data()),
                               !error && self->stream.next_layer().kinds.next_is_text()};
            // A read appends to this buffer, so it is emptied once the frame is copied out, and
            // before `then`, which may start the next read.
            self->incoming.clear();
            then(error, std::move(frame));
        });
    }

    void write(const socket_frame& frame, result then) override {
        stream.text(frame.is_text);
        // The buffer only points at the frame's bytes: the caller keeps the frame until `then` is
        // called, and starts no second write before that.
        stream.async_write(boost::asio::buffer(frame.bytes),
                           [=, self = this->shared_from_this()](auto error, std::size_t) { then(error); });
    }

    void say_goodbye(result then) override {
        stream.async_close(boost::beast::websocket::close_code::normal, alive(std::move(then)));
    }

    void cut() override {
        dialling.reset();
        boost::system::error_code ignored;
        // Pending calls come back with an error and so let go of the wire.
        boost::beast::get_lowest_layer(stream).close(ignored);
    }

protected:
    // Before a word is said to the server.
    virtual void secure(result then) { upgrade(std::move(then)); }

    void upgrade(result then) {
        const bool is_ipv6 = server.host.find(':') != server.host.npos;
        // Brackets keep the colons of an IPv6 address apart from the one before the port.
        const std::string host = is_ipv6 ? "[" + server.host + "]" : server.host;
        stream.async_handshake(host + ":" + std::to_string(server.port), server.target,
                               alive(std::move(then)));
    }

    result alive(result then) {
        return [then = std::move(then), self = this->shared_from_this()](auto error) { then(error); };
    }

    socket_place server;
    boost::beast::websocket::stream<noting_stream<Stream>, false>
        stream;  // servers are offered no compression

private:
    boost::beast::flat_buffer incoming;
    std::shared_ptr<void> dialling;
};

}  // namespace lumora
