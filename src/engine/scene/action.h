// What a node does over time, as a value that is put together and then run:
//     run(sequence(wait(0.3), together(move_to(0.2, {0, 80}), fade_to(0.2, 0)), remove_self()));
// An action is a description: it can be copied, repeated and run on many nodes.
#pragma once

#include "engine/drawing/geometry.h"

namespace lumora {

class node;

class action {
public:
    // One run of it on one node. It is told the seconds since its start, at most its duration, and that last
    // value always; steps may be left out when a frame comes late.
    struct running {
        virtual ~running() = default;
        virtual void start(node&) {}
        virtual void at(node&, double seconds) = 0;
        virtual void stopped(node&) {}  // ended before its time
        // Seconds from then on in which it changes nothing, so that a screen that only waits can sleep.
        virtual double idle(double) const { return 0; }
    };
    using maker = std::function<std::unique_ptr<running>()>;

    action(double seconds, maker make) : seconds(seconds), make(std::move(make)) {}

    double duration() const { return seconds; }
    std::unique_ptr<running> begin() const { return make(); }

    // The same movement at another pace: run(move_to(0.2, there).eased(ease::cubic_out));
    action eased(std::function<float(float)> pace) const;

private:
    double seconds;  // infinity for those that never end
    maker make;
};

namespace ease {
float cubic_in(float share);
float cubic_out(float share);
float bounce_out(float share);
float exponential_in_out(float share);
std::function<float(float)> elastic_out(float period);
}  // namespace ease

action wait(double seconds);
action call(std::function<void()> what);
action call_with(std::function<void(node&)> what);
action remove_self();
action show();
action hide();

action move_to(double seconds, vec2 place);
action move_by(double seconds, vec2 way);
action scale_to(double seconds, vec2 factors);
inline action scale_to(double seconds, float factor) { return scale_to(seconds, vec2{factor, factor}); }
action rotate_by(double seconds, float degrees);
action fade_to(double seconds, int opacity);
// When stopped, leaves the node as visible as it was.
action blink(double seconds, int times);
// Control points and end are places in the parent, not ways from the start.
action bezier_to(double seconds, vec2 first_control, vec2 second_control, vec2 end);
// Calls with values that run from one to the other, such as the percentage of a progress bar.
action progress(double seconds, float from, float to, std::function<void(node&, float)> set);

action sequence(std::vector<action> steps);
action together(std::vector<action> parts);
action repeat(action what, int times);
action for_ever(action what);

template <class... Actions>
requires(std::is_same_v<Actions, action>&&...) action sequence(action first, Actions... rest) {
    return sequence(std::vector<action>{std::move(first), std::move(rest)...});
}
template <class... Actions>
requires(std::is_same_v<Actions, action>&&...) action together(action first, Actions... rest) {
    return together(std::vector<action>{std::move(first), std::move(rest)...});
}

}  // namespace lumora
