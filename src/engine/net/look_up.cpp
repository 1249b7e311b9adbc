#include "engine/net/look_up.h"

#include <netdb.h>
#include <sys/socket.h>

#include "engine/system/io.h"

namespace lumora {
namespace {

std::vector<std::string> addresses_of(const std::string& host) {
    addrinfo wanted{};
    wanted.ai_socktype = SOCK_STREAM;
    addrinfo* found = nullptr;
    if (::getaddrinfo(host.c_str(), nullptr, &wanted, &found) != 0) return {};
    std::vector<std::string> addresses;
    for (auto* each = found; each; each = each->ai_next) {
        char text[NI_MAXHOST];
        if (!::getnameinfo(each->ai_addr, each->ai_addrlen, text, sizeof text, nullptr, 0, NI_NUMERICHOST))
            addresses.push_back(text);
    }
    ::freeaddrinfo(found);
    return addresses;
}

}  // namespace

void look_up(const std::string& host, std::function<void(std::vector<std::string>)> done) {
    io().beside([host] { return addresses_of(host); }, std::move(done));
}

}  // namespace lumora
