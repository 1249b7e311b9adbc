// How the clubs' paths are served: to members only, and as far as their rank goes.
#pragma once

#include "core/app/kinds.h"
#include "stand_in/answers.h"
#include "stand_in/clubs/clubs.h"

namespace lumora {

// A question of a member about his club.
struct club_call {
    stand_in_hall& hall;
    stand_in_club& club;
    const stand_in_member me;
    const web_question& asked;

    int number(const std::string& field) const { return number_asked(asked, field); }
    bool is_owner() const { return me.rank == CLUB_RANK_ID::creater; }
    // The owner has every permission, and a manager those that he was given.
    bool is_permitted(const char* field, int if_unset = 0) const {
        return is_owner() ||
               (me.rank == CLUB_RANK_ID::manager && club.managerRules.value(field, if_unset) != 0);
    }
};

using club_route = std::function<nlohmann::json(const club_call&)>;

inline nlohmann::json not_permitted() { return refused("您没有权限进行此操作"); }

nlohmann::json call_club(stand_in_hall& hall, const web_question& asked, int agId, int least_rank,
                         const club_route& how);
// For the club in the query's `agId`.
void serve_club(stand_in_hall& hall, const std::string& path, int least_rank, club_route how);

nlohmann::json rule_record(const stand_in_rule& rule);
std::string encoded_name(const stand_in_club& club);  // as forms have it: a blank is a plus
std::int64_t this_second();

void serve_club_lobbies(stand_in_hall& hall);
void serve_club_tables(stand_in_hall& hall);
void serve_club_members(stand_in_hall& hall);
void serve_club_operations(stand_in_hall& hall);
void serve_club_records(stand_in_hall& hall);

}  // namespace lumora
