/*
 * Puts addresses together from the client's settings, the channel and the build, anew at each
 * call, so nothing here goes stale.
 */
#include "core/wire/endpoints.h"

#include "core/app/build_settings.h"
#include "core/app/client.h"
#include "core/app/launch_tools.h"
#include "core/wire/web_query.h"

namespace lumora {

std::string web_api() { return g_client.PHP_URL; }
std::string store_base() { return g_client.Domain_url; }
std::string configuration_store() { return store_base() + g_client.java_path; }

// For channel 12 this ends in "super_12.png", directly behind the base and without java_path.
std::string superUser_bg_url() { return store_base() + "super_" + std::to_string(channelId) + ".png"; }

std::string qiyu_kefu_url() {
    const build_settings& build = the_build();
    if (build.kefu_host.empty()) return "";
    return with_query("https://" + build.kefu_host + "/client", {{"k", build.kefu_key}, {"wp", 1}});
}

}  // namespace lumora
