// The two kinds of wire under a web_socket. Each has a file of its own, since the compiler takes long over
// either.
#pragma once

#include "engine/net/socket_wire.h"

namespace lumora {

struct socket_place {
    std::string host;
    std::uint16_t port = 0;
    std::string target;  // path and query
};

std::shared_ptr<socket_wire> make_plain_wire(socket_place to, std::size_t longest_frame);
std::shared_ptr<socket_wire> make_tls_wire(socket_place to, std::size_t longest_frame);

}  // namespace lumora
