// What this module brings to the client: the routes of all activities, and the way from the shop to the
// vouchers.
#pragma once

#include "core/app/hooks.h"

namespace lumora {

void install_activities(module_hooks& hooks);

}  // namespace lumora
