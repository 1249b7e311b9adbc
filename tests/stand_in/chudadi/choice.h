// Which plays of Chu Dadi are allowed, and which a bot makes.
#pragma once

#include "table/cards/card_logic.h"

namespace lumora {

// Any play may lead, when there is nothing to beat.
bool cdd_may_follow(const card_bytes& play, const card_bytes& to_beat);

// What the Tips button raises first; nothing when it would pass.
card_bytes cdd_first_hint(const card_bytes& hand, const card_bytes& to_beat, bool next_has_one);

// The longest combination, and of those the one that starts lowest. `with`: a card that must be in it, or 0.
card_bytes cdd_lead(const card_bytes& hand, int with, bool next_has_one);

}  // namespace lumora
