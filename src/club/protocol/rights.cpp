/*
 * Decides what a player may do in a club, from his own rank, the permissions that a manager
 * carries, the profile's review flag and his VIP level. `may` works out the shared conditions
 * first, and then one case combines them into the answer. Nothing is remembered between calls, so
 * a changed rank or permission counts from the next question on.
 */
#include "club/protocol/rights.h"

#include "core/app/profile.h"
#include "core/player/user_record.h"

namespace lumora {

namespace {

// Dismissing is older than its permission, and so is allowed unless it has been taken away.
bool grants(const manager_rules& rules, club_permission permission) {
    const auto found = rules.find(permission);
    if (permission == club_permission::managerDismissTable) return found == rules.end() || found->second != 0;
    // Here a missing entry refuses, and so does any value but 1. A value of 2 would still let a
    // manager dismiss tables, but not kick.
    return found != rules.end() && found->second == 1;
}

}  // namespace

bool may(const entered_club& me, club_right what, int member_rank) {
    using enum club_right;
    using enum club_permission;
    const bool owner = me.rank == CLUB_RANK_ID::creater;
    const bool manager = me.rank == CLUB_RANK_ID::manager;
    // Strictly above: a manager can't ban or kick another manager, whatever his permissions.
    const bool above = me.rank > member_rank;
    const bool released = !the_profile().isReviewVersion;
    const auto with = [&](club_permission needed) {
        // An owner passes without a look at the rules; below a manager they don't count at all.
        return owner || (manager && grants(me.managerRules, needed));
    };

    switch (what) {
        case keep_floors:
        case rename:
        case set_permissions:
        case write_remarks: return owner;
        case buy_cards: return owner && get_my_vip() == 0;
        case dismiss_table: return with(managerDismissTable);
        case watch: return me.watch;
        case edit_notice: return with(managerNotice);
        case see_members: return owner || manager;
        case see_partners: return owner || manager || me.is_partner;
        case see_absent_and_log:
        case see_statistics: return released && owner;
        case keep_groups: return released && with(managerForbiddenDesk);
        case manage: return above;
        case appoint: return above && owner;
        case ban: return above && with(managerBlack);
        case kick: return above && with(managerKick);
        case see_all_records: return released && (owner || manager);
        case clean_ranking: return with(managerCleanRecord);
    }
    // Every right returns in the switch, so only a value outside the enumeration gets here.
    return false;
}

}  // namespace lumora
