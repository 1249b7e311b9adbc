// The answers to a player who binds or uses his phone: picture codes, SMS codes and the binding itself. They
// are the same at the log-in and in the hall, whose data objects pass everything they hear through here.
#pragma once

#include "session/events.h"

namespace lumora {

// Whether it was one of them.
bool hear_phone_answer(const http_response& answer);

}  // namespace lumora
