// The players of the last table go on, and one of them has opened a room for all.
#pragma once

namespace lumora {

void invited_again(int table);  // asks the player, unless he is busy

}  // namespace lumora
