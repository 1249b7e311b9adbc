// Servers that answer the client with exactly what a page of the docs prints in its blocks called `talk`, so
// that whoever writes a server by that page is told nothing that a real client would not take. Owned by the
// visit.
#pragma once

#include "engine/system/clock.h"
#include "stand_in/server.h"

namespace lumora {

class transcript {
public:
    transcript();
    ~transcript();

    void read(const std::filesystem::path& page);
    std::string entry_address() const { return web.address(); }

    // What the page lets the client say, and he has not said; nothing once all was heard.
    std::string unsaid() const;

private:
    struct words {
        std::string what;  // a command, or the method and path of a question
        nlohmann::json members;
    };
    struct exchange {
        words said;
        std::vector<words> answers;
        bool was_heard = false;
    };

    void add(std::string line);
    web_reply answer(const web_question& asked);
    void let_in(const std::shared_ptr<socket_guest>& guest, int beat);
    void hear(socket_guest& guest, const words& said);
    exchange* next_of(const words& said);

    stand_in_server web{the_test_authority().vouch()}, sockets;
    std::vector<exchange> talk;
    std::vector<std::function<void()>> beats;
    frame_clock::handle beating;
    int game = 0;  // whose schema is spoken
};

}  // namespace lumora
