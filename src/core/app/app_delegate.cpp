/*
 * Answers the app's coming to the front, going to the back and quitting, with notices to the other
 * parts and care for the connections. background() notes the time, and resume() measures the
 * absence by it. The hall's notices go out in any case, the others just while the game server's
 * link isn't down.
 */
#include "core/app/app_delegate.h"

#include "core/app/app_frame.h"
#include "core/app/hooks.h"
#include "core/app/notify_center.h"
#include "core/player/table_values.h"
#include "core/views/tell_player.h"
#include "engine/browser.h"
#include "engine/scene/node.h"
#include "engine/screen.h"
#include "engine/system/clock.h"

namespace lumora {

namespace {

constexpr std::int64_t longest_absence = 60;  // seconds that a game server's connection may go unwatched

std::int64_t wall_seconds() { return std::int64_t(the_world().wall()); }

}  // namespace

appdelegate::appdelegate() {
    g_app = this;
    listen(notify_app_resume, [this] { resume(); });
    listen(notify_app_background, [this] { background(); });
    listen(notify_app_quit, [this] { quit(); });
    listen(notify_app_no_browser,
           [] { show_box("打不开浏览器，请检查系统的默认浏览器！", fairy_type::cry); });
}

appdelegate::~appdelegate() { g_app = nullptr; }

void appdelegate::run() { g_app_frame->run(); }

void appdelegate::resume() {
    g_notifyer->notify_ui_event(ui_notify_event_user_enterforeground_hall);
    if (node* scene = the_screen().scene())
        scene->after(0.5, [] { g_notifyer->notify_ui_event(ui_notify_linkPage_open_scene); });

    if (hooks().game_server.state() == link_flag::down) return;
    g_notifyer->notify_ui_event(ui_notify_event_user_enterforeground);

    // 0 means that no absence is noted. Gone at 1000 and back at 1059, the link is left alone; at
    // 1060 the reading starts.
    if (in_background_time_stamp == 0 || wall_seconds() - in_background_time_stamp < longest_absence) return;
    in_background_time_stamp = 0;
    reading.run(false);
}

// The link check finds the closed socket and asks for the table anew, unless that has come to its end
// meanwhile.
void appdelegate::renew_link() {
    reading.stop();
    if (!g_table.g_game_over) hooks().game_server.close_with_heart();
}

void appdelegate::background() {
    g_notifyer->notify_ui_event(ui_notify_event_user_enterbackground_hall);
    // Noted before the link is looked at, so the time is kept even when that is down.
    in_background_time_stamp = wall_seconds();
    if (hooks().game_server.state() == link_flag::down) return;
    g_notifyer->notify_ui_event(ui_notify_event_user_enterbackground);
}

void appdelegate::quit() {
    // The connections are closed before the exit, which comes last because nothing after it can be
    // counted on to run.
    uninit();
    hooks().center_server.close();
    hooks().game_server.close();
    hooks().phone.exit();
}

}  // namespace lumora
