/*
 * Keeps delayed calls by number, each with a clock alarm that leads through ring() to run().
 * During a halt ring() only marks the task as overdue, and halt(false) gives it a new alarm
 * without delay. run_out() passes over the alarms and runs the earliest due task until none is
 * left.
 */
#include "stand_in/table/agenda.h"

namespace lumora {

agenda::entry agenda::after(double seconds, std::function<void()> call) {
    const entry one = ++last;
    const auto alarm = the_clock().after(seconds, [this, one] { ring(one); });
    tasks[one] = {the_clock().now() + ahead + seconds, std::move(call), alarm};
    return one;
}

void agenda::cancel(entry one) {
    if (const auto gone = tasks.extract(one)) the_clock().cancel(gone.mapped().alarm);
}

void agenda::clear() {
    while (!tasks.empty()) cancel(tasks.begin()->first);
}

void agenda::halt(bool yes) {
    halted = yes;
    if (halted) return;
    for (auto& [one, task] : tasks)
        if (!task.alarm) task.alarm = the_clock().after(0, [this, one] { ring(one); });
}

void agenda::run_out() {
    while (!tasks.empty()) {
        const auto next = std::ranges::min_element(tasks, {}, [](auto& each) { return each.second.due; });
        // At clock time 10 a task due at 13 makes this 3, so a call that it adds with 2 seconds is
        // due at 15, not 12.
        ahead = std::max(ahead, next->second.due - the_clock().now());
        run(next->first);
    }
}

void agenda::ring(entry one) {
    tasks.at(one).alarm = 0;
    if (!halted) run(one);
}

void agenda::run(entry one) {
    // Moved out first, because cancel() destroys the task and the call may itself add or clear
    // entries.
    const auto call = std::move(tasks.at(one).call);
    cancel(one);
    call();
}

}  // namespace lumora
