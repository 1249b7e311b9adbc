/*
 * Tries a host's addresses in turn, with overlapping attempts, and hands over the first socket
 * that connects, or the last error once all have failed. dial() returns the only lasting hold on
 * the attempt; look-up and sockets know it weakly, so letting go of the result ends everything
 * without a call.
 */
#include "engine/net/dial.h"

#include <list>

#include "engine/net/look_up.h"
#include "engine/system/clock.h"
#include "engine/system/io.h"

namespace lumora {
namespace {

using boost::system::error_code;
using tcp = boost::asio::ip::tcp;

constexpr double head_start = 0.25;  // seconds that each address has before the next one is tried too

class dialling : public std::enable_shared_from_this<dialling> {
public:
    dialling(std::uint16_t port, dialled then) : port(port), then(std::move(then)) {}
    ~dialling() { the_clock().cancel(next_start); }

    void try_all(std::vector<std::string> addresses) {
        left = std::move(addresses);
        if (left.empty()) return end(boost::asio::error::host_not_found, tcp::socket(io().context()));
        try_next();
    }

private:
    // With three silent addresses the attempts start at 0, 0.25 and 0.5 s. If the first fails at
    // 0.1, answered() starts the second at once, and the cancelled timer is set anew, so the third
    // follows at 0.35.
    void try_next() {
        const tcp::endpoint door(boost::asio::ip::make_address(left.front()), port);
        left.erase(left.begin());
        // A list, since each handler keeps an iterator to its socket while others come and go.
        const auto line = lines.emplace(lines.end(), io().context());
        line->async_connect(door, [held = weak_from_this(), line](error_code error) {
            if (const auto self = held.lock()) self->answered(line, error);
        });
        the_clock().cancel(next_start);
        if (!left.empty()) next_start = the_clock().after(head_start, [this] { try_next(); });
    }

    void answered(std::list<tcp::socket>::iterator line, error_code error) {
        // After end() the closed sockets still report here, and their iterators no longer lead
        // anywhere, so this must come before any use of the line.
        if (!then) return;
        tcp::socket socket = std::move(*line);
        lines.erase(line);
        if (!error || (left.empty() && lines.empty())) return end(error, std::move(socket));
        if (!left.empty()) try_next();
    }

    void end(error_code error, tcp::socket socket) {
        // The winner was moved out of the list before, so clearing it closes only the others.
        // Emptying the callback before the call makes it a single one.
        the_clock().cancel(next_start);
        lines.clear();
        std::exchange(then, nullptr)(error, std::move(socket));
    }

    std::uint16_t port;
    dialled then;
    std::vector<std::string> left;
    std::list<tcp::socket> lines;
    frame_clock::handle next_start = 0;
};

}  // namespace

std::shared_ptr<void> dial(const std::string& host, std::uint16_t port, dialled then) {
    const auto made = std::make_shared<dialling>(port, std::move(then));
    auto try_all = [held = std::weak_ptr(made)](std::vector<std::string> addresses) {
        if (const auto self = held.lock()) self->try_all(std::move(addresses));
    };
    if (is_number(host))
        try_all({host});
    else
        the_names().look_up(host, try_all);
    return made;
}

bool is_number(const std::string& host) {
    error_code no_number;
    boost::asio::ip::make_address(host, no_number);
    return !no_number;
}

}  // namespace lumora
