#include "club/install.h"

#include "club/protocol/club_routes.h"

namespace lumora {

void install_club(module_hooks&) { enter_club_routes(); }

}  // namespace lumora
