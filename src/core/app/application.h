// The client from boot to shutdown: makes the process-wide objects in their order and ends them in the
// reverse one. Owned by main, or by a test, which boots as many in a row as it likes.
#pragma once

#include "core/app/hooks.h"
#include "core/app/profile.h"
#include "engine/system/clock.h"

namespace lumora {

class application {
public:
    application();
    ~application();  // ends what boot and launcher have made; nothing of one run reaches the next
    application(const application&) = delete;

    // Filled by the later modules, before boot().
    module_hooks hooks;

    // For what a module makes when it is installed: it ends after all that boot and launcher have made.
    template <class T>
    T& keep(std::shared_ptr<T> object) {
        installed.push_back(object);
        return *object;
    }

    // Screen, search paths, the first scene.
    void boot();

    // Called by the launch scene when it is done, or by boot() when there is none: the singletons, the
    // current game, and the log-in.
    void lanuch();

    // For an object that may be at work further down the call stack: it is freed in the next frame.
    void free_later(std::shared_ptr<void> object);
    // Those that are still there, for a screen that outlives its state.
    std::vector<std::shared_ptr<void>> keep_ended() { return std::exchange(ended, {}); }

private:
    void add_search_paths();
    void clear_screen();

    const bool under_review = the_profile().isReviewVersion;  // before a launch finds out that it is
    std::vector<std::shared_ptr<void>> installed;             // keep()
    std::vector<std::shared_ptr<void>> made;                  // in order of making
    std::vector<std::shared_ptr<void>> ended;                 // free_later()
    frame_clock::handle freeing = 0;
};

application& the_application();

}  // namespace lumora
