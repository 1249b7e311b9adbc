// Enters the routes of the clubs' requests.
#pragma once

namespace lumora {

struct module_hooks;

void install_club(module_hooks& hooks);

}  // namespace lumora
