// What each screen of the hall has to show. The screen itself tells only what the player has chosen there: a
// club, a floor, a tab.
#pragma once

#include "stand_in/clubs/clubs.h"
#include "visit/truth/facts.h"

namespace lumora {

screen_truth truth_of_lobby(stand_in_hall& hall, const node& screen);
screen_truth truth_of_coin_hall(stand_in_hall& hall, const node& screen);
screen_truth truth_of_club(stand_in_hall& hall, const node& screen);
screen_truth truth_of_table(stand_in_hall& hall, const node& screen);
screen_truth truth_of_records(stand_in_hall& hall, const node& screen);
screen_truth truth_of_members(stand_in_hall& hall, const node& screen);
screen_truth truth_of_shop(stand_in_hall& hall, const node& screen);
screen_truth truth_of_mail(stand_in_hall& hall, const node& screen);

std::vector<fact> balances_of(const stand_in_player& me);
// The one whose lobby this is, or on whose lobby this dialog stands; null where it is no more.
stand_in_club* club_of(stand_in_hall& hall, const node& screen);
// The rule of the table, the floor or the button that a finger has touched in a club's lobby; 0 for any.
std::optional<int> rule_pointed_at(stand_in_hall& hall, const node& lobby, const node& touched);

}  // namespace lumora
