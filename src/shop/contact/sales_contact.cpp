/*
 * Shows a QR picture and an id from the settings that are held, then asks for them anew and fills
 * both in again on ui_notify_setting.
 */
#include "shop/contact/sales_contact.h"

#include "engine/scene/image.h"
#include "shop/events.h"
#include "shop/settings_document.h"
#include "widgets/sharing/copying.h"

namespace lumora {

void sales_contact::opened() {
    listen(ui_notify_setting, [this] { show_settings(); });
    on_press("bt_close", [this] { remove(); });
    on_press("bt_ok", [] {});  // clicks, while there is nothing to copy
    show_settings();
    request_settings();
}

void sales_contact::show_settings() {
    if (!gt::settingResponse) return;
    show_cached_picture(get<image>("Image_code"), picture, gt::settingResponse->salesStaffQrcodeImgAddr);

    // A copy, for the button keeps it while settings_came may replace the document.
    const std::string id = gt::settingResponse->salesStaffWx;
    if (id.empty()) return;
    set_text("Text_wx", "微信号：" + id);
    on_press("bt_ok", [id] { copy_and_tell(id); });
}

}  // namespace lumora
