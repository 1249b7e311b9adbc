/*
 * Sends named steps of the player as web requests on one store channel, and elsewhere only logs
 * them. The answer is ignored.
 */
#include "core/app/tracking.h"

#include "core/app/client.h"
#include "core/app/hooks.h"
#include "core/app/launch_tools.h"
#include "core/app/profile.h"
#include "core/player/user_record.h"
#include "core/wire/endpoints.h"
#include "core/wire/web_query.h"
#include "engine/system/log.h"

namespace lumora::gt {

void trackRequest(const std::string& event, const std::string& description) {
    log_info("track ", event);
    if (!hooks().channel.is_huawei()) return;

    const int user = get_my_id();
    // User 7 with the description x gives uid:7,trackDesc:x; without a user the description goes
    // alone.
    const std::string told =
        user > 0 ? "uid:" + std::to_string(user) + ",trackDesc:" + description : description;
    Launcher::http_get(with_query(web_api() + "api/eventTrack", {{"trackEvent", event}, {"trackDesc", told}}),
                       [](const std::string&, int) {});
}

void track_layout(const std::string& layout) {
    // The layout is noted even outside a review; only the sending depends on it.
    if (g_client.limiteTrankList.insert(layout).second && the_profile().isReviewVersion)
        trackRequest("open_view", layout);
}

}  // namespace lumora::gt
