/*
 * Times the app's absences and asks for the player's location again after a longer one. Leaving
 * stores the wall-clock time, and the return compares it with short_absence: 4 seconds away do
 * nothing, 6 do.
 */
#include "launch/start/away_watch.h"

#include "core/app/launch_tools.h"
#include "core/app/notify_center.h"
#include "engine/system/clock.h"
#include "host/device/lua_bridge.h"

namespace lumora {

namespace {

constexpr double short_absence = 5;

// Where the player is may have changed, or he comes from the system's switch for it.
void ask_for_location() {
    // Once hasGotoGps is set, just a return with isGotoGps set asks again, and that mark is used
    // up here.
    if (!g_lua_bridge || (Launcher::values.hasGotoGps && !Launcher::values.isGotoGps)) return;
    Launcher::values.isGotoGps = false;
    the_clock().after(0.5, [] {
        if (g_lua_bridge) g_lua_bridge->open_location();
    });
}

}  // namespace

away_watch::away_watch()
    : leaves(events().listen(notify_app_background, [this] { background(); })),
      returns(events().listen(notify_app_resume, [this] { resume(); })) {}

void away_watch::background() {
    BACK_GROUND_TIME = the_world().wall();
    if (g_notifyer) g_notifyer->notify_ui_event(ui_notify_app_background);
}

void away_watch::resume() {
    // Set back to 0, so a second resume without a departure in between does nothing.
    const double left = std::exchange(BACK_GROUND_TIME, 0);
    if (left > 0 && the_world().wall() - left > short_absence) ask_for_location();
}

}  // namespace lumora
