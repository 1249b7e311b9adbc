// What raw cards can be played as when wild ones among them stand for others. Players send the cards that
// they raised; everybody then sees the play in such a form.
#pragma once

#include "doudizhu/rules/plays.h"

namespace lumora {

struct shown_play {
    card_type type = card_type::CT_ERROR;
    card_bytes cards;  // with substitutes in the place of wild cards
};

// The first that is found: a soft bomb, then whatever has the highest substitutes.
shown_play api_get_card_type(const card_bytes& cards, int wild_card);

// All of them. Several wild cards can make many: a straight in the second place is the last.
std::vector<shown_play> api_get_card_types(const card_bytes& cards, int wild_card);

}  // namespace lumora
