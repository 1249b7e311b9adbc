// One connection as the other modules see it: each frame that comes in is an event for everybody, and what
// goes out locks the screen until it is answered. Owned by the connection that watches over its life, for the
// whole run.
#pragma once

#include <nlohmann/json_fwd.hpp>

#include "core/app/hooks.h"
#include "engine/net/web_socket.h"
#include "session/events.h"

namespace lumora {

class wbsocket {
public:
    explicit wbsocket(server_kind server) : server(server) {}

    // Closes the connection in use first and opens the new one after its close notice. One connect can wait
    // at a time; another one meanwhile is refused, and neither of its callbacks comes. Otherwise one of them
    // comes.
    void connect(const std::string& url, std::function<void()> successful, std::function<void()> failed);
    void forget_connect();  // the one that waits
    void close();
    bool is_opening() const { return opening; }    // neither open nor given up yet
    void when_closed(std::function<void()> call);  // once, and at once where no connection is in use

    // How they lock the screen until somebody answers is told by `show_ani`, in a request by its own member.
    // Nothing is sent on a lost connection.
    void send_msg(int command, nlohmann::json request);
    void send_data(std::string bytes, int show_ani = lock_look::unseen);

    link_flag net_is_link() const { return is_link; }
    void set_lost() { is_link = link_flag::down; }  // what still comes is dropped, whatever the socket thinks

    // Whole seconds on the frame clock; whoever owns the connection decides what counts as life.
    std::int64_t beat_time_stamp = 0;
    void set_time_stamp();

    std::function<void()> on_frame;                  // before its event
    std::function<bool(const game_message&)> keeps;  // what answers the owner alone becomes no event

private:
    struct connect_wish {
        std::string url;
        std::function<void()> successful;
        std::function<void()> failed;
    };

    void open(connect_wish wish);
    void closed();
    bool takes_frames();
    void receive_text(const std::string& frame);
    void receive_binary(const std::string& frame);
    void refuse(int show_ani);
    void offer_new_login();

    const server_kind server;
    std::unique_ptr<web_socket> ws;
    link_flag is_link = link_flag::unset;
    bool opening = false;
    std::optional<connect_wish> waiting;
    std::function<void()> on_closed;
    int requestTime = 0;  // binary sends refused in a row
    bool has_told_of_loss = false;
};

}  // namespace lumora
