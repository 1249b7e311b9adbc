// What can be chosen for a room of each game. One entry describes a row once, and screen, cache and the
// rules that are sent all follow it.
#pragma once

namespace lumora {

class rule_choices;

// A row holds a number: which of its options is chosen, from 1, or 0 for off.
enum class row_kind {
    buttons,     // one of several, never off
    toggle,      // one option
    multiplier,  // off, or one of a list that drops down
};

struct row_option {
    std::string name;
    int value = 0;  // as it travels
    int room_cards = 0;
};

// Why an option can't be had beside the other choices.
struct objection {
    int instead = 0;        // what becomes of it where it was chosen already
    std::string text = {};  // none: the row takes no touches
    double seconds = 1.5;
};

struct rule_row {
    row_kind kind;
    std::string key;     // in the cache
    std::string node;    // of buttons: their group, and their name without its number
    std::string member;  // of the room's rules
    std::vector<row_option> options;
    int preset = 0;
    int off = 0;  // what travels while it is off

    std::string caption = {};    // these three of multipliers only
    std::string drop_down = {};  // the node of the list
    bool lists_while_off = true;

    // Changes this value of an earlier row's member into its own, while it is on and shown.
    std::optional<int> refines = {};
    bool grows = true;          // under the finger
    std::string excludes = {};  // key of the toggle that goes off when this one goes on
    bool (*shown)(const rule_choices&) = nullptr;
    std::optional<objection> (*refuses)(const rule_choices&, int option) = nullptr;
};

struct game_rows {
    std::string layout;
    std::vector<rule_row> rows;
    std::vector<std::pair<std::string, int>> fixed = {};  // members that nobody chooses
};

game_rows rows_of_game(int game_id);  // of a room-card game

inline constexpr const char* robots_key = "robote_select_index";

}  // namespace lumora
