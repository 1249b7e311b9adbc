#include "core/app/client.h"

#include "core/app/launch_tools.h"
#include "core/player/replay_content.h"
#include "core/player/room_users.h"
#include "core/player/stored_settings.h"
#include "core/player/user_cache.h"
#include "core/player/user_record.h"

namespace lumora {

void forget_run() {
    g_client = {};
    Launcher::values = {};
    forget_user_record();
    g_notes = {};
    g_room = {};
    g_record_data = {};
    UserCacheMgr = {};
}

}  // namespace lumora
