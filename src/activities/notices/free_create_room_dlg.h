// Tells a player who is back from a room of his own that rooms in a club cost him nothing. Owned by the
// lobby.
#pragma once

#include "activities/chained_dialog.h"
#include "core/player/storage_keys.h"
#include "core/player/stored_settings.h"

namespace lumora {

// Only its OK leads on to the close action.
class FreeCreateRommDlg final : public chained_dialog {
public:
    static constexpr auto layout = "common/dlg/activity/free_create_room";
    static constexpr auto class_name = "FreeCreateRommDlg";

private:
    void opened() override {
        rest_if_unasked();
        on_press("bt_close", [this] { answer(false); });
        on_press("bt_ok", [this] { answer(true); });
    }

    void answer(bool yes) {
        user_storage_data(creator_back_to_hall, 0);
        if (yes)
            close();
        else
            remove();
    }
};

}  // namespace lumora
