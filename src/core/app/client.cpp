/*
 * Puts fresh objects over the globals, so that their initial values hold again, and lets go of the
 * old `log_in` token.
 */
#include "core/app/client.h"

#include "core/app/launch_tools.h"
#include "core/player/replay_content.h"
#include "core/player/room_users.h"
#include "core/player/table_values.h"
#include "core/player/user_cache.h"
#include "core/player/user_record.h"

namespace lumora {

void forget_run() {
    g_client = {};
    Launcher::values = {};
    forget_user_record();
    g_room = {};
    changeable_table = {};
    g_record_data = {};
    UserCacheMgr = {};
}

}  // namespace lumora
