#include "hall/install.h"

#include "core/app/state_parts.h"
#include "hall/coins/coin_levels.h"
#include "hall/data/again_view.h"
#include "hall/data/hall_data.h"
#include "hall/data/hall_routes.h"
#include "hall/feature_manager.h"
#include "hall/plain_hall.h"
#include "session/web/routes.h"

namespace lumora {

namespace {

template <class View>
void stage_with(state_parts& parts, node& scene) {
    parts.make<hall_data>();
    parts.show<View>(scene);
}

}  // namespace

void install_hall(module_hooks& hooks) {
    gt::forget_coin_levels();
    for (auto enter : {enter_entry_routes, enter_failure_routes, enter_record_routes, enter_coin_routes})
        enter(routes());
    hooks.make.feature_mgr = [] { return std::make_shared<feature_manager>(); };
    hooks.hall = stage_with<plain_hall>;
    hooks.again = stage_with<again_view>;
}

}  // namespace lumora
