/*
 * Keeps the way back in three places: the last table's club and rule in g_client and in storage,
 * the last visited club in storage alone, the replay's origin in memory alone.
 */
#include "core/player/way_back.h"

#include "core/app/client.h"
#include "core/player/stored_settings.h"

namespace lumora {

namespace {

std::optional<replay_origin> of_replay;

}  // namespace

void set_last_agId(int agId) { user_storage_data(last_agId_key, g_client.last_agId = std::max(agId, 0)); }

void set_last_ruleId(int ruleId) { user_storage_data(last_ruleId_key, g_client.last_ruleId = ruleId); }

int last_club() { return g_client.last_agId > 0 ? g_client.last_agId : user_get_data(last_club_agid_key, 0); }

void remember_club(int agId) {
    user_storage_data(last_club_agid_key, agId);
    set_last_agId(agId);
}

void skip_club(int agId) {
    // The table's club goes first, so that last_club() then shows the stored one: with table 7 and
    // stored 3, skipping 7 leaves 3.
    if (g_client.last_agId == agId) set_last_agId(0);
    if (last_club() == agId) remember_club(0);
}

void clear_last_club() {
    remember_club(0);
    set_last_ruleId(0);
}

void set_replay_origin(replay_origin origin) { of_replay = std::move(origin); }

std::optional<replay_origin> take_replay_origin() { return std::exchange(of_replay, {}); }

bool leads_back_to_club() { return (of_replay ? of_replay->agId : g_client.last_agId) > 0; }

void forget_way_back() {
    set_last_agId(0);
    set_last_ruleId(0);
    of_replay.reset();
}

}  // namespace lumora
