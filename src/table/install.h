// What this module brings to the client: how web answers are taken at a table. The games install the tables.
#pragma once

#include "core/app/hooks.h"

namespace lumora {

void install_table(module_hooks& hooks);

}  // namespace lumora
