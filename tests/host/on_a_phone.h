// A client on a scripted phone, with a player who is logged in and a web API that answers as told. What the
// player is shown is gathered.
#pragma once

#include <gmock/gmock.h>

#include "core/app/client.h"
#include "core/events.h"
#include "core/player/user_record.h"
#include "host/device/lua_bridge.h"
#include "host/install.h"
#include "host/stores/channel_manager.h"
#include "stand_in/scripted_phone.h"
#include "stand_in/server.h"
#include "with_client.h"

namespace lumora {

inline profile android_phone(int store = C_ID::common) {
    return {.device = platform::android, .app_version = "1.0.7", .ChannleAppID = store};
}
inline profile iphone(const std::string& app_version = "1.0.7") {
    return {.device = platform::ios, .app_version = app_version};
}

struct on_a_phone : with_client {
    stand_in_server hall;
    std::optional<scripted_phone> phone;
    std::vector<msg_box_data> boxes;
    std::vector<subscription> heard;

    ~on_a_phone() override { the_profile() = {}; }

    void use(profile installed) {
        phone.reset();
        phone.emplace();
        the_profile() = std::move(installed);
        restart_client();
    }

    void restart_client() {
        heard.clear();
        restart();
        install_host(client->hooks);
        start();
        g_client.PHP_URL = hall.url("/");
        heard.push_back(
            events().listen(ui_notify_open_msg_box, [this](msg_box_data& box) { boxes.push_back(box); }));
        log_in(1001);
    }

    static void log_in(int user) {
        set_user_info({{"userId", user}, {"sid", "session of " + std::to_string(user)}});
    }

    // Calls that come from the client's own loop let no exception out.
    void TearDown() override {
        EXPECT_THAT(warnings, testing::Not(testing::Contains(testing::StartsWith("error in"))));
    }

    void read_box() {
        if (!boxes.empty() && boxes.back().confirm) boxes.back().confirm();
    }

    // The text of the latest box, which is taken away.
    std::string box() {
        if (boxes.empty()) return "";
        const std::string text = boxes.back().text;
        boxes.pop_back();
        return text;
    }
};

}  // namespace lumora
