/*
 * Reads the settings JSON into a settings_document and sends the request for it;
 * request_settings() doesn't wait, and the answer is known by the name new_setting_event.
 */
#include "shop/settings_document.h"

#include "core/app/notify_center.h"
#include "core/wire/endpoints.h"
#include "core/wire/read_json.h"

namespace lumora {

settings_document read_settings_document(const nlohmann::json& from) {
    // updateVersion stays optional, so a missing value can be told from 0, while the texts are
    // read without that distinction.
    return {.gameNotice = read_text(from, "gameNotice"),
            .updateVersion = find_int(from, "updateVersion"),
            .kfWxS = read_text(from, "kfWxS"),
            .kfWxF = read_text(from, "kfWxF"),
            .kfText = read_text(from, "kfText"),
            .salesStaffWx = read_text(from, "salesStaffWx"),
            .salesStaffQrcodeImgAddr = read_text(from, "salesStaffQrcodeImgAddr")};
}

void request_settings() {
    g_notifyer->request_http_event({.event_name = "new_setting_event", .url = new_setting_url});
}

}  // namespace lumora
