// What this module brings to the client: the mail manager, and the route of the unread count.
#pragma once

#include "core/app/hooks.h"

namespace lumora {

void install_mail(module_hooks& hooks);

}  // namespace lumora
