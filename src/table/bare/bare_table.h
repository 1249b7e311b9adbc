// A table with all that is common and no game on it: players come, talk, vote and leave. It serves each
// folder whose game is not installed.
#pragma once

#include "core/app/hooks.h"

namespace lumora {

void install_bare_tables(module_hooks& hooks);

}  // namespace lumora
