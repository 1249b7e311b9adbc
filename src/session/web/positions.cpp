#include "session/web/positions.h"

#include "core/app/client.h"
#include "core/app/notify_center.h"
#include "core/app/profile.h"
#include "core/player/user_record.h"
#include "core/wire/endpoints.h"
#include "core/wire/web_query.h"

namespace lumora {

void request_position(int userId) {
    g_notifyer->request_http_event(
        {.event_name = "location_response",
         .url = with_query(game_gps_url + "getPos", {{"userId", userId}, {"sid", get_my_sid()}})});
}

void request_position_if_located(int userId) {
    if (!the_profile().is_desktop() && g_client.Gps_states) request_position(userId);
}

}  // namespace lumora
