/*
 * Listens on loopback at a port the system picks, takes a single connection, waits until the guest
 * has sent something and then writes its fixed text, once or over and over until a write fails.
 * Each pending handler holds a share of the state, which may therefore outlive the blunt_server;
 * closing its sockets in the destructor is what ends the work.
 */
#include "stand_in/blunt_server.h"

#include <boost/asio/ip/tcp.hpp>
#include <boost/asio/write.hpp>

#include "engine/system/io.h"

namespace lumora {

using boost::asio::ip::tcp;

struct blunt_state : std::enable_shared_from_this<blunt_state> {
    explicit blunt_state(std::string says, bool without_end)
        : says(std::move(says)),
          without_end(without_end),
          door(io().context(), {boost::asio::ip::address_v4::loopback(), 0}),
          line(io().context()) {}

    void wait() {
        door.async_accept(line, [self = shared_from_this()](auto error) {
            if (error) return;
            // Waits only until there is something to read and leaves it unread, since the answer
            // does not depend on it.
            self->line.async_wait(tcp::socket::wait_read, [self](auto error) {
                if (!error) self->talk();
            });
        });
    }

    void talk() {
        // The buffer only points into `says`, so the captured share must keep the state alive
        // until the write is done.
        boost::asio::async_write(line, boost::asio::buffer(says),
                                 [self = shared_from_this()](auto error, std::size_t) {
                                     if (!error && self->without_end) self->talk();
                                 });
    }

    std::string says;
    bool without_end;
    tcp::acceptor door;
    tcp::socket line;
};

blunt_server::blunt_server(std::string says, bool without_end)
    : self(std::make_shared<blunt_state>(std::move(says), without_end)) {
    self->wait();
}

blunt_server::~blunt_server() {
    boost::system::error_code ignored;
    self->door.close(ignored);
    self->line.close(ignored);
}

std::string blunt_server::address() const {
    return "127.0.0.1:" + std::to_string(self->door.local_endpoint().port());
}

}  // namespace lumora
