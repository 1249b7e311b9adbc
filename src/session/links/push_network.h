// The logged-in player's connection to the center server, which tells of orders, clubs, mail and of a log-in
// elsewhere. It is tried again for as long as the player stays logged in, without a word to him. Made by the
// launcher, as `g_push_net`.
#pragma once

#include "session/links/server_link.h"

namespace lumora {

class push_network final : public server_link {
public:
    push_network();
    ~push_network() override;

    // To the center server as the player of the moment. Tried every few seconds until it opens or ws_close
    // ends it.
    void ws_connect();

private:
    void hear() override;
    void reconnect() override;
    void opened();
    void beats();

    int openings = 0;        // since the log-in
    bool is_proved = false;  // by a beat since it was opened
};

inline push_network* g_push_net = nullptr;

}  // namespace lumora
