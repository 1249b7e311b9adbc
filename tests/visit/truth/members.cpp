// The people of a club, as its owner and managers see them.
#include "core/app/kinds.h"
#include "visit/truth/screens.h"

namespace lumora {

namespace {

std::string job_of(const stand_in_member& member) {
    if (member.rank == CLUB_RANK_ID::creater) return "圈主";
    if (member.rank == CLUB_RANK_ID::manager) return member.partner ? "副馆主&合伙人" : "管理员";
    return member.banned ? "禁止游戏" : member.partner ? "合伙人" : "成员";
}

// The banned and the absent come at once.
listed members_on(stand_in_hall& hall, const stand_in_club& club, const node& screen) {
    const bool shows_banned = shown_on(screen, "layer_3");
    listed members{.prefix = "member_", .comes_in_pages = !shows_banned};
    for (const stand_in_member& one : club.members) {
        if (shows_banned && !one.banned) continue;
        auto& row = members.rows[one.userId] = {{"label_name", hall.players.at(one.userId).nickname},
                                                {"label_id", "ID:" + std::to_string(one.userId)}};
        if (!shows_banned) row.push_back({"label_job", job_of(one)});
    }
    return members;
}

// Who has applied more than once has a row for each time.
listed applicants_of(stand_in_hall& hall, const stand_in_club& club) {
    listed applicants{.prefix = "applicant_", .comes_in_pages = true};
    for (const stand_in_application& one : club.applications) {
        const fact name{"label_name", hall.players.at(one.userId).nickname};
        const auto [row, is_first] = applicants.rows.try_emplace(one.userId, std::vector{name});
        if (is_first)
            row->second.push_back({"bt_agree", one.status == 0});
        else
            row->second = {name};
    }
    return applicants;
}

// By slot, of which a free one reads as empty.
listed groups_of(const stand_in_club& club, const node& screen) {
    listed groups{"group_"};
    if (!shown_on(screen, "layer_6")) return groups;
    for (const auto& [id, members] : club.groups)
        for (std::size_t slot = 0; slot < 4; ++slot)
            groups.rows[id].push_back(
                {"userinfo_" + std::to_string(slot + 1) + "/label_id",
                 slot < members.size() ? "ID:" + std::to_string(members[slot]) : std::string()});
    return groups;
}

}  // namespace

screen_truth truth_of_members(stand_in_hall& hall, const node& screen) {
    stand_in_club* club = club_of(hall, screen);
    const stand_in_member* me = club ? club->member(hall.my_id) : nullptr;
    if (!me || me->rank < CLUB_RANK_ID::manager) return {};  // he is told nothing more of them
    return {{}, {members_on(hall, *club, screen), applicants_of(hall, *club), groups_of(*club, screen)}};
}

}  // namespace lumora
