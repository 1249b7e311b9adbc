/*
 * Follows fingers from press to release and tells the controls that they hold. A press makes a
 * contact in `down`; on each step the nodes above the control may take the touch over, and then
 * whoever holds it is told. A contact that ends moves to `lifted` for a short while, where
 * strays() still finds it and can tell a hasty second tap from a press that was meant for a new
 * screen.
 */
#include "engine/scene/touches.h"

#include "engine/scene/tree.h"
#include "engine/system/clock.h"
#include "engine/system/guard.h"

namespace lumora {

namespace {

constexpr double double_tap_seconds = 0.3;  // from the release to the next press
constexpr float same_place = 30;
constexpr auto rests_until = "rests_until", hears_each = "hears_each_finger";

// The scene itself, where no screen lies between.
template <class Node>
Node& screen_of(Node& control) {
    Node* at = &control;
    while (!at->is_screen() && at->parent()) at = at->parent();
    return *at;
}

node& root_of(node& one) { return one.parent() ? root_of(*one.parent()) : one; }

bool lies_in(const node& one, const node& whole) {
    return &one == &whole || (one.parent() && lies_in(*one.parent(), whole));
}

// Neither the control nor a node above it was resting at that moment. Without an entry the value
// is 0, which counts as rested.
bool rested_since(const node& control, double moment) {
    return control.value<double>(rests_until) <= moment &&
           (!control.parent() || rested_since(*control.parent(), moment));
}

}  // namespace

// Keeps the end and not the length; a later call replaces it, even with an earlier end.
void let_rest(node& changed, double seconds) { changed.set_value(rests_until, the_clock().now() + seconds); }

bool rests(const node& control) { return !rested_since(control, the_clock().now()); }

void hear_each_finger(node& control) { control.set_value(hears_each, true); }

void touches::press(std::int64_t finger, node* control, vec2 at) {
    // A held control ignores further fingers. One that hears each finger ignores only those within
    // 30 units of a finger already on it.
    const auto keeps_it = [&](const contact& one) {
        return one.held.get() == control &&
               (!control->has_value(hears_each) || distance(one.last, at) <= same_place);
    };
    if (!control || std::ranges::any_of(down, keeps_it)) return;
    contact& one =
        down.emplace_back(contact{{finger, at, the_clock().now()}, *control, screen_of(*control), at});
    // Asked first: a node that takes the touch over now gets the press itself, and the control
    // below never hears of it.
    ask_those_above(one, touch::began);
    tell(one, touch::began);
}

void touches::drag(std::int64_t finger, vec2 to) {
    const auto one = find(finger);
    if (one == down.end()) return;
    one->last = to;
    ask_those_above(*one, touch::moved);
    tell(*one, touch::moved);
}

void touches::release(std::int64_t finger, vec2 at) {
    const auto one = find(finger);
    if (one == down.end()) return;
    one->last = at;
    // Out of `down` before any handler runs, so that a break_off() from within a handler doesn't
    // end this touch a second time.
    await_second_tap(one);
    ask_those_above(*one, touch::ended);
    if (one->held) {
        // Lost only if covered both after another finger's release and now: when one of two held
        // buttons opens a dialog over the other, the other's release becomes a cancel.
        const bool is_lost = one->was_covered && is_covered(*one);
        tell(*one, !is_lost && tree::released_inside(*one->held, at) ? touch::ended : touch::cancelled);
    }
    for (contact& other : down) other.was_covered = is_covered(other);
}

void touches::break_off(std::int64_t finger) {
    break_off_where([&](const contact& one) { return one.by.number == finger; });
}

void touches::break_off() {
    break_off_where([](const contact&) { return true; });
}

void touches::break_off_where(const std::function<bool(const contact&)>& is_lost) {
    for (auto next = down.begin(); next != down.end();) {
        // Steps on before the contact moves to the other list, where its successor would be a
        // different one.
        const auto one = next++;
        if (!is_lost(*one)) continue;
        await_second_tap(one);
        tell(*one, touch::cancelled, true);
    }
}

touches::contacts::iterator touches::find(std::int64_t finger) {
    return std::ranges::find_if(down, [&](const contact& one) { return one.by.number == finger; });
}

// By an entry and not by a stamp: a second tap that had to wait while a slow phone built the new screen is
// heard before the entry is.
void touches::await_second_tap(contacts::iterator first) {
    lifted.splice(lifted.end(), down, first);
    // All wait equally long, so the oldest entry is the one whose time is up.
    the_clock().after(double_tap_seconds, [this] { lifted.pop_front(); });
}

// A broad thumb may also come down as two fingers.
bool touches::strays(const node* control, vec2 at) const {
    if (!control) return false;
    const node& reached = screen_of(*control);
    // Near a finger that belongs to another screen. If that screen is gone, its handle is null and
    // differs from any screen reached, so the second tap on a closed dialog doesn't press what lay
    // behind it.
    const auto keeps_out = [&](const contact& one) {
        return distance(at, one.last) <= same_place && &reached != one.in.get();
    };
    return rests(reached) || std::ranges::any_of(lifted, keeps_out) || std::ranges::any_of(down, keeps_out);
}

bool touches::is_covered(const contact& one) {
    if (!one.held) return false;
    // Looks where the press began, not where the finger is now. A node below the held one doesn't
    // cover it.
    const node* there = tree::touched_at(root_of(*one.held), one.by.pressed_at);
    return !there || !lies_in(*there, *one.held);
}

void touches::ask_those_above(contact& one, touch::kind phase) {
    if (!one.held) return;
    now_heard = one.by;
    const touch what{phase, one.last, *one.held};
    for (node* above = one.held->parent(); above; above = above->parent()) {
        bool taken = false;
        guarded("touch", [&] { taken = above->takes_over(what); });
        if (!taken) continue;
        // The old holder gets its cancel before the handle changes. At the press it has heard
        // nothing yet that could be cancelled.
        if (phase != touch::began) tell(one, touch::cancelled, true);
        // It follows this finger alone, and what it takes along is nobody's to press.
        break_off_where([&](const contact& other) {
            return &other != &one && other.held && lies_in(*other.held, *above);
        });
        one.held = above;
        return;
    }
}

void touches::tell(contact& one, touch::kind phase, bool broken_off) {
    // Who was removed or made untouchable while held hears no more of it.
    node* control = one.held.get();
    if (!control || !control->running() || !control->touchable()) return;
    // Compared with the start of the press, so a rest that is set later also spoils a touch under
    // way: pressed at 10.0, resting until 10.6, a release at 11 still arrives as a cancel.
    const bool is_meant = rested_since(*control, one.by.began);
    if (!is_meant) phase = touch::cancelled;
    now_heard = one.by;
    guarded("touch", [&] { control->touched({phase, one.last, *control, broken_off || !is_meant}); });
}

}  // namespace lumora
