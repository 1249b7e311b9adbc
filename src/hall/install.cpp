#include "hall/install.h"

#include "core/app/state_parts.h"
#include "hall/plain_hall.h"
#include "hall/plain_table.h"

namespace lumora {

namespace {

template <class View>
void show_root(state_parts& parts, node& scene) {
    parts.show<View>(scene);
}

}  // namespace

void install_hall(module_hooks& hooks) {
    hooks.hall = show_root<plain_hall>;
    for (const char* folder : {"10000100", "20000040", "20000200", "40000040"})
        hooks.games[folder].table = show_root<plain_table>;
}

}  // namespace lumora
