// Whether a Dou Dizhu hand can answer a play, found by trying all that it can lay. It owes nothing to the
// client's hints, which are held against it.
#pragma once

#include "doudizhu/rules/cards.h"

namespace lumora {

bool can_beat(const card_bytes& hand, const card_bytes& played, int wild_card);

}  // namespace lumora
