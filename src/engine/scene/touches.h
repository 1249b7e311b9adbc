// Brings each finger to the control where its press started, until it is released, leaves, or a node above
// takes it over. Owned by the screen.
#pragma once

#include <list>

#include "engine/scene/node.h"

namespace lumora {

// What has come or changed without a press of his hears none for so many seconds, nor one that began before:
// the player has to see it first. If he holds it, it hears a cancel. A list can still be pulled by it.
inline constexpr double for_good = std::numeric_limits<double>::infinity();
void let_rest(node& changed, double seconds = 0.5);
bool rests(const node& control);  // or something that it lies in

// A control hears one finger at a time, or a broad thumb would press a button twice. This one hears each, and
// learns from the screen which it is.
void hear_each_finger(node& control);

struct finger {
    std::int64_t number;  // the system's, for as long as it lies on the glass
    vec2 pressed_at;
    double began;  // by the clock
};

class touches {
public:
    // `control` is what lies under the finger, or null.
    void press(std::int64_t finger, node* control, vec2 at);
    void drag(std::int64_t finger, vec2 to);
    void release(std::int64_t finger, vec2 at);
    // The window has lost one of them, or all.
    void break_off(std::int64_t finger);
    void break_off();

    // Whether a press is not meant for the screen that it would reach: that one rests, or this is the second
    // half of a double tap, whose first half has opened or uncovered it.
    bool strays(const node* control, vec2 at) const;

    bool any_down() const { return !down.empty(); }
    const finger& heard() const { return now_heard; }  // whose touch is being told

private:
    struct contact {
        finger by;
        handle<> held;
        handle<> in;  // the screen of that
        vec2 last;
        // By what another finger has opened: no second order goes out under the first one's lock.
        bool was_covered = false;
    };
    using contacts = std::list<contact>;

    contacts::iterator find(std::int64_t finger);
    void ask_those_above(contact& one, touch::kind phase);
    void tell(contact& one, touch::kind phase, bool broken_off = false);
    void break_off_where(const std::function<bool(const contact&)>& is_lost);
    void await_second_tap(contacts::iterator first);
    static bool is_covered(const contact& one);

    contacts down;
    contacts lifted;  // while a second tap may come
    finger now_heard{};
};

}  // namespace lumora
