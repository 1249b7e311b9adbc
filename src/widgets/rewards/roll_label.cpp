/*
 * Counts a label from one number to another by running a sequence of timed steps on the label
 * itself. A roll takes its numbers from getRollList, shows them 0.05 seconds apart and ends in a
 * swell, while setting a still value stops the roll. The new number is stored before the roll
 * runs, so a later roll starts from the last target even if the label had not reached it yet.
 */
#include "widgets/rewards/roll_label.h"

#include "core/wire/amount.h"
#include "engine/scene/action.h"

namespace lumora {

namespace {

constexpr double step_seconds = 0.05;

}  // namespace

std::vector<std::int64_t> getRollList(std::int64_t from, std::int64_t to, int steps) {
    std::vector<std::int64_t> shown;
    from = bounded_amount(from);
    const std::int64_t way = bounded_amount(to) - from;
    const std::int64_t count = std::min<std::int64_t>(std::max(steps, 0), std::abs(way));
    // Capping the count at the distance keeps the whole-number step at 1 or more, and a distance
    // of 0 skips the loop and its division. From 0 to 50 in 20 steps gives 2, 4 and so on to 40,
    // then the target 50.
    for (std::int64_t i = 1; i <= count; ++i) shown.push_back(from + way / count * i);
    shown.push_back(to);
    return shown;
}

RollLabel::RollLabel(label& shows, wording* reads) : shows(shows), reads(reads) { setStillValue(0); }

RollLabel::~RollLabel() {
    // The queued calls capture this, so none may run on after the destructor.
    if (!shows) return;
    shows->stop(rolling);
    shows->stop(swelling);
}

void RollLabel::setStillValue(std::int64_t number) {
    value = number;
    if (!shows) return;
    shows->stop(std::exchange(rolling, 0));
    shows->set_text(reads(number));
}

void RollLabel::setRollValue(std::int64_t number, int steps) {
    auto numbers = getRollList(std::exchange(value, number), number, steps);
    if (!shows) return;
    shows->stop(rolling);

    std::vector<action> roll;
    for (std::int64_t one : numbers) {
        roll.push_back(wait(step_seconds));
        roll.push_back(call([this, one] { show(one); }));
    }
    roll.push_back(call([this] { swell(); }));
    rolling = shows->run(sequence(std::move(roll)));
}

void RollLabel::show(std::int64_t number) {
    shows->set_text((isShowPlus && number > 0 ? "+" : "") + reads(number));
}

void RollLabel::swell() {
    // A swell cut short leaves the label partly grown, so its scale is taken as the resting size
    // only when no swell is running.
    if (swelling)
        shows->stop(swelling);
    else
        rest = shows->scale();
    swelling = shows->run(sequence(scale_to(0.2, rest + vec2{0.2f, 0.2f}), scale_to(0.2, rest),
                                   call([this] { swelling = 0; })));
}

}  // namespace lumora
