/*
 * Opens the shop, web pages and the real-name form through the hooks that rooms provide.
 */
#include "core/dialogs.h"

#include "core/client.h"
#include "core/profile.h"
#include "core/rooms.h"
#include "core/tell_player.h"
#include "core/user_record.h"
#include "engine/node.h"
#include "engine/screen.h"

namespace lumora {

void show_mall_view(node& root, mall_tab tab, bool notice, std::int64_t least_coins) {
    // The shop is optional. Where it exists, a second request while it is open does nothing.
    if (rooms().open.mall_view) {
        if (!g_client.isShowMallDlg) rooms().open.mall_view(root, int(tab), notice, least_coins);
        return;
    }
    // Lifts a screen lock that may still be waiting for the shop, so the player can answer the
    // box.
    unlock_screen();
    show_box("请配置商城 mall_view 文件", fairy_type::cry);
}

namespace gt {

void openUrlWebView(const std::string& url, node& root, const std::string& title) {
    if (the_profile().is_desktop())
        the_screen().open_address(url);
    else
        rooms().open.web_page(root, url, title);
}

bool isRenZheng() {
    if (rooms().channel.is_real_name_by_sdk()) return rooms().channel.has_real_name();
    return g_client.hasRenzheng || !get_my_idcard().empty();
}

void openRenZhengView(node& root, bool from_hall) {
    // With the proof already there no form opens; the hall stays silent, other callers get a box.
    if (isRenZheng()) {
        if (!from_hall) show_box("你已完成实名认证!");
        return;
    }
    // Holds a handle, as the view may be gone when the channel calls.
    auto open_form = [root = handle<node>(root)] {
        if (root) rooms().open.identification_view(*root);
    };
    if (rooms().channel.is_real_name_by_sdk())
        rooms().channel.open_real_name(open_form);
    else
        open_form();
}

}  // namespace gt
}  // namespace lumora
