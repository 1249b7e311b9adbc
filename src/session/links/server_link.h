// What both connections have in common: as long as they are up, somebody looks at regular times whether the
// server still lives, and when it doesn't, tries to reach it again. Base of the game's and the center's
// connection. Neither is made for a player who is shut out.
#pragma once

#include "core/app/data.h"
#include "core/app/timer.h"
#include "session/events.h"
#include "session/links/wbsocket.h"

namespace lumora {

class server_link : public data {
public:
    struct habits {
        double beat_interval;          // seconds between two looks
        std::int64_t reconnect_limit;  // longest silence, in whole seconds
        double reconnect_interval;     // seconds between two attempts
    };

    // One of the two is called, unless the connection is closed before. The success callback runs before the
    // link check starts; a failed connect is told to its caller alone. Who may end first holds them on a
    // lifeline.
    void ws_connect(const std::string& url, std::function<void()> successful, std::function<void()> failed);
    void ws_request(int command, nlohmann::json request);
    void ws_close();  // and gives up on reconnecting; a connect that still waits is forgotten
    // Once the server has heard all that was said before ws_close(), or a second later.
    void when_closed(std::function<void()> call) { wbsocket.when_closed(std::move(call)); }

    link_flag is_connect() const { return wbsocket.net_is_link(); }
    // From its first opening until it is closed: whenever it is lost, it is made anew.
    bool is_kept_up() const { return link_check.running(); }

    void start_reconnect();  // a first attempt at once
    void stop_reconnect();
    bool is_reconnecting() const { return schedule.running(); }

    void uninit() override { ws_close(); }

protected:
    server_link(server_kind server, habits way);

    // The rest of a connection: what it hears while it is up, and one attempt to get it back. A connection
    // that takes longer than the time between two attempts is left to come about.
    virtual void hear() = 0;
    virtual void reconnect() = 0;

    // Told on opening, then the link check starts.
    std::function<void()> when_open(std::function<void()> successful);
    void start_heart_beat();  // attempts to reconnect go on until stop_reconnect()
    void stop_heart_beat();   // they end too, and so does the hearing

    class wbsocket wbsocket;
    int reconnect_count = 0;  // attempts in the running schedule

private:
    void check_link(double passed);

    bool wanted = false;  // ended by ws_close, also from inside a call that tells of the opening
    habits way;
    timer link_check;
    timer schedule;
};

}  // namespace lumora
