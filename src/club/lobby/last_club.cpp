#include "club/lobby/last_club.h"

#include "core/app/client.h"
#include "core/player/stored_settings.h"

namespace lumora {

namespace {

constexpr auto last_club_agid = "last_club_agid";

}  // namespace

int last_club() { return user_get_data(last_club_agid, 0); }

void remember_club(int agId) {
    user_storage_data(last_club_agid, agId);
    user_storage_data(last_agId_key, g_client.last_agId = agId);
}

void skip_last_club() { user_storage_data(last_club_agid, 0); }

void clear_last_club() {
    remember_club(0);
    user_storage_data(last_ruleId_key, g_client.last_ruleId = 0);
}

}  // namespace lumora
