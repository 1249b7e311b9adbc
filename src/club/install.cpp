/*
 * Enters the club routes, then fills the hook through which open_club_view() is reached.
 */
#include "club/install.h"

#include "club/open_club.h"
#include "club/protocol/club_routes.h"
#include "core/app/hooks.h"

namespace lumora {

void install_club(module_hooks& hooks) {
    enter_club_routes();
    hooks.open.club_view = open_club_view;
}

}  // namespace lumora
