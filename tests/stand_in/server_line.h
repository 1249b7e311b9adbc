// What the files of a stand-in server share: what it knows, and its lines to clients, plain or in TLS.
#pragma once

#include <boost/asio/ip/tcp.hpp>
#include <boost/asio/ssl/context.hpp>
#include <deque>

#include "stand_in/server.h"

namespace lumora {

namespace asio = boost::asio;
using boost::system::error_code;
using tcp = asio::ip::tcp;

// One connection: web requests at first, a web socket from the upgrade on.
class server_line : public socket_guest {
public:
    virtual void begin() = 0;
    virtual void freeze() = 0;     // stays open, and is deaf and dumb from now on
    virtual void hand_over() = 0;  // what has been on its way for long enough
    bool is_socket = false;
};

struct server_state : std::enable_shared_from_this<server_state> {
    void open(std::optional<int> listener = {});
    void let_in();
    void forget(const std::shared_ptr<server_line>& line) { lines.erase(line); }
    void drop_all() {
        for (auto& each : std::exchange(lines, {})) each->drop();
    }

    std::optional<asio::ssl::context> tls;
    std::optional<tcp::acceptor> door;
    std::optional<tcp::acceptor> shut_door;                    // keeps the port while nobody gets in
    tcp::endpoint where{asio::ip::address_v4::loopback(), 0};  // the same one whenever it opens again
    std::set<std::shared_ptr<server_line>> lines;
    std::map<std::string, std::function<web_reply(const web_question&)>> answers;
    std::map<std::string, std::function<void(const std::shared_ptr<socket_guest>&)>> sockets;
    std::map<std::string, web_fault> faults;
    std::function<web_fault(const web_reply&)> choose_fault;
    std::deque<stand_in_server::said_frame> lately_said;
    std::vector<web_question> asked;
    std::size_t bytes_seen = 0;
    double lateness = 0;  // seconds
    greeting greets = greeting::of_route;
};

std::shared_ptr<server_line> plain_line(std::shared_ptr<server_state> of, tcp::socket socket);
std::shared_ptr<server_line> tls_line(std::shared_ptr<server_state> of,
                                      tcp::socket socket);  // `tls` is there

}  // namespace lumora
