// What this module brings to the client: both connections, web requests and players' pictures.
#pragma once

#include "core/app/hooks.h"

namespace lumora {

void install_session(module_hooks& hooks);

}  // namespace lumora
