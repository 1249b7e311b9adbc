/*
 * Ties the module to the client: install_hall() first resets the globals of the last run, then
 * enters the routes and fills the hooks through which managers, states and a dialog are made on
 * demand.
 */
#include "hall/install.h"

#include "core/app/state_parts.h"
#include "hall/coins/coin_levels.h"
#include "hall/data/again_view.h"
#include "hall/data/hall_data.h"
#include "hall/data/hall_routes.h"
#include "hall/dialogs/identification_view.h"
#include "hall/dormant/guide_manager.h"
#include "hall/feature_manager.h"
#include "hall/lobby/hall_view.h"

namespace lumora {

namespace {

template <class View>
void stage_with(state_parts& parts, node& scene) {
    // The data is made first, so that the view finds it when it opens.
    parts.make<hall_data>();
    parts.show<View>(scene);
}

void forget_last_run() {
    // These outlive a run within one process. Left set, firstEnterHall would hold back the notices
    // and isFirstGpsHall the phone's location.
    gt::forget_coin_levels();
    gt::firstEnterHall = gt::isFirstGpsHall = false;
    gt::hall_setting_reqest = 0;
}

}  // namespace

void install_hall(module_hooks& hooks) {
    forget_last_run();
    for (auto enter : {enter_entry_routes, enter_failure_routes, enter_player_routes, enter_record_routes,
                       enter_coin_routes, enter_dormant_routes})
        enter(routes());
    hooks.make.feature_mgr = [] { return std::make_shared<feature_manager>(); };
    hooks.make.guide_mgr = [] { return std::make_shared<guide_manager>(); };
    // Needs a guide manager to exist, whereas tell_guide below may be called without one.
    hooks.resume_guide = [](int step) { g_guide_mgr->set_execute_step(step); };
    tell_guide = [](g_guide_event trigger) {
        if (g_guide_mgr) g_guide_mgr->handle_event(trigger);
    };
    hooks.hall = stage_with<hall_view>;
    hooks.again = stage_with<again_view>;
    hooks.open.identification_view = identification_view::show_in;
}

}  // namespace lumora
