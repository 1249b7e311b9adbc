// What a screen of the hall has to show, told in the screen's own words. Each screen has a table of facts in
// a file beside this one, and a line in judge.cpp. The truth comes from the stand-in's books and the screen
// from its nodes: nothing here asks the client's model.
#pragma once

#include "stand_in/hall.h"
#include "visit/visitor.h"

namespace lumora {

// Of one node below the screen, by its path: what it reads, or whether it shows. One that does not show reads
// as empty, and a cut name as the whole.
struct fact {
    std::string path;
    std::variant<std::string, bool> truth;
};

// Rows, cards and tabs that are named after what they tell of, such as table_500101.
struct listed {
    std::string prefix;
    std::map<int, std::vector<fact>> rows;
    bool comes_in_pages = false;  // what is missing may be on the next
};

struct screen_truth {
    std::vector<fact> facts;
    std::vector<listed> lists = {};
};

// Below the screen, but not in a dialog that stands on it; null where it does not show.
const node* shown_on(const node& screen, std::string_view path);
std::string text_on(const node& screen, std::string_view path);

// The first thing that is not so, in words; else empty. Lists are leafed through to their end.
std::string differs(const node& screen, const screen_truth& truth);

}  // namespace lumora
