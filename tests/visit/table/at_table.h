// What the steps at a table share, and GoogleTests that want the same.
#pragma once

#include "stand_in/hall.h"
#include "visit/steps.h"
#include "visit/table/game_at_table.h"

namespace lumora {

// While one lives, neither bots nor clocks of the table do anything.
class standstill {
public:
    explicit standstill(stand_in_table& table) : table(table) { table.later.halt(true); }
    ~standstill() { table.later.halt(false); }

private:
    stand_in_table& table;
};

// For reading a step's words: the number at that place; KEY=VALUE, or a KEY that is true.
int whole(std::span<const script_word> said, std::size_t at);
void set_member(nlohmann::json& object, const std::string& word);

// Where the client sits or was sent; else the last one that a step has seen him at.
stand_in_table& clients_table(visitor& who);

// Logs in, and waits until the room has let him in.
void enter_room(visitor& who, stand_in_room& room);

// Fails unless the screen comes to show the table as it is. The table stands still meanwhile.
void check_table(visitor& who);

// What is hidden of all that he needs, at a table where he has to decide; else nothing.
std::vector<std::string> hidden_from_decider(const visitor& who);

// The client's seat plays by pressing until so many rounds have ended.
void play_rounds(visitor& who, int rounds, bool cutting);

}  // namespace lumora
