// Enters the routes of the clubs' requests, and the way in for those who stand before this module.
#pragma once

namespace lumora {

struct module_hooks;

void install_club(module_hooks& hooks);

}  // namespace lumora
