/*
 * Puts the client's global records back to their initial values in place, so that references to
 * them stay valid.
 */
#include "core/client.h"

#include "core/launch_tools.h"
#include "core/room_users.h"
#include "core/stored_settings.h"
#include "core/user_cache.h"
#include "core/user_record.h"

namespace lumora {

void forget_run() {
    g_client = {};
    Launcher::values = {};
    forget_user_record();
    g_notes = {};
    g_room = {};
    UserCacheMgr = {};
}

}  // namespace lumora
