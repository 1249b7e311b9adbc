/*
 * Fills the hook for awards, so that callers can open reward_ani without including it.
 */
#include "widgets/install.h"

#include "widgets/rewards/reward_ani.h"

namespace lumora {

void install_widgets(module_hooks& hooks) {
    hooks.open.reward_ani = [](node& scene, const granted& won) { open<reward_ani>(scene, won); };
}

}  // namespace lumora
