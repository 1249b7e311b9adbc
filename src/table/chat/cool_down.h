// The ten seconds for which the chat or voice button rests after its use: grey and deaf, while its own
// picture is wiped back over it.
#pragma once

#include "engine/scene/node.h"

namespace lumora {

// A second one replaces the first.
void setBtnCD(node& button, const std::string& mask);

// Such a button takes touches from a seated player, unless it rests.
void refresh_talk_button(node& button);

// The room's rule `disableSticker` forbids faces, and in some games shuts the buttons altogether. Who
// `refuses` tells the player so.
bool talk_is_forbidden();
bool refuses_talk();
bool refuses_faces();

}  // namespace lumora
