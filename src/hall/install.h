// What this module brings to the client: the hall state, and the tables while they have no modules of their
// own.
#pragma once

#include "core/app/hooks.h"

namespace lumora {

void install_hall(module_hooks& hooks);

}  // namespace lumora
