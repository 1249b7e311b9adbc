// The hall's bus: raises events for everybody, starts web requests, and is the one place where the running
// client changes its state. Made by the launcher, as `g_notifyer`; who may speak before it uses events().
#pragma once

#include "core/app/kinds.h"
#include "core/events.h"

namespace lumora {

class app_frame;

// Told once for each request, after its event, and also where none is raised: an answer of no bytes, an
// address that leads nowhere. Whoever sent it may be gone by then; see while_it_lasts().
using request_ended = std::function<void(bool succeeded)>;

// A request whose answer comes back as an event under its own id.
struct http_event {
    std::string event_name;
    std::string url;
    std::string method = "GET";
    std::string data = {};  // body of a POST: "data=" and its JSON, as it is
    double timeout = 10;
    std::any about = {};  // a mail, a floor, a page: comes back with the answer, and never travels
    request_ended ended = {};
};

// For a request that is not sent.
void end_unsent(const http_event& request);

// A player's picture on its way into a file.
struct head_download {
    std::string event_name;
    std::string url;
    int user = 0;
    std::filesystem::path save_to;
    double timeout = 10;
    std::shared_ptr<void> under_way = {};  // held until it has ended, whatever comes of it
};

class notify {
public:
    explicit notify(app_frame& frame);
    ~notify();

    template <class Payload>
    void notify_ui_event(event<Payload> what, Payload& payload) {
        events().raise(what, payload);
    }
    template <class Payload>
    void notify_ui_event(event<Payload> what, std::type_identity_t<Payload>&& payload = {}) {
        events().raise(what, std::move(payload));
    }

    // In the lobby a player without a session is sent to log in again, and nothing is asked.
    void request_http_event(http_event request);
    void request_http_download_event(head_download request);

    void replace_app_scene(app_state next);  // login, hall, game or record
    void quit_game_state();                  // leave the table; offers to reconnect when the link is lost
    void quit_to_hall();
    void quit_to_login();
    void enter_again_state();  // from a table or a replay, to another game with the same players

private:
    void offer_reconnect();
    void log_out();

    app_frame& frame;
};

inline notify* g_notifyer = nullptr;

}  // namespace lumora
