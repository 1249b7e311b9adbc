// What this module brings to the client: the awards that fly into the balances.
#pragma once

#include "core/app/hooks.h"

namespace lumora {

void install_widgets(module_hooks& hooks);

}  // namespace lumora
