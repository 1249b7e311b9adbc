/*
 * Fills in what a request for a seat says about player and client, and keeps each game's package
 * version in the user's stored data, under a key made from its id.
 */
#include "session/entry/entry_request.h"

#include <iomanip>
#include <nlohmann/json.hpp>

#include "core/app/client.h"
#include "core/app/launch_tools.h"
#include "core/player/stored_settings.h"
#include "core/player/user_record.h"
#include "engine/system/settings.h"

namespace lumora {

namespace {

std::string version_key(int game_id) { return "v_" + std::to_string(game_id); }

}  // namespace

std::string get_game_version(int game_id) { return user_get_data(version_key(game_id), "0"); }

void set_game_version(int game_id, const std::string& version) {
    user_storage_data(version_key(game_id), version);
}

std::string my_gps() {
    if (!g_client.Gps_states) return "";
    std::ostringstream text;
    // The precision counts all digits, not only those after the point, and holds for both numbers.
    // The default of six would turn 123.456789 into 123.457.
    text << std::setprecision(14) << settings().number("longitude") << "," << settings().number("latitude");
    return text.str();
}

void complete_entry_request(nlohmann::json& request, int game_id) {
    request["sid"] = get_my_sid();
    request["gps"] = my_gps();
    request["clientVersion"] = get_game_version(game_id);
    request["hcVersion"] = g_version;
}

}  // namespace lumora
