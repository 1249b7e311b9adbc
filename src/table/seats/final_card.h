// A player's card in the final result of any game: warm where he has gained, with his name, total and marks.
// His head and the figures below it are the game's own.
#pragma once

#include "engine/scene/image.h"
#include "engine/scene/text.h"

namespace lumora {

struct final_card {
    int userId;
    std::string nickname;
    std::int64_t totalScore;
    bool is_owner;
    bool is_winner;
};

// The card has `label_name`, `label_id`, `im_creator` and `im_winner`.
void show_final_card(image& card, label& total, const final_card& player);

// At a share of the screen's width, and smaller where that is narrow.
void place_final_card(node& card, float across);

}  // namespace lumora
