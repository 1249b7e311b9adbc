/*
 * Makes the line for a connection without TLS, over the bare TCP socket.
 */
#include "stand_in/line_over.h"

namespace lumora {

std::shared_ptr<server_line> plain_line(std::shared_ptr<server_state> of, tcp::socket socket) {
    return std::make_shared<line_over<tcp::socket>>(std::move(of), std::move(socket));
}

}  // namespace lumora
