// One connection to a server that both sides may speak on at any time (ws and wss). Owned by whoever opened
// it. What happens on it is told by the frame loop, never from inside a call. Every socket ends in exactly
// one close notice: after an error, when the server hangs up, or at most a second after close(), whatever the
// link does.
#pragma once

namespace lumora {

// Each may be left out. Any of them may close or destroy the socket that calls it.
struct socket_notices {
    std::function<void()> opened;
    std::function<void(std::string)> text;
    std::function<void(std::string)> binary;
    std::function<void(std::string)> failed;  // the reason, for the log; `closed` follows
    std::function<void()> closed;
};

class web_socket {
public:
    // A longer frame ends the connection when it comes in, and is not sent when it would go out.
    static constexpr std::size_t longest_frame = 1 << 20;

    // Starts to connect.
    web_socket(const std::string& url, socket_notices notices);

    // Hangs up, and no notice comes any more.
    ~web_socket();
    web_socket(const web_socket&) = delete;

    // What is sent before the connection is open goes out as soon as it is; after close(), nothing does.
    void send_text(std::string text);
    void send_binary(std::string bytes);

    // Says goodbye after what was sent. Only the close notice follows.
    void close();

private:
    std::shared_ptr<class socket_talk> talk;
};

}  // namespace lumora
