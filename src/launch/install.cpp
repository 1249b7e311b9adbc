#include "launch/install.h"

#include "core/app/launch_tools.h"
#include "core/views/resources.h"
#include "engine/drawing/picture.h"
#include "engine/screen.h"
#include "launch/start/away_watch.h"
#include "launch/start/logo_scene.h"
#include "launch/update/update_files.h"

namespace lumora {

namespace {

void show_first_scene() {
    Launcher::setAppChannel();
    prepare_update_files();
    pictures().load_sheet(theme_sheet);

    auto scene = std::make_unique<node>();
    scene->set_size(the_screen().design_size());
    // An updated layout that can't be shown must not keep the player out for ever.
    if (!open<LogoScene>(*scene) && Launcher::clearCacheFile()) open<LogoScene>(*scene);
    the_screen().replace_scene(std::move(scene));
}

}  // namespace

void install_launch(module_hooks& hooks) {
    hooks.launch = [watch = std::shared_ptr<away_watch>()]() mutable {
        watch = std::make_shared<away_watch>();
        show_first_scene();
    };
}

}  // namespace lumora
