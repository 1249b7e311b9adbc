// Who may do what in a club. Every screen asks here before it offers something; the server decides again.
#pragma once

#include "club/protocol/club_records.h"

namespace lumora {

enum class club_right {
    // in the lobby
    keep_floors,
    buy_cards,
    dismiss_table,
    watch,
    // in the settings
    edit_notice,
    rename,
    set_permissions,  // and the two switches
    // with members
    see_members,  // and their applications and remarks
    see_partners,
    see_absent_and_log,
    keep_groups,
    write_remarks,
    // with one member, whose rank counts
    manage,
    appoint,
    ban,
    kick,
    // in the records
    see_all_records,  // and the ranking
    see_statistics,   // and the log of cleanings
    clean_ranking,
};

bool may(const entered_club& me, club_right what, int member_rank = CLUB_RANK_ID::common);

}  // namespace lumora
