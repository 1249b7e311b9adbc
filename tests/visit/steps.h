// The words that a visit's script may begin a line with. A group of them is a table in a file of its own; all
// tables are listed in steps.cpp.
#pragma once

#include <nlohmann/json_fwd.hpp>

#include "visit/script.h"
#include "visit/visitor.h"

namespace lumora {

struct visit_step {
    std::string_view word;
    std::string_view usage;  // what follows the word, and what it does
    int least_words;         // that must follow
    void (*run)(visitor& who, std::span<const script_word> words);
    bool before_start = false;  // prepares what the client will meet when it starts
};

// What a player does and sees.
const std::vector<visit_step>& screen_steps();
// What the phone under the client does, where a script plays it.
const std::vector<visit_step>& phone_steps();
// The stand-in servers, and what becomes of the links to them.
const std::vector<visit_step>& server_steps();
// The way to a lobby that is free of dialogs.
const std::vector<visit_step>& lobby_steps();
// What happens in its clubs.
const std::vector<visit_step>& club_steps();
// A table of the stand-in hall, and playing at it.
const std::vector<visit_step>& table_steps();
// Its bots, its dealer, and what it was told.
const std::vector<visit_step>& bot_steps();
// Single moves and cards of the player there.
const std::vector<visit_step>& hand_steps();
// A mahjong table at its fullest.
const std::vector<visit_step>& mahjong_steps();
// What the hall has brought out since the client was packaged.
const std::vector<visit_step>& update_steps();
// The books of the stand-in hall, and the browser in which a player pays.
const std::vector<visit_step>& shop_steps();

// Walks at random, and what a long evening must not pile up.
const std::vector<visit_step>& wander_steps();
// Screens that nothing in the client opens.
const std::vector<visit_step>& dormant_steps();
// For those who draw screens.
const std::vector<visit_step>& layout_steps();

double number(const script_word& word);            // fails the step where it is none
nlohmann::json value_of(const script_word& word);  // as JSON, else as a text

class stand_in_hall;
stand_in_hall& open_hall(visitor& who);  // the visit's own, with the client pointed at it
void log_in(visitor& who);

const visit_step* find_step(std::string_view word);
std::string all_usages();

}  // namespace lumora
