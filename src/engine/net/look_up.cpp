/*
 * Looks up names on behalf of callers and keeps what was found per host. A known host is answered
 * at once from the book, and after a minute also renewed on the side; for an unknown one the
 * caller waits under a number. Each look-up brings its number back to answered(), which decides
 * who is served.
 */
#include "engine/net/look_up.h"

#include <netdb.h>
#include <sys/socket.h>

#include <boost/asio/io_context.hpp>
#include <boost/asio/post.hpp>

#include "engine/system/clock.h"
#include "engine/system/guard.h"
#include "engine/system/io.h"

namespace lumora {
namespace {

name_book* current = nullptr;

constexpr double holds_good = 60;  // seconds; then the phone may be in another network

std::vector<std::string> addresses_of(const std::string& host) {
    addrinfo wanted{};
    // Without a socket type, each address could come once for every type there is.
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

name_book::name_book() { current = this; }

name_book::~name_book() {
    if (current == this) current = nullptr;
}

name_book& the_names() { return *current; }

void name_book::look_up(const std::string& host, found done) {
    entry& name = names[host];
    if (!name.addresses.empty()) {
        boost::asio::post(io().context(), [done = std::move(done), addresses = name.addresses] {
            guarded("look-up", [&] { done(addresses); });
        });
        // Found at 100 and asked at 130, the addresses are 30 seconds old and stay; asked at 170,
        // one renewal starts, and further callers start none while it runs.
        if (name.renews || the_clock().now() - name.found_at < holds_good) return;
        name.renews = true;
    } else {
        // The same number that ++last gives to the look-up below.
        name.waiting.emplace(last + 1, std::move(done));
    }
    io().beside([host] { return addresses_of(host); },
                [this, host, which = ++last](const auto& addresses) { answered(host, which, addresses); });
}

// What one has found serves all who wait; what one hasn't is news to nobody else, whose own look-up still
// runs, maybe in a better network.
void name_book::answered(const std::string& host, std::uint64_t which,
                         const std::vector<std::string>& addresses) {
    entry& name = names[host];
    name.renews = false;
    std::map<std::uint64_t, found> served;
    if (addresses.empty()) {
        // A renewal has nobody waiting under its number: extract() then gives an empty node,
        // insert() does nothing, and the old addresses stay.
        served.insert(name.waiting.extract(which));
    } else {
        name.addresses = addresses;
        name.found_at = the_clock().now();
        served.swap(name.waiting);
    }
    for (auto& [number, done] : served) guarded("look-up", [&] { done(addresses); });
}

}  // namespace lumora
