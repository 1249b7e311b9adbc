/*
 * Merges the reasons to ask anew into one pending question for each keeper, which its timers,
 * listeners and errands share. A reason goes through ask_after, which sets the time; ask puts the
 * question as an errand, and is_over takes its end and goes back to ask_after, after a failure or
 * for the steady interval.
 */
#include "session/web/keep_true.h"

#include "core/app/errand.h"
#include "core/views/new_day.h"
#include "core/views/view.h"
#include "engine/system/clock.h"
#include "session/events.h"

namespace lumora {

namespace {

constexpr double moment = 0.1, first_pause = 5, longest_pause = 60;  // seconds

struct keeper {
    node& screen;
    std::function<void()> ask;
    double every;  // 0: only for a reason
    double pause = first_pause;
    double due = never;  // on the clock
    static constexpr double never = std::numeric_limits<double>::infinity();
};

void ask(const std::shared_ptr<keeper>& kept);

// Whatever gives a reason until then is answered with it.
void ask_after(double seconds, const std::shared_ptr<keeper>& kept) {
    const double due = the_clock().now() + seconds;
    if (due >= kept->due) return;
    kept->due = due;
    kept->screen.after(seconds, [kept, due] {
        // An overtaken timer still fires, but finds another due: with one set for 60, a reason at
        // 10 moves due to 10.1, and the timer for 60 asks nothing.
        if (kept->due == due) ask(kept);
    });
}

void is_over(const std::shared_ptr<keeper>& kept, bool is_answered) {
    const double pause = kept->pause;
    // Failures in a row are followed by pauses of 5, 10, 20, 40 and then 60 seconds; an answer
    // brings back 5.
    kept->pause = is_answered ? first_pause : std::min(2 * pause, longest_pause);
    if (!is_answered) return ask_after(pause, kept);
    if (kept->every > 0) ask_after(kept->every, kept);
}

void ask(const std::shared_ptr<keeper>& kept) {
    // Cleared before the question goes out: a due left in the past would make ask_after turn down
    // every later time.
    kept->due = keeper::never;
    const auto ended = [kept](bool is_answered) { is_over(kept, is_answered); };
    const on_errand by_itself(std::make_shared<errand>(while_it_lasts(kept->screen, ended)));
    kept->ask();
}

}  // namespace

std::function<void()> keep_true(node& screen, std::function<void()> ask) {
    return keep_true(screen, 0, std::move(ask));
}

std::function<void()> keep_true(node& screen, double every, std::function<void()> ask) {
    const auto kept = std::make_shared<keeper>(screen, std::move(ask), every);
    const auto again = [kept] { ask_after(moment, kept); };
    for (const auto reason : {ui_notify_center_reconnect_successful, ui_notify_refused})
        events().listen(screen, reason, again);
    on_new_day(screen, again);
    if (every > 0) ask_after(every, kept);
    return while_it_lasts(screen, again);
}

}  // namespace lumora
