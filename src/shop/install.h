// What this module brings to the client: the shop, the routes of its answers, and the welfare mall.
#pragma once

#include "core/app/hooks.h"

namespace lumora {

void install_shop(module_hooks& hooks);

}  // namespace lumora
