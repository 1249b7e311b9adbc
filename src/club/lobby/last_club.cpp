/*
 * Keeps the last club twice, in the stored settings and through set_last_agId(); skipping clears
 * the first alone, clearing resets both.
 */
#include "club/lobby/last_club.h"

#include "core/player/stored_settings.h"
#include "core/player/way_back.h"

namespace lumora {

int last_club() { return user_get_data(last_club_agid_key, 0); }

void remember_club(int agId) {
    user_storage_data(last_club_agid_key, agId);
    set_last_agId(agId);
}

void skip_last_club() { user_storage_data(last_club_agid_key, 0); }

void clear_last_club() {
    remember_club(0);
    set_last_ruleId(0);
}

}  // namespace lumora
