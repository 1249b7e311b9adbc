// A stream below Beast's web socket, on which texts come as bytes (frame_kinds.h).
#pragma once

#include <boost/beast/core.hpp>
#include <boost/beast/websocket/teardown.hpp>

#include "engine/net/frame_kinds.h"

namespace lumora {

// Hands all bytes that are read to `kinds` before the reader hears of them, and lets writes
// through unchanged. Beast's web socket takes it for a plain stream, since it offers the executor,
// the two asynchronous calls and a teardown, each resting on the stream below.
template <class Stream>
class noting_stream {
public:
    template <class... Arguments>
    explicit noting_stream(Arguments&&... arguments) : stream(std::forward<Arguments>(arguments)...) {}

    using executor_type = typename Stream::executor_type;
    executor_type get_executor() { return stream.get_executor(); }
    Stream& next_layer() { return stream; }

    // The wire stays until each call is over, and so do this and the buffers.
    template <class Buffers, class Handler>
    void async_read_some(const Buffers& into, Handler&& handler) {
        stream.async_read_some(into, [this, into, handler = std::forward<Handler>(handler)](
                                         boost::system::error_code error, std::size_t size) mutable {
            // Comes before the handler, which goes on to parse these bytes. A read of 10 bytes
            // into two buffers of 8 passes parts of 8 and 2.
            for (const auto part : boost::beast::buffers_range(boost::beast::buffers_prefix(size, into)))
                kinds.pass({static_cast<char*>(part.data()), part.size()});
            std::move(handler)(error, size);
        });
    }

    template <class Buffers, class Handler>
    void async_write_some(const Buffers& from, Handler&& handler) {
        stream.async_write_some(from, std::forward<Handler>(handler));
    }

    frame_kinds kinds;

private:
    Stream stream;
};

template <class Stream, class Handler>
void async_teardown(boost::beast::role_type role, noting_stream<Stream>& over, Handler&& handler) {
    using boost::beast::websocket::async_teardown;
    // The using declaration above is needed for plain TCP sockets, whose overload
    // argument-dependent lookup wouldn't find.
    async_teardown(role, over.next_layer(), std::forward<Handler>(handler));
}

}  // namespace lumora
