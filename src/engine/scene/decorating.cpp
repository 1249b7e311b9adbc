/*
 * Runs an action inside a wrapper that marks the changes of its steps as decoration.
 */
#include "engine/scene/decorating.h"

#include "engine/drawing/unseen_changes.h"

namespace lumora {

namespace {

struct decorating final : action::running {
    explicit decorating(std::unique_ptr<running> what) : what(std::move(what)) {}

    void start(node& target) override { what->start(target); }
    void at(node& target, double seconds) override {
        // Lives until `at` returns, so what the step changes falls within its life; start and stop
        // run without it.
        const decoration calm;
        what->at(target, seconds);
    }
    void stopped(node& target) override { what->stopped(target); }
    // Not less than `rest`, even when the wrapped action reports 0.
    double idle(double seconds) const override { return std::max(what->idle(seconds), decoration::rest); }

    std::unique_ptr<running> what;
};

}  // namespace

action as_decoration(action what) {
    return {what.duration(), [what] { return std::make_unique<decorating>(what.begin()); }};
}

}  // namespace lumora
