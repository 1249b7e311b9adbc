// What this module brings to the client: the phone, the native bridge and the store channel.
#pragma once

#include "core/app/hooks.h"

namespace lumora {

void install_host(module_hooks& hooks);

}  // namespace lumora
