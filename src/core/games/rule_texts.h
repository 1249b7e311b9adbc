// A room's rules in words: one short text a rule, in the order that each family of games is used to.
#pragma once

#include "core/games/game_rules.h"

namespace lumora::gt {

using rule_texts = std::vector<std::string>;

// The game's name and all texts, in one line.
std::string getRoomInfoStr(int game_id, const game_rules& rules);
rule_texts getRoomInfoTable(int game_id, const game_rules& rules);

rule_texts getTableMj(const game_rules& rules, int game_id, bool one_line = false);
rule_texts getTableDDZ(const game_rules& rules);
rule_texts getTableCDD(const game_rules& rules);

int getRoundNum(std::optional<int> round);
std::string getTableType(std::optional<int> tableType);
int getPlayerNumByIndex(std::optional<int> peopleNum);
std::string getGuiModelStr(std::optional<int> guiMode);
std::string getMaModelStr(int game_id, std::optional<int> maMode);

// Who pays for a room, by its `payType`; empty for a number that means nothing.
std::string PAY_TYPE_NAME_FUN(int payType);

struct room_size {
    int rounds;
    int seats;
};
room_size size_of_room(int game_id, const game_rules& rules);

}  // namespace lumora::gt
