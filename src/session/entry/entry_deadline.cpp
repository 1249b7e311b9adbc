/*
 * Starts a timer when the lock for connecting to a table's server goes up. When it runs out, the
 * entry is given up, unless the game scene is reached or the link is no longer kept up.
 */
#include "session/entry/entry_deadline.h"

#include "core/app/client.h"
#include "core/views/tell_player.h"
#include "session/entry/update_manager.h"
#include "session/links/network.h"

namespace lumora {

namespace {

void give_up_if_still_trying() {
    if (g_client.CURRENT_SCENE == app_state::game || !g_net->is_kept_up()) return;
    unlock_screen();
    give_up_entering();
}

}  // namespace

entry_deadline::entry_deadline() {
    listen(ui_notify_lock_screen, [this](const lock_request& lock) {
        if (lock.loading_name != connect_room_socket) return;
        // A renewed lock replaces the running timer.
        the_clock().cancel(due);
        due = the_clock().after(lock.timeout, give_up_if_still_trying);
    });
}

entry_deadline::~entry_deadline() { the_clock().cancel(due); }

}  // namespace lumora
