// Beast hangs up on a text frame that is no UTF-8, and servers cut names by bytes. So all frames pass as
// binary ones, whose bytes nobody judges, and which of them are texts is remembered here. Owned by a wire.
#pragma once

#include <deque>

namespace lumora {

class frame_kinds {
public:
    // All that comes from the server, in order, from its first byte.
    void pass(std::span<char> bytes);

    // Whether the next message was sent as a text; each is asked for once, when it has been read.
    bool next_is_text();

private:
    void pass_one(char& byte);

    std::uint32_t last_bytes = 0;  // of the greeting
    bool is_greeted = false;       // the answer to the handshake has ended, and frames follow
    std::string header;            // of the frame that begins, as far as it has come
    std::uint64_t payload = 0;     // what is still to come of the frame
    std::deque<bool> are_texts;
};

}  // namespace lumora
