/*
 * Checks which club rights follow from a player's rank, permissions, partner and watch flags, and
 * from the rank of the person acted on. Every test asks may() through rights_of, which collects
 * the granted rights into a set, so a right too many fails as surely as one too few. Expectations
 * are written as differences from a known set, with without() taking away what is already
 * accounted for.
 */
#include "club/protocol/rights.h"

#include <gtest/gtest.h>

#include "core/app/profile.h"

namespace lumora {
namespace {

using enum club_right;
using enum club_permission;
using namespace CLUB_RANK_ID;
using rights = std::set<club_right>;

rights rights_of(const entered_club& me, int towards = common) {
    rights all;
    // Walks the enum by number, so clean_ranking has to stay its last value; a right added behind
    // it would not be asked for.
    for (int each = 0; each <= int(clean_ranking); ++each)
        if (may(me, club_right(each), towards)) all.insert(club_right(each));
    return all;
}

rights without(rights all, const rights& less) {
    for (club_right each : less) all.erase(each);
    return all;
}

// Naming a permission with 0 is not the same as leaving it out: without any named, a manager may
// still dismiss tables.
const manager_rules none = {{managerNotice, 0}, {managerKick, 0},         {managerCleanRecord, 0},
                            {managerBlack, 0},  {managerDismissTable, 0}, {managerForbiddenDesk, 0}};
const rights of_any_manager = {see_members, see_partners, manage, see_all_records};

TEST(club_rights, a_member_has_none_whatever_managers_may) {
    manager_rules all = none;
    for (auto& [permission, value] : all) value = 1;
    EXPECT_EQ(rights_of({.rank = common, .managerRules = all}), rights{});
    EXPECT_EQ(rights_of({.rank = common, .is_partner = true, .watch = true}), (rights{see_partners, watch}));
}

TEST(club_rights, each_permission_gives_a_manager_one_more) {
    EXPECT_EQ(rights_of({.rank = manager, .managerRules = none}), of_any_manager);
    for (auto [permission, right] : {std::pair{managerNotice, edit_notice},
                                     {managerKick, kick},
                                     {managerCleanRecord, clean_ranking},
                                     {managerBlack, ban},
                                     {managerDismissTable, dismiss_table},
                                     {managerForbiddenDesk, keep_groups}}) {
        entered_club me{.rank = manager, .managerRules = none};
        // Each round starts again from none, so exactly one permission is on.
        me.managerRules[permission] = 1;
        EXPECT_EQ(without(rights_of(me), of_any_manager), rights{right}) << int(permission);
    }
}

TEST(club_rights, of_permissions_that_are_not_named_only_dismissing_holds) {
    EXPECT_EQ(without(rights_of({.rank = manager}), of_any_manager), rights{dismiss_table});
}

TEST(club_rights, the_owner_needs_no_permission_and_nobody_touches_his_equal) {
    const entered_club owner{.rank = creater, .managerRules = none, .watch = true};
    const rights all = rights_of(owner, manager), over_members = {manage, appoint, ban, kick};
    // The owner has the whole enum although every permission here is 0.
    EXPECT_EQ(all.size(), int(clean_ranking) + 1);
    EXPECT_EQ(rights_of(owner, creater), without(all, over_members));

    const entered_club me{.rank = manager, .managerRules = {{managerKick, 1}, {managerBlack, 1}}};
    // Towards another manager, kick and ban are lost although both permissions are on, and manage
    // with them.
    EXPECT_EQ(rights_of(me, manager), without(rights_of(me), over_members));
}

TEST(club_rights, a_store_s_review_hides_tabs_even_from_the_owner) {
    const rights all = rights_of({.rank = creater});
    the_profile().isReviewVersion = true;
    const rights left = rights_of({.rank = creater});
    // The profile is shared by the whole process, so the flag is put back before the next test
    // runs.
    the_profile().isReviewVersion = false;
    EXPECT_EQ(without(all, left), (rights{see_absent_and_log, keep_groups, see_all_records, see_statistics}));
}

}  // namespace
}  // namespace lumora
