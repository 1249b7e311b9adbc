// The lower half of a web_socket: connects, proves who the server is, and carries frames. It knows neither
// notices nor time-outs. Owned by the socket's talk; each call that it still owes keeps it alive.
#pragma once

#include <boost/system/error_code.hpp>

namespace lumora {

struct socket_frame {
    std::string bytes;
    bool is_text = true;
};

class socket_wire {
public:
    using result = std::function<void(boost::system::error_code)>;

    // Nothing when the address is none of a web socket.
    static std::shared_ptr<socket_wire> to(const std::string& url, std::size_t longest_frame);
    virtual ~socket_wire() = default;

    // Each calls once, from the frame loop; at most one of a kind at a time.
    virtual void open(result then) = 0;
    virtual void read(std::function<void(boost::system::error_code, socket_frame)> then) = 0;
    virtual void write(const socket_frame& frame, result then) = 0;  // the frame stays in place meanwhile
    virtual void say_goodbye(result then) = 0;

    // Ends all of the above at once.
    virtual void cut() = 0;

    // Whether the other side ended it in good order.
    static bool was_goodbye(boost::system::error_code error);
};

}  // namespace lumora
