#include "launch/dormant/update_download_view.h"

#include "core/app/profile.h"
#include "engine/controls/scrolling.h"
#include "engine/system/files.h"
#include "engine/system/settings.h"
#include "host/device/lua_bridge.h"
#include "launch/dormant/update_data.h"

namespace lumora {

update_download_view::update_download_view(std::string url, std::string update_desc)
    : url(std::move(url)), update_desc(std::move(update_desc)) {
    is_easebackout = true;
}

void update_download_view::opened() {
    set_text("auto_update_desc", update_desc);
    get<list_view>("list_desc").arrange();
    on_press("auto_bt_ok", [this] { confirm(); });
}

// The new app starts afresh, but for what the player has paid and not yet got.
void update_download_view::confirm() {
    files().remove(launch_update::patch_folder);
    settings().clear(stored_purchase_keys());
    if (the_profile().is_ios()) g_lua_bridge->open_url(url);  // Android's host fetches no apps
    remove();
}

}  // namespace lumora
