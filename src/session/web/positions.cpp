/*
 * Asks the web API for a player's position and, when it comes, tells first the record itself and
 * then the distance from this phone. The answer arrives through the route that
 * enter_position_route enters, so that must have run before an answer can be heard.
 */
#include "session/web/positions.h"

#include <nlohmann/json.hpp>

#include "core/app/client.h"
#include "core/app/notify_center.h"
#include "core/app/profile.h"
#include "core/player/user_record.h"
#include "core/views/texts.h"
#include "core/wire/endpoints.h"
#include "core/wire/read_json.h"
#include "core/wire/split_text.h"
#include "core/wire/web_query.h"
#include "engine/system/log.h"
#include "engine/system/settings.h"
#include "session/web/routes.h"

namespace lumora {

namespace {

constexpr auto location_response = "location_response";

// How far away another player is, from the answer with his position.
void api_parser_location(nlohmann::json& record) {
    const std::string told = read_text(record, "pos");
    if (told.empty()) return log_info("gps信息为空");
    const auto pos = api_split_string(told, ",");
    // A text with fewer than three parts still passes the record on; only the distance is left
    // out.
    if (pos.size() < 3) log_info("获取玩家位置信息失败!");
    g_notifyer->notify_ui_event(ui_notify_get_user_info, record);
    if (pos.size() < 3) return;

    // Longitude stands first on both sides. From "116.4,39.9,Main Road" come 116.4, 39.9 and the
    // address, and the city is told as 未知, since there is no fourth part.
    const geo_position theirs{std::atof(pos[0].c_str()), std::atof(pos[1].c_str())};
    const geo_position mine{settings().number("longitude"), settings().number("latitude")};
    g_notifyer->notify_ui_event(
        ui_notify_update_user_loaction,
        {.distance = format_distance(hooks().phone.calc_distance(mine, theirs) * 1000),
         .address = pos[2],
         .city = pos.size() > 3 ? pos[3] : "未知",
         .sign = read_text(record, "sign")});
}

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
    // Without its name here admit would drop the answer during a replay.
    routes().in_replay.successes.insert(location_response);
}

}  // namespace lumora
