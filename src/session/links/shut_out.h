// A server has ended the player's session: his account has logged in on another phone, or the hall has forced
// him off. From then until the log-out no link connects, no answer of the web API is acted on, and whatever
// screen stands shows one box and no lock: it is the only way on.
#pragma once

#include "core/events.h"

namespace lumora {

void shut_out(const std::string& why);
msg_box_data shut_out_box();

}  // namespace lumora
