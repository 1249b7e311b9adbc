// The seat that the player himself has at a card table.
#pragma once

namespace lumora {

bool is_played_for();  // by the server, until he cancels the trusteeship

}  // namespace lumora
