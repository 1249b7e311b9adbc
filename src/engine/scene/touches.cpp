#include "engine/scene/touches.h"

#include "engine/scene/tree.h"
#include "engine/system/guard.h"

namespace lumora {

node* touches::press(node& scene, vec2 at) {
    cancel();
    last = at;
    held = tree::touched_at(scene, at);
    ask_those_above(touch::began);
    tell(touch::began);
    return held.get();
}

void touches::drag(vec2 to) {
    last = to;
    ask_those_above(touch::moved);
    tell(touch::moved);
}

void touches::release(vec2 at) {
    last = at;
    ask_those_above(touch::ended);
    if (held) tell(tree::released_inside(*held, at) ? touch::ended : touch::cancelled);
    held = {};
}

void touches::cancel() {
    tell(touch::cancelled);
    held = {};
}

void touches::ask_those_above(touch::kind phase) {
    if (!held) return;
    const touch what{phase, last, *held};
    for (node* above = held->parent(); above; above = above->parent()) {
        bool taken = false;
        guarded("touch", [&] { taken = above->takes_over(what); });
        if (!taken) continue;
        if (phase != touch::began) tell(touch::cancelled);
        held = above;
        return;
    }
}

void touches::tell(touch::kind phase) {
    // Who was removed or made untouchable while held hears no more of it.
    node* control = held.get();
    if (!control || !control->running() || !control->touchable() || control->deaf()) return;
    guarded("touch", [&] { control->touched({phase, last, *control}); });
}

}  // namespace lumora
