// Who holds what at any step of a recorded round of a card game. Replays draw this after a step back, when
// the step itself may say nothing of hands.
#pragma once

#include "table/cards/card_logic.h"

namespace lumora {

// A server's list without what is no card, back or substitute, and never longer than a deck.
card_bytes sound_cards(const card_bytes& listed);

// The same of a list in its JSON.
card_bytes read_cards(const nlohmann::json& from, std::string_view key);

// By seat: as the last play or landlord step up to this entry left them, else as dealt. Entries of the
// recording count from 1, the room.
std::map<int, card_bytes> recorded_hands(int entry);

}  // namespace lumora
