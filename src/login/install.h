// What this module brings to the client: the log-in state, and the page of the web that dialogs show.
#pragma once

#include "core/app/hooks.h"

namespace lumora {

void install_login(module_hooks& hooks);

}  // namespace lumora
