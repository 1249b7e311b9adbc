#include "hall/coins/next_match.h"

#include <nlohmann/json.hpp>

#include "core/app/client.h"
#include "core/app/notify_center.h"
#include "core/player/room_users.h"
#include "core/wire/read_json.h"
#include "hall/coins/coin_levels.h"
#include "session/entry/room_entry.h"
#include "session/links/network.h"

namespace lumora {

namespace {

bool comes_for_next_match = false;

// The room that was left is still the stored one. A club seats by its rules; who has come to the table by a
// way that doesn't name one, a log-in for instance, chooses there himself.
void ask_for_match() {
    const int club = get_game_info().value("agId");
    if (club > 0 && g_client.last_ruleId == 0)
        g_notifyer->replace_app_scene(app_state::hall);
    else if (club > 0)
        api_join_room_check({{"gameId", g_client.game_id}, {"agId", club}, {"ruleId", g_client.last_ruleId}},
                            g_game_check_type::quick_join_club_game);
    else
        gt::play_coin_game({.gameId = g_client.game_id, .level = get_game_info().value("tableType")});
}

}  // namespace

void next_match::enter() {
    way = ways::anew;
    ask_for_match();
}

bool next_match::goes_back(const nlohmann::json& table) {
    if (way != ways::anew || read_int(table, "gameId") != g_client.game_id) return false;
    way = ways::back;
    return_to_table(table);
    return true;
}

void next_match::is_back() const { comes_for_next_match = has_gone_back(); }

bool take_wish_for_next_match() { return std::exchange(comes_for_next_match, false); }

void next_match::enter_after_all() {
    way = ways::last;
    g_net->ws_close();
    ask_for_match();
}

}  // namespace lumora
