// What this module brings to the client: the hall state.
#pragma once

#include "core/app/hooks.h"

namespace lumora {

void install_hall(module_hooks& hooks);

}  // namespace lumora
