/*
 * Shows short messages on the running scene and stacks them. The scene itself is the only record:
 * toasts are its children, found by name, and each carries its text and step as values. A new one
 * takes the fixed place, the older ones move one step further, and each removes itself after
 * fading.
 */
#include "core/views/toast.h"

#include "core/views/display_levels.h"
#include "engine/scene/action.h"
#include "engine/scene/image.h"
#include "engine/scene/text.h"
#include "engine/screen.h"
#include "engine/system/log.h"

namespace lumora {

namespace {

constexpr const char* toast_name = "show_vinish_tip";
constexpr float toast_step = 95;

// A screen whose middle must stay in sight keeps a box of this name free.
void place_toast(image& ground, node& scene) {
    const extent window = the_screen().design_size();
    ground.set_position({window.width / 2, window.height * 0.4f});
    const node* kept_free = scene.find("toast_place");
    if (!kept_free) return;
    const rect box = kept_free->window_bounds();
    const float round_end = ground.size().height / 2;
    // Half the height at each side stays unstretched, so the round ends keep their shape at the
    // new width.
    ground.set_nine_slice({.left = round_end, .right = round_end});
    ground.set_size({box.size.width, ground.size().height});
    ground.set_position(box.origin + vec2{box.size.width / 2, box.size.height / 2});
}

std::vector<node*> standing_toasts(const node& scene) {
    // A list of its own, because callers remove toasts while walking it. The bare pointers are for
    // use at once.
    std::vector<node*> standing;
    for (auto& child : scene.children())
        if (child->name() == toast_name) standing.push_back(child.get());
    return standing;
}

}  // namespace

void drop_finish_tips() {
    if (node* scene = the_screen().scene())
        for (node* toast : standing_toasts(*scene)) toast->remove();
}

void show_finish_tip(const std::string& text, double seconds) {
    node* scene = the_screen().scene();
    if (text.empty() || !scene) return;

    // Taken before the new toast joins the scene, so that it isn't pushed along with the others.
    const std::vector<node*> standing = standing_toasts(*scene);
    // A text that still stands isn't repeated, nor is its time extended.
    for (node* toast : standing)
        if (toast->value<std::string>("text") == text) return;

    auto ground = std::make_unique<image>("common/load_img/c_tips_bg.png");
    ground->set_name(toast_name);
    ground->set_value("text", text);
    place_toast(*ground, *scene);
    auto& words = ground->add<label>(text, 28.f, color{255, 248, 234});
    // Centred only now, since placing may have changed the width.
    words.set_position({ground->size().width / 2, ground->size().height / 2});

    // Each older one has its own step: a younger one may have gone before it.
    const vec2 place = ground->position();
    // The stack grows towards the farther edge. At the usual place, 288 of 720, older toasts go to
    // 383, then 478.
    const float way = place.y < the_screen().design_size().height / 2 ? toast_step : -toast_step;
    for (node* older : standing) {
        const int step = older->value<int>("step") + 1;
        older->set_value("step", step);
        // The goal is counted from the new toast's place, so a move that is still under way
        // doesn't falsify it.
        older->run(move_to(0.05, place + vec2{0, way * float(step)}));
    }

    // Gets the global order 30000 + 1100, in front of every dialog.
    node& toast = put_at_level(*scene, std::move(ground), toast_level);
    toast.run(sequence(wait(seconds), fade_to(0.5, 0), remove_self()));
}

}  // namespace lumora
