/*
 * Covers the screen for the current lock request and removes itself when that request's time is
 * over. The first request waits in current until opened passes it to update, the way that later
 * requests take too.
 */
#include "widgets/notices/loading.h"

#include "core/app/notify_center.h"
#include "engine/scene/clip.h"
#include "widgets/events.h"

namespace lumora {

loading::loading(lock_request first) : current(std::move(first)) {}

void loading::opened() {
    setIsShowBg(false);
    update(current);
}

void loading::update(const lock_request& next) {
    current = next;
    const bool seen = next.show_ani == lock_look::seen;
    get("loading_bg").set_visible(seen);
    get("auto_text").set_visible(seen);
    set_text("auto_text", next.text);
    animate(seen);
    delayViewFun("timeout", next.timeout, [this] { time_over(); });
}

// A silent lock, which comes with every move at the table, has nothing to animate.
void loading::animate(bool yes) {
    node& marker = get("auto_waitting_ani");
    if (!yes) return marker.remove_children();
    // A second visible lock lets the running animation go on instead of laying another over it.
    if (!marker.children().empty()) return;
    if (auto turning = clip::from_file("common/animation/quanjuloading.json")) {
        turning->play("loading", true);
        marker.adopt(std::move(turning));
    }
}

void loading::time_over() {
    // Reported before remove, while the name is still there to be read.
    g_notifyer->notify_ui_event(ui_notify_loading_timeout, {loading_name});
    remove();
}

void loading::updateLoadingName(const std::string& name) {
    if (!name.empty()) loading_name = name;
}

// Changes only the opacity, while update sets the visibility; the default share of 0.3 gives 76 of
// 255.
void loading::setIsShowBg(bool dimmed, float share) {
    get("loading_bg").set_opacity(dimmed ? int(share * 255) : 0);
}

}  // namespace lumora
