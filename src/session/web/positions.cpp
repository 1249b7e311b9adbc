#include "session/web/positions.h"

#include <nlohmann/json.hpp>

#include "core/app/client.h"
#include "core/app/notify_center.h"
#include "core/app/profile.h"
#include "core/player/user_record.h"
#include "core/views/texts.h"
#include "core/wire/endpoints.h"
#include "core/wire/read_json.h"
#include "core/wire/web_query.h"
#include "session/web/routes.h"

namespace lumora {

namespace {

constexpr auto location_response = "location_response";

}  // namespace

void request_position(int userId) {
    g_notifyer->request_http_event(
        {.event_name = location_response,
         .url = with_query(game_gps_url + "getPos", {{"userId", userId}, {"sid", get_my_sid()}})});
}

void request_position_if_located(int userId) {
    if (!the_profile().is_desktop() && g_client.Gps_states) request_position(userId);
}

void enter_position_route() {
    routes().on_success(location_response, [](const http_response& answer) {
        if (has(answer.response_data, "data")) api_parser_location(answer.response_data["data"]);
    });
    routes().in_replay.successes.insert(location_response);
}

}  // namespace lumora
