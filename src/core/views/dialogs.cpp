/*
 * Passes wishes for dialogs on to the hooks, and clears a screen of the dialogs that are its
 * direct children. The real-name proof has two sources: the channel's SDK where that is in charge,
 * else the player's own record.
 */
#include "core/views/dialogs.h"

#include "core/app/client.h"
#include "core/app/hooks.h"
#include "core/app/profile.h"
#include "core/player/user_record.h"
#include "core/views/tell_player.h"
#include "core/views/view.h"
#include "engine/screen.h"

namespace lumora {

void show_mall_view(node& root, mall_tab tab) { hooks().open.mall_view(root, int(tab)); }

void close_dialogs_on(node& root) {
    std::vector<handle<view>> dialogs;
    // Handles are gathered first, since removing a dialog changes the children being walked and
    // may take another gathered one along.
    for (auto& child : root.children())
        if (auto* dialog = dynamic_cast<view*>(child.get())) dialogs.emplace_back(*dialog);
    for (auto& dialog : dialogs)
        if (dialog) dialog->remove();
}

namespace gt {

void openUrlWebView(const std::string& url, node& root, const std::string& title) {
    if (the_profile().is_desktop())
        the_screen().open_address(url);
    else
        hooks().open.web_page(root, url, title);
}

bool isRenZheng() {
    if (hooks().channel.is_real_name_by_sdk()) return hooks().channel.has_real_name();
    return g_client.hasRenzheng || !get_my_idcard().empty();
}

void openRenZhengView(node& root, bool from_hall) {
    if (isRenZheng()) {
        if (!from_hall) show_box("你已完成实名认证!");
        return;
    }
    // The root may be gone by the time the channel calls this, hence a handle and not a reference.
    auto open_form = [root = handle<node>(root)] {
        if (root) hooks().open.identification_view(*root);
    };
    if (hooks().channel.is_real_name_by_sdk())
        hooks().channel.open_real_name(open_form);
    else
        open_form();
}

}  // namespace gt
}  // namespace lumora
