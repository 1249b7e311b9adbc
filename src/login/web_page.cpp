/*
 * Lays a web page over a node's place and closes it with the dialog. The phone shows the page, so
 * removing the dialog's nodes is not enough: uninit has to tell the phone.
 */
#include "login/web_page.h"

#include "core/app/client.h"
#include "core/events.h"
#include "core/views/buttons.h"
#include "engine/browser.h"
#include "engine/letterbox.h"
#include "engine/screen.h"
#include "host/device/phone.h"

namespace lumora {

bool show_web_page_in(const node& place, const std::string& url) {
    const std::string address = address_to_open(url);
    if (address.empty()) return false;
    const letterbox shown(the_screen().design_size(), the_screen().frame_size());
    the_phone().show_web_page(address, shown.in_window(place.window_bounds()));
    return true;
}

void WebviewDlg::opened() {
    checkIpaScale();
    on_press("bt_close", [this] { remove(); });
    gt::addKeyBoardBackListener(*this, [this] { remove(); });
    listen(ui_notify_open_msg_box_1, [this] {
        if (g_client.is_shut_out()) remove();
    });
    if (!title.empty()) set_text("label_title", title);
    get("view_clone").set_visible(false);
    // The hidden node only lends its bounds. Without an address to open nothing was laid over it,
    // so the dialog leaves at once.
    if (!show_web_page_in(get("view_clone"), url)) remove();
}

void WebviewDlg::uninit() {
    view::uninit();
    the_phone().close_web_page();
}

}  // namespace lumora
