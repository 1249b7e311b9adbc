#include "engine/scene/touches.h"

#include "engine/scene/tree.h"
#include "engine/system/guard.h"

namespace lumora {

namespace {

constexpr double double_tap_seconds = 0.3;  // from the release to the next press
constexpr float double_tap_reach = 30;
constexpr auto rests_until = "rests_until";

// The scene itself, where no screen lies between.
template <class Node>
Node& screen_of(Node& control) {
    Node* at = &control;
    while (!at->is_screen() && at->parent()) at = at->parent();
    return *at;
}

}  // namespace

void let_rest(node& changed, double seconds) { changed.set_value(rests_until, the_clock().now() + seconds); }

bool rested_since(const node& control, double moment) {
    return control.value<double>(rests_until) <= moment &&
           (!control.parent() || rested_since(*control.parent(), moment));
}

touches::~touches() { the_clock().cancel(second_tap); }

void touches::press(node* control, vec2 at) {
    the_clock().cancel(std::exchange(second_tap, 0));
    pressed_at = the_clock().now();
    last = at;
    held = control;
    is_down = control != nullptr;
    if (control) pressed_in = screen_of(*control);
    ask_those_above(touch::began);
    tell(touch::began);
}

void touches::drag(vec2 to) {
    if (!is_down) return;
    last = to;
    ask_those_above(touch::moved);
    tell(touch::moved);
}

void touches::release(vec2 at) {
    if (!std::exchange(is_down, false)) return;
    last = at;
    await_second_tap();
    ask_those_above(touch::ended);
    if (held) tell(tree::released_inside(*held, at) ? touch::ended : touch::cancelled);
    held = {};
}

void touches::break_off() {
    tell(touch::cancelled, true);
    held = {};
}

// By an entry and not by a stamp: a second tap that had to wait while a slow phone built the new screen is
// heard before the entry is.
void touches::await_second_tap() {
    second_tap = the_clock().after(double_tap_seconds, [this] { second_tap = 0; });
}

bool touches::strays(const node* control, vec2 at) const {
    return second_tap && control && distance(at, last) <= double_tap_reach &&
           &screen_of(*control) != pressed_in.get();
}

void touches::ask_those_above(touch::kind phase) {
    if (!held) return;
    const touch what{phase, last, *held};
    for (node* above = held->parent(); above; above = above->parent()) {
        bool taken = false;
        guarded("touch", [&] { taken = above->takes_over(what); });
        if (!taken) continue;
        if (phase != touch::began) tell(touch::cancelled, true);
        held = above;
        return;
    }
}

void touches::tell(touch::kind phase, bool broken_off) {
    // Who was removed or made untouchable while held hears no more of it.
    node* control = held.get();
    if (!control || !control->running() || !control->touchable() || control->deaf()) return;
    const bool is_meant = rested_since(*control, pressed_at);
    if (!is_meant) phase = touch::cancelled;
    guarded("touch", [&] { control->touched({phase, last, *control, broken_off || !is_meant}); });
}

}  // namespace lumora
