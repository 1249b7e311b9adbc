/*
 * Puts the client together in one constructor. The installers receive the same running.hooks one
 * after another and enter there what their module provides, as install_launch does with
 * hooks.launch; the application is booted from the result.
 */
#include "house.h"

#include "activities/install.h"
#include "chudadi/install.h"
#include "club/install.h"
#include "doudizhu/install.h"
#include "hall/install.h"
#include "host/install.h"
#include "launch/install.h"
#include "login/install.h"
#include "mahjong/install.h"
#include "mail/install.h"
#include "session/install.h"
#include "shop/install.h"
#include "table/install.h"
#include "widgets/install.h"

namespace lumora {

// In the order in which the modules stand on each other.
house::house() {
    install_host(running.hooks);
    install_session(running.hooks);
    install_widgets(running.hooks);
    install_launch(running.hooks);
    install_login(running.hooks);
    install_shop(running.hooks);
    install_mail(running.hooks);
    install_activities(running.hooks);
    install_club(running.hooks);
    install_hall(running.hooks);
    install_table(running.hooks);
    install_mahjong(running.hooks);
    install_doudizhu(running.hooks);
    install_chudadi(running.hooks);
    // Has to stay last: hooks entered after the boot would be missing while the application
    // starts.
    running.boot();
}

}  // namespace lumora
