// Connects to a server by its name or number. A name may stand for addresses that lead nowhere: each further
// one is tried a moment after the one before, and the first that answers is taken.
#pragma once

#include <boost/asio/ip/tcp.hpp>

namespace lumora {

using dialled = std::function<void(boost::system::error_code, boost::asio::ip::tcp::socket)>;

// Calls once, from the frame loop, while the result is held.
[[nodiscard]] std::shared_ptr<void> dial(const std::string& host, std::uint16_t port, dialled then);

// Whether it needs no look-up.
bool is_number(const std::string& host);

}  // namespace lumora
