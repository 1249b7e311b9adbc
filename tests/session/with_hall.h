// A client that is logged in to the stand-in hall, and what it tells the player.
#pragma once

#include <gmock/gmock.h>

#include "core/app/client.h"
#include "core/app/notify_center.h"
#include "core/games/game_switch.h"
#include "core/player/room_users.h"
#include "core/player/user_record.h"
#include "host/install.h"
#include "session/install.h"
#include "session/links/network.h"
#include "session/links/push_network.h"
#include "stand_in/hall.h"
#include "with_client.h"

namespace lumora {

// Starts a client against a hall in the same process, logs it in, and writes down as short texts
// what the player would be told. Tests act, wait() and then read told.
struct with_hall : with_client {
    stand_in_hall hall;
    std::vector<std::string> told;
    std::optional<msg_box_data> box;  // the last one
    std::vector<subscription> heard;

    // Runs after the host and session are installed and before start(), so a derived fixture can
    // still add or replace hooks.
    virtual void install_more(module_hooks&) {}

    void SetUp() override {
        with_client::SetUp();
        install_host(client->hooks);
        install_session(client->hooks);
        install_more(client->hooks);
        for (const char* folder : {"10000100", "20000040", "20000200", "40000040"})
            client->hooks.games[folder] = {{1}, {}, {}};
        start();
        g_client.PHP_URL = hall.web.url("/");
        g_client.SOCKET_URL = hall.center.socket_url("/client/");
        log_in();

        // Listening begins only after the log-in, so told holds nothing of it when a test starts.
        note(ui_notify_lock_screen, [](auto& lock) { return "lock " + lock.text; });
        note(ui_notify_unlock_screen, [](auto&) { return "unlock"; });
        note(ui_notify_reconnect_scene, [](auto&) { return "table"; });
        note(ui_notify_socket_msg_box, [](auto& box) { return "socket box " + box.text; });
        for (const auto slot : {ui_notify_open_msg_box, ui_notify_open_msg_box_1})
            note(slot, [this](auto& shown) {
                box = shown;
                return "box " + shown.text;
            });
    }

    // As a guest, with a plain request.
    void log_in() {
        auto answered = events().listen(core_notify_http_response_successful, [](http_response& answer) {
            if (answer.event_name == "guest") set_user_info(answer.response_data["data"]);
        });
        g_notifyer->request_http_event({.event_name = "guest", .url = hall.web.url("/user/guestLogin")});
        wait(0);
        // A failed assertion leaves only log_in(); SetUp() would still go on.
        ASSERT_EQ(get_my_id(), hall.my_id);
    }

    // The hall is a member of this struct and goes before the base's members do, so the client has
    // to be ended here, while its servers still exist.
    void TearDown() override { client.reset(); }

    template <class Payload, class Describe>
    void note(event<Payload> what, Describe describe) {
        heard.push_back(
            events().listen(what, [=, this](Payload& payload) { told.push_back(describe(payload)); }));
    }

    // In steps that are long for a frame and short for a link.
    void wait(double seconds) {
        // The step of no length lets waiting work run, which is all that wait(0) does. A wait of
        // 0.6 then takes steps of 0.25, 0.25 and 0.1.
        running.step(0);
        for (double left = seconds; left > 1e-6; left -= 0.25) running.step(std::min(left, 0.25));
    }

    // Seconds until the player is told something, or an hour.
    double seconds_of_quiet() {
        // Gives 0 at once if told is not empty, so take what was told before measuring.
        double passed = 0;
        while (told.empty() && passed < 3600) wait(0.25), passed += 0.25;
        return passed;
    }

    std::vector<std::string> take_told() { return std::exchange(told, {}); }

    void sit_down(int game_id) {
        hall.my_room = 123456;
        hall.my_game = hall.rooms.at(123456).gameId = game_id;
        hall.rooms.at(123456).bots_come = false;
        // A game without protobuf messages of its own falls back on JSON, with the search path set
        // by hand.
        if (!api_pb_set_game_id(game_id)) {
            api_set_search_path_by_gameid(game_id);
            g_net->set_proto_type(proto_type::json);
        }
        g_room.game_server_addr = hall.game_server();
        g_net->ws_connect(hall.game_server());
        wait(0);
        g_notifyer->replace_app_scene(app_state::game);
        // What joining the table told is dropped, but box keeps its last value.
        told.clear();
    }
};

}  // namespace lumora
