/*
 * Steps the actions of a node by the frame clock. node::run makes the list on first use and adds a
 * run to it; step() advances the runs, drops what is over and asks the clock for the next step
 * after the shortest idle time of what is left. While the list is at rest its time stands still,
 * and wake() shifts the starts to make up for it. Callbacks may begin or stop actions in the
 * middle of a step, so loops go over copies.
 */
#include "engine/scene/action.h"
#include "engine/scene/tree.h"
#include "engine/system/clock.h"
#include "engine/system/guard.h"

namespace lumora {

// All actions of one node, with one entry at the clock that sleeps while they only wait.
class running_actions : public std::enable_shared_from_this<running_actions> {
public:
    explicit running_actions(node& target) : target(target) {
        if (!target.running()) rest();
    }

    node::action_id begin(const action& what) {
        static node::action_id last = 0;
        // Ids count up from 1 for all nodes together, since 0 stands for every_one.
        all.push_back(std::make_shared<one>(one{++last, time(), what.duration(), what.begin()}));
        if (awake()) look_again(0);
        return last;
    }

    void stop(node::action_id id) {
        // What ends is marked here and erased by the next step().
        for (auto& each : std::vector(all))
            if (each->id == id || id == every_one) end(*each);
    }

    bool any() const {
        return std::any_of(all.begin(), all.end(), [](auto& each) { return !each->over; });
    }

    void wake() {
        if (awake()) return;
        const double slept = the_clock().now() - *resting_since;
        // Begun at 10, at rest from 12 and woken at 20: the start moves to 18, so 2 seconds have
        // passed, as before the rest.
        for (auto& each : all) each->begun += slept;
        resting_since.reset();
        if (any()) look_again(0);
    }

    void rest() {
        if (entry) the_clock().cancel(std::exchange(entry, 0));
        if (awake()) resting_since = the_clock().now();
    }

    static constexpr node::action_id every_one = 0;

private:
    struct one {
        node::action_id id;
        double begun;
        double length;
        std::unique_ptr<action::running> what;
        bool started = false;
        bool over = false;
    };

    bool awake() const { return !resting_since; }
    double time() const { return resting_since.value_or(the_clock().now()); }

    void end(one& which) {
        if (std::exchange(which.over, true) || !which.started || !target) return;
        which.what->stopped(*target);
    }

    void look_again(double seconds) {
        if (entry) the_clock().cancel(entry);
        // Weak, so that the clock does not keep the list; the lock then holds it to the end of
        // step(), even if an action destroys the node.
        entry = the_clock().after(seconds, [weak = weak_from_this()] {
            if (auto self = weak.lock()) self->step();
        });
    }

    void step() {
        // This entry is spent. An action begun during the loop sets a new one, which the last line
        // replaces.
        entry = 0;
        for (auto& each : std::vector(all))
            if (!each->over && target && awake()) advance(*each);
        std::erase_if(all, [](auto& each) { return each->over; });
        if (target && awake() && !all.empty()) look_again(idle());
    }

    void advance(one& which) {
        // A hair more than has passed, so that rounding leaves nothing that is due for the next frame.
        const double seconds = std::min(the_clock().now() - which.begun + 1e-6, which.length);
        const bool fine = guarded("action", [&] {
            if (!std::exchange(which.started, true)) which.what->start(*target);
            which.what->at(*target, seconds);
        });
        if (!fine || seconds >= which.length) which.over = true;
    }

    double idle() const {
        double least = std::numeric_limits<double>::infinity();
        for (auto& each : all)
            least = std::min(least, each->started ? each->what->idle(time() - each->begun) : 0);
        // An overdue wait gives less than 0.
        return std::max(least, 0.);
    }

    handle<node> target;
    std::vector<std::shared_ptr<one>> all;
    std::optional<double> resting_since;
    frame_clock::handle entry = 0;
};

node::action_id node::run(action what) {
    auto& actions = rare().actions;
    if (!actions) actions = std::make_shared<running_actions>(*this);
    return actions->begin(what);
}

node::action_id node::after(double seconds, std::function<void()> call) {
    return run(sequence(wait(seconds), lumora::call(std::move(call))));
}

void node::stop(action_id one) {
    // An id of 0 is ignored, so one that was not set does not end everything.
    if (acting() && one != running_actions::every_one) rarely->actions->stop(one);
}
void node::stop_actions() {
    if (acting()) rarely->actions->stop(running_actions::every_one);
}
bool node::acting() const { return rarely && rarely->actions && rarely->actions->any(); }

void node::wake_actions() {
    if (rarely && rarely->actions) rarely->actions->wake();
}
void node::rest_actions() {
    if (rarely && rarely->actions) rarely->actions->rest();
}

}  // namespace lumora
