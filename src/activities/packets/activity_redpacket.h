// The lobby's greeting: coin matches bring red packets. Owned by the lobby.
#pragma once

#include "activities/chained_dialog.h"
#include "activities/events.h"

namespace lumora {

class ActivityRedpacket final : public chained_dialog {
public:
    static constexpr auto layout = "common/dlg/activity/activity_redpacket";
    static constexpr auto class_name = "ActivityRedpacket";

private:
    void opened() override {
        rest_if_unasked();
        on_press("bt_close", [this] { close(); });
        for (const char* yes : {"bt_ok", "auto_bg"}) on_press(yes, [this] { lead_on(); });
    }

    void lead_on() {
        close();
        events().raise(ui_notify_open_play_coin_game);
    }
};

}  // namespace lumora
