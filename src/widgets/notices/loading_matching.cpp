/*
 * Shows a count of seconds and a looping animation in a panel; the constructor gives the view the
 * fixed name by which show_in and hide_in find it among the panel's children.
 */
#include "widgets/notices/loading_matching.h"

#include "engine/scene/clip.h"

namespace lumora {

namespace {

constexpr const char* shown_name = "loading_match";

}  // namespace

loading_matching::loading_matching()
    : counting([this](double) { set_text("label_timer", std::to_string(++seconds) + "s"); }) {
    use_root = true;
    set_name(shown_name);
}

void loading_matching::opened() {
    if (auto words = clip::from_file("common/animation/pipeiwenzidonghua.json")) {
        words->set_position(get("label_timer").position() + vec2{0, 100});
        words->play("pipeiwenzidonghua", true);
        root_node().adopt(std::move(words));
    }
    // The timer raises the count before it writes, so the first tick shows "1s".
    seconds = 0;
    counting.run();
}

void loading_matching::show_in(node& panel) {
    if (!panel.child(shown_name)) open<loading_matching>(panel);
}

bool loading_matching::hide_in(node& panel) {
    node* shown = panel.child(shown_name);
    if (shown) shown->remove();
    // After remove the pointer serves only as a yes or no and must not be followed.
    return shown;
}

}  // namespace lumora
