// What this module brings to the client: the bare table, for each folder whose game does not replace it.
#pragma once

#include "core/app/hooks.h"

namespace lumora {

void install_table(module_hooks& hooks);

}  // namespace lumora
