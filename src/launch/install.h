// What this module brings to the client: the first scene, which brings the client up to date and then
// launches the application.
#pragma once

#include "core/app/hooks.h"

namespace lumora {

void install_launch(module_hooks& hooks);

}  // namespace lumora
