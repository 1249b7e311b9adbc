/*
 * Builds the process-wide objects into one list and takes them down from its back, so that each
 * can count on those made before it. boot() prepares the screen and the search paths, then hands
 * over to the launch hook or goes straight to lanuch(), which makes the rest and starts the app
 * frame. Both run guarded, and a failure inside skips the steps that remain.
 */
#include "core/app/application.h"

#include "core/app/app_delegate.h"
#include "core/app/app_frame.h"
#include "core/app/client.h"
#include "core/app/crash_report.h"
#include "core/app/notify_center.h"
#include "core/games/catalogue.h"
#include "core/games/game_switch.h"
#include "core/views/audio_manager.h"
#include "core/views/resources.h"
#include "core/views/screen_adapter.h"
#include "engine/drawing/picture.h"
#include "engine/scene/node.h"
#include "engine/screen.h"
#include "engine/system/files.h"
#include "engine/system/guard.h"
#include "engine/system/log.h"

namespace lumora {

namespace {

application* running = nullptr;

}  // namespace

application& the_application() { return *running; }

module_hooks& hooks() { return running->hooks; }

application::application() {
    running = this;
    forget_run();
}

application::~application() {
    // The running state exits first, while the objects it works with still exist.
    if (g_app_frame) g_app_frame->end();
    if (!made.empty()) clear_screen();
    // The pending callback holds `this` and must not fire after the end.
    if (freeing) the_clock().cancel(freeing);
    ended.clear();
    while (!made.empty()) made.pop_back();
    forget_run();
    // Has to come before `running` is cleared, because report_error reaches the hooks through it.
    set_error_hook({});
    the_profile().isReviewVersion = under_review;
    running = nullptr;
}

// Views may still need everybody while they leave.
void application::clear_screen() {
    for (node* scene : {the_screen().next_scene(), the_screen().scene()})
        if (scene) scene->remove_children();
}

void application::boot() {
    guarded("pretreatment app error,reason is ", [this] {
        auto adapter = std::make_shared<screen_adapter>();
        made.push_back(adapter);
        adapter->initDesignResolution();
        add_search_paths();
        if (hooks.launch) return hooks.launch();  // which has to see to updated files first
        pictures().load_sheet(theme_sheet);
        lanuch();
    });
}

void application::free_later(std::shared_ptr<void> object) {
    ended.push_back(std::move(object));
    the_clock().cancel(freeing);
    // One callback frees the whole batch. The list is emptied before the objects die, so a
    // destructor that calls free_later() adds to a fresh one.
    freeing = the_clock().after(0, [this] { std::exchange(ended, {}); });
}

// Each path goes in front of those before it: an update shadows the working folder, which shadows the
// package.
void application::add_search_paths() {
    const std::filesystem::path bases[] = {files().resources(), files().package(),
                                           files().writable() / "upd"};
    // Three bases with six folders make 18 paths: `src_update` under `upd`, added last, is
    // searched first.
    const std::string folders[] = {
        "", "hall", "game_res", "hall/" + hall_res_id, "game_res/" + game_res_id, "src_update"};
    for (const auto& base : bases)
        for (const std::string& folder : folders) files().add_search_path(base / folder);
}

void application::lanuch() {
    guarded("lanuch app error,reason is ", [this] {
        // An unfilled hook is passed over, so that it puts no null into the list.
        auto make = [this](const module_hooks::singletons::maker& maker) {
            if (maker) made.push_back(maker());
        };
        auto own = [this](auto object) { made.push_back(std::move(object)); };

        make(hooks.make.channel_manager);
        set_error_hook(report_error);  // it asks for the store channel; until here errors are only logged
        own(std::make_shared<audio>());
        own(std::make_shared<app_frame>());
        make(hooks.make.game_side);
        make(hooks.make.push_net);
        // Needs g_app_frame, which the constructor of app_frame has set just above.
        own(std::make_shared<notify>(*g_app_frame));
        make(hooks.make.wealmall_data);
        make(hooks.make.guide_mgr);
        make(hooks.make.hall_side);
        make(hooks.make.feature_mgr);
        make(hooks.make.mail_mgr);
        make(hooks.make.lua_bridge);
        api_set_search_path_by_gameid(GAME_IDS::HZGMJ);
        own(std::make_shared<appdelegate>());
        g_app->run();
    });
}

}  // namespace lumora
