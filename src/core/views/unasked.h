// For questions and notices that may come by themselves.
#pragma once

namespace lumora {

class view;

// Called by its opened(). What no press of the player has opened comes up under a finger that is busy with
// something else: for a moment it takes every touch and hears none.
void wait_unless_asked_for(view& question);

}  // namespace lumora
