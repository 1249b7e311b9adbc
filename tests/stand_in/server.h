// One server on loopback, in the same process, loop and clock as the client that it serves. What it says is
// set route by route by the files beside this one; the switches make it fail the way real servers and
// networks do.
#pragma once

#include <deque>
#include <nlohmann/json.hpp>

#include "stand_in/certificates.h"

namespace lumora {

struct web_question {
    std::string method;
    std::string path;  // without the query
    std::map<std::string, std::string> query;
    std::string body;
    std::string user_agent;
    std::string range;   // "bytes=100-": the rest of something
    std::string target;  // path and query as they came
};

struct web_reply {
    std::string body;
    int status = 200;
    std::string type = "application/json";
    std::string location = {};  // of a redirect
    std::string range = {};     // where a part belongs
};

// What happens to a route's answers; a web socket is refused by a status, let in after the delay, or never
// when withheld.
struct web_fault {
    double delay = 0;                      // seconds
    bool withheld = false;                 // none comes, and the connection stays
    bool cut = false;                      // three quarters of it come, and the connection ends
    std::optional<int> status = {};        // another status
    std::optional<std::string> body = {};  // another body
    bool ignores_ranges = false;           // all of it comes, whatever part was asked for
};

// What a web socket finds once it is let in: its route, a line on which nobody speaks or listens, or a
// goodbye.
enum class greeting { of_route, silence, goodbye };

// The server's end of one web socket. Owned by the server while the line stands; routes may hold it weakly.
class socket_guest {
public:
    virtual ~socket_guest() = default;

    web_question came_with;
    std::function<void(const std::string&)> on_text;
    std::function<void(const std::string&)> on_binary;
    std::function<void()> on_hang_up;  // by the client, in good order

    virtual void send_text(std::string text) = 0;
    virtual void send_binary(std::string bytes) = 0;
    virtual void send_raw(std::string bytes) = 0;  // past the protocol
    virtual void hang_up() = 0;                    // in good order
    virtual void drop() = 0;                       // without a word
};

class stand_in_server {
public:
    // On any port that is free, or on a socket that listens already; with a certificate it speaks TLS.
    explicit stand_in_server(std::optional<certificate> identity = {}, std::optional<int> listener = {});
    ~stand_in_server();
    stand_in_server(const stand_in_server&) = delete;

    std::string address() const;                            // "127.0.0.1:4711"
    std::string url(const std::string& path = "") const;    // http or https
    std::string socket_url(const std::string& path) const;  // ws or wss

    // The last one given for a path counts. A path that ends in "/" stands for all below it too.
    void answer(const std::string& path, std::function<web_reply(const web_question&)> how);
    void answer(const std::string& path, const nlohmann::json& always);
    void receive(const std::string& path, std::function<void(const std::shared_ptr<socket_guest>&)> how);

    // Switches. A fault holds for a path until the next one is set; an empty one mends it.
    void spoil(const std::string& path, web_fault how = {});
    // Asked about each answer of a path without a fault of its own; none ends that.
    void spoil_at_will(std::function<web_fault(const web_reply&)> choose);
    void refuse(bool connects);   // nobody gets in, as if no server were there
    void be_silent(bool silent);  // all lines stay open, and nothing is said, heard or let in
    void drop_all();              // every line ends without a word
    void greet(greeting how);     // the web sockets that come from now on
    // All that its web sockets say takes so long, in order. With 0, what is on its way arrives at once.
    void be_late(double seconds);
    double lateness() const;

    // What it has seen so far; bytes count once they are out of their TLS.
    const std::vector<web_question>& asked() const;
    int times_asked(const std::string& path) const;
    // The fields of the latest question to a path, from its form or its query; none when it was never asked.
    std::map<std::string, std::string> form(const std::string& path) const;
    std::size_t bytes_seen() const;
    struct said_frame {
        bool is_text;
        std::string bytes;
    };
    const std::deque<said_frame>& lately_said() const;  // on its web sockets, since the last one came
    std::vector<std::shared_ptr<socket_guest>> guests() const;

private:
    std::shared_ptr<struct server_state> self;
};

// Splits "a=1&b=%20" into its decoded parts.
std::map<std::string, std::string> parse_query(std::string_view text);

}  // namespace lumora
