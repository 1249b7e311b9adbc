// The events that begin in this module and are heard by those behind it.
#pragma once

#include "session/events.h"

namespace lumora {

// The new room has been entered, or the floor's rule saved: the create dialog keeps the choices and closes.
inline constexpr event<> ui_notify_create_succes{"ui_notify_create_succes"};

// No word has come on whether the floor's rule is saved.
inline constexpr event<> ui_notify_rule_unheard{"ui_notify_rule_unheard"};

}  // namespace lumora
