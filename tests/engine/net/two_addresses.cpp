#include "engine/net/two_addresses.h"

#include <arpa/inet.h>
#include <sys/socket.h>
#include <unistd.h>

namespace lumora {

// The kernel answers no more connects while a listener's queue is full.
two_addresses::two_addresses(const std::string& second)
    : port(std::stoi(second.substr(second.find(':') + 1))),
      listener(::socket(AF_INET, SOCK_STREAM, 0)),
      filler(::socket(AF_INET, SOCK_STREAM, 0)) {
    sockaddr_in door{};
    door.sin_family = AF_INET;
    door.sin_port = htons(std::uint16_t(port));
    ::inet_pton(AF_INET, "127.0.0.2", &door.sin_addr);
    const auto* at = reinterpret_cast<const sockaddr*>(&door);
    // The order matters: the filler can connect only once the listener listens, and the kernel
    // completes that connection without an accept.
    if (::bind(listener, at, sizeof door) || ::listen(listener, 0) || ::connect(filler, at, sizeof door))
        throw std::runtime_error("127.0.0.2 can't be had");
}

two_addresses::~two_addresses() {
    ::close(filler);
    ::close(listener);
}

}  // namespace lumora
