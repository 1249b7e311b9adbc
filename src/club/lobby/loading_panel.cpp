/*
 * Shows a waiting sign in the lobby and takes it away when the screen is unlocked or the time runs
 * out, whichever comes first. Starting a wait also withdraws the retry button, which is brought
 * out together with a tip that says why.
 */
#include "club/lobby/loading_panel.h"

#include "core/app/errand.h"
#include "core/views/toast.h"
#include "engine/scene/action.h"

namespace lumora {

namespace {

constexpr double patience = 5;

}  // namespace

loading_panel::loading_panel(club_screen& lobby) : lobby(lobby), panel(lobby.get("panel_loading")) {
    lobby.listen(ui_notify_unlock_screen, [this] { stopLoadingTime(); });
    stopLoadingTime();
    withdraw_retry();
}

void loading_panel::startLoadingTime(const std::string& words) {
    if (the_errand) return;
    // The timer of an earlier wait runs as an action on the panel; left running, it would cut the
    // new wait short.
    stopLoadingTime();
    withdraw_retry();
    lobby.set_text(panel, "label", words);
    panel.set_visible(true);
    lobby.get(panel, "im_turning").run(for_ever(rotate_by(1.2, 360)));
    panel.after(patience, [this] {
        stopLoadingTime();
        show_finish_tip("数据请求超时，请重试~", 1.5);
    });
}

void loading_panel::stopLoadingTime() {
    panel.stop_actions();
    lobby.get(panel, "im_turning").stop_actions();
    panel.set_visible(false);
}

void loading_panel::offer_retry(const std::string& why) {
    lobby.set_shown("btn_club_list_refresh", true);
    show_finish_tip(why, 1);
}

void loading_panel::withdraw_retry() { lobby.set_shown("btn_club_list_refresh", false); }

}  // namespace lumora
