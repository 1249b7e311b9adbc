/*
 * Sends the code typed into the dialog to the server, and removes the dialog when the success
 * event comes or the close button is pressed. Until then it stays open, so another code can be
 * tried.
 */
#include "activities/union/aliance_bind.h"

#include "activities/events.h"
#include "core/views/tell_player.h"
#include "engine/controls/controls.h"
#include "session/web/ask.h"
#include "session/web/web_requests.h"

namespace lumora {

void AlianceBind::opened() {
    listen(ui_notify_user_bindcode_success, [this] { remove(); });
    on_press("bt_close", [this] { remove(); });
    on_press("bt_ok", [this] { bind(); });

    // Each entry starts afresh; an empty field shows its prompt.
    auto& field = get<edit_box>("bg_edit_verify_phone");
    field.on_notice([&field](edit_box::notice what) {
        if (what == edit_box::notice::began) field.set_text("");
    });
}

void AlianceBind::bind() {
    const std::string& code = get<edit_box>("bg_edit_verify_phone").text();
    // An empty code stops here with a message, and no request goes out.
    if (code.empty()) return show_box("邀请码不能为空!", fairy_type::cry);
    http_request({.event_name = "user_bind_code_event",
                  .url = in_my_session("api/union/bindUser", {{"parentCode", code}})});
}

}  // namespace lumora
