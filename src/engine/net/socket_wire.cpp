/*
 * Turns the address of a web socket into a wire that isn't open yet. parse() splits it into host,
 * port and target, and the scheme decides between TLS and plain TCP. A refused address gives null.
 */
#include "engine/net/socket_wire.h"

#include <boost/beast/websocket/error.hpp>
#include <charconv>

#include "engine/net/wires.h"

namespace lumora {
namespace {

struct address {
    bool secure = false;
    socket_place place;
};

// Addresses of servers come from servers, so nothing but a plain one will do.
std::optional<address> parse(std::string_view url) {
    constexpr auto in_names = "ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789-._:[]";
    const bool secure = url.starts_with("wss://");
    if (!secure && !url.starts_with("ws://")) return std::nullopt;
    url.remove_prefix(secure ? 6 : 5);

    auto name = url.substr(0, url.find('/'));
    auto target = url.substr(name.size());
    // A space or line break would end the target early in the request. Bytes beyond ASCII fail
    // whether char is signed or not.
    bool printable = std::ranges::all_of(target, [](char c) { return c > ' ' && c < 0x7f; });
    if (!printable || name.find_first_not_of(in_names) != name.npos) return std::nullopt;

    bool in_brackets = name.starts_with('[');
    auto end = std::min(name.find(in_brackets ? ']' : ':'), name.size());
    socket_place to{std::string(name.substr(in_brackets, end - in_brackets)),
                    std::uint16_t(secure ? 443 : 80), target.empty() ? "/" : std::string(target)};
    // For [::1]:81 the bracket closes at 4, so the host is ::1 and the port text, from 5 on, is
    // :81.
    auto port = name.substr(std::min(end + in_brackets, name.size()));
    if (!port.empty()) {
        auto [rest, error] = std::from_chars(port.data() + 1, port.data() + port.size(), to.port);
        // A port such as 70000 doesn't fit its 16 bits and gives an error; so does a colon without
        // digits.
        if (port[0] != ':' || error != std::errc() || rest != port.data() + port.size()) return std::nullopt;
    }
    return to.host.empty() || !to.port ? std::nullopt : std::optional<address>({secure, std::move(to)});
}

}  // namespace

std::shared_ptr<socket_wire> socket_wire::to(const std::string& url, std::size_t longest_frame) {
    auto server = parse(url);
    if (!server) return nullptr;
    return (server->secure ? make_tls_wire : make_plain_wire)(std::move(server->place), longest_frame);
}

bool socket_wire::was_goodbye(boost::system::error_code error) {
    return error == boost::beast::websocket::error::closed;
}

}  // namespace lumora
