/*
 * Puts a socket on a TLS line; the context is fetched before `of` is moved from.
 */
#include "stand_in/line_over.h"

namespace lumora {

std::shared_ptr<server_line> tls_line(std::shared_ptr<server_state> of, tcp::socket socket) {
    asio::ssl::context& tls = *of->tls;
    return std::make_shared<line_over<tls_stream>>(std::move(of), std::move(socket), tls);
}

}  // namespace lumora
