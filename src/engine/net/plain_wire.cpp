/*
 * Makes the wire without TLS, with the web socket directly over TCP.
 */
#include "engine/net/wire_over.h"

namespace lumora {

std::shared_ptr<socket_wire> make_plain_wire(socket_place to, std::size_t longest_frame) {
    return std::make_shared<wire_over<boost::asio::ip::tcp::socket>>(std::move(to), longest_frame);
}

}  // namespace lumora
