// The connection to the server of the current table. A lost link is noticed within seconds and the table
// asked for again, until it comes; after half a minute in vain the player is asked. Made by the launcher, as
// `g_net`.
#pragma once

#include "core/app/kinds.h"
#include "session/links/re_entry.h"
#include "session/links/server_link.h"

namespace lumora {

class net_work final : public server_link {
public:
    net_work();
    ~net_work() override;

    // To a server as the web API names it: host and port.
    void ws_connect(const std::string& address, std::function<void()> successful = {},
                    std::function<void()> failed = {});
    void ws_request_data(std::string bytes, int show_ani = lock_look::unseen) {
        wbsocket.send_data(std::move(bytes), show_ani);
    }

    // The link check finds the closed socket and asks for the table anew.
    void ws_close_with_heart() { wbsocket.close(); }

    // While the player waits for his table, after a lost link or a long absence, that alone ends the lock. A
    // table that is over has nothing to wait for.
    bool awaits_table() const;

    // Asks for the running table where that player sits; after a lost link this is done by itself. Whoever
    // asks has locked the screen, and says what for.
    void ask_for_table(int user);

    // How the current game talks to its server.
    void set_proto_type(proto_type type) { current_game_proto = type; }
    proto_type get_proto_type() const { return current_game_proto; }

    class re_entry re_entry;

private:
    void hear() override;
    void hear_json(int command, nlohmann::json& answer);
    void hear_message(const game_message& message);
    void reconnect() override;
    void give_up();

    proto_type current_game_proto = proto_type::json;
};

inline net_work* g_net = nullptr;

}  // namespace lumora
