// What this module brings to the client: the hall and again states, their routes, and the feature switches.
#pragma once

#include "core/app/hooks.h"

namespace lumora {

void install_hall(module_hooks& hooks);

}  // namespace lumora
