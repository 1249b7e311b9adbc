#include "engine/net/two_addresses.h"

#include <arpa/inet.h>
#include <dlfcn.h>
#include <netdb.h>
#include <sys/socket.h>
#include <unistd.h>

#include <cstring>

using lumora::two_addresses;

// Stands before the C library's, for the client and for libcurl.
extern "C" int getaddrinfo(const char* name, const char* service, const addrinfo* hints, addrinfo** found) {
    static const auto real = reinterpret_cast<decltype(&getaddrinfo)>(::dlsym(RTLD_NEXT, "getaddrinfo"));
    if (!name || std::strcmp(name, two_addresses::name) != 0) return real(name, service, hints, found);
    addrinfo* second = nullptr;
    if (const int error = real("127.0.0.2", service, hints, found)) return error;
    if (const int error = real("127.0.0.1", service, hints, &second)) return error;
    auto* last = *found;
    while (last->ai_next) last = last->ai_next;
    last->ai_next = second;
    return 0;
}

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
    if (::bind(listener, at, sizeof door) || ::listen(listener, 0) || ::connect(filler, at, sizeof door))
        throw std::runtime_error("127.0.0.2 can't be had");
}

two_addresses::~two_addresses() {
    ::close(filler);
    ::close(listener);
}

}  // namespace lumora
