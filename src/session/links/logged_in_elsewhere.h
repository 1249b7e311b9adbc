// The account has logged in on another phone. From the center's word of it until the log-out no link
// connects, no answer of the web API is acted on, and whatever screen stands shows one box and no lock: it is
// the only way on.
#pragma once

#include "core/events.h"

namespace lumora {

void hear_of_login_elsewhere();
bool is_logged_in_elsewhere();
msg_box_data login_elsewhere_box();

}  // namespace lumora
