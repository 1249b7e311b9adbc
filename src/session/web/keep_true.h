// What an open screen shows is the hall's, and may change while no word of it comes through. Each screen says
// here how it asks for that:
//     request_sheet();                    // now, as the player waits for it
//     keep_true(*this, request_sheet);    // and again by itself
#pragma once

#include "engine/scene/events.h"

namespace lumora {

// A server has said no to something that the player asked for.
inline constexpr event<> ui_notify_refused{"ui_notify_refused"};

// Asks anew once the center's link is back, with the hall's new day, and when a refusal has shown that the
// player acted on something that isn't so. That is an errand: it locks nothing, tells no failure, and is
// repeated until it is answered. What no push tells of is asked for every so many seconds too.
// The function that comes back is for any further reason, such as a push that says only that something has
// changed; it may be called after the screen has gone.
std::function<void()> keep_true(node& screen, std::function<void()> ask);
std::function<void()> keep_true(node& screen, double every, std::function<void()> ask);

}  // namespace lumora
