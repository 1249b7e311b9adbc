// Books of single subjects that others must be able to read, and to change while a client runs: whoever
// compares a screen with the hall, and whoever is at work there meanwhile. Each is defined by its subject.
#pragma once

#include "stand_in/hall.h"

namespace lumora {

nlohmann::json& mails_of(stand_in_hall& hall);
void deliver_mail(stand_in_hall& hall, const char* title,
                  const char* rewards);  // unread; the center tells of it

std::string& lobby_notice(stand_in_hall& hall);  // of the operators

int& gifts_left(stand_in_hall& hall, int id);  // today, of those that vouchers buy

nlohmann::json levels_of(stand_in_hall& hall, int game_id);
std::set<std::pair<int, int>>& closed_levels(stand_in_hall& hall);  // by game and level

}  // namespace lumora
