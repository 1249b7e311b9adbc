#include "core/app/build_settings.h"
#include "core/player/stored_settings.h"
#include "core/views/view.h"
#include "shop/settings_document.h"
#include "visit/steps.h"

namespace lumora {

namespace {

using words = std::span<const script_word>;

view* dialog_over(view& lobby) {
    for (auto& child : lobby.root_node().children())
        if (auto* dialog = dynamic_cast<view*>(child.get()); dialog && !dialog->closing()) return dialog;
    return nullptr;
}

// One dialog leads to the next as it leaves.
void clear_lobby(visitor& who) {
    auto& lobby = dynamic_cast<view&>(who.wait_for("hall_view"));
    for (who.pass(0.5); view* dialog = dialog_over(lobby); who.pass(0.5)) dialog->remove();
    // As if he had read them all: an update that he hasn't been shown greets him in the next lobby too.
    if (gt::settingResponse)
        user_storage_data("update_view_last_num", gt::settingResponse->updateVersion.value_or(0));
}

void enter_lobby(visitor& who, words) {
    if (the_build().IP_WEB_CONFIG.empty()) open_hall(who);
    who.start();
    who.until("neither the log-in nor the lobby shows",
              [&] { return !who.shown("login_view").empty() || !who.shown("hall_view").empty(); });
    if (who.shown("hall_view").empty() && !who.shown("btn_guest").empty() && who.shown("loading").empty())
        log_in(who);
    clear_lobby(who);
}

}  // namespace

const std::vector<visit_step>& lobby_steps() {
    static const std::vector<visit_step> all = {
        {"lobby",
         "                    logs in unless that is done, and closes all that the lobby opens by itself", 0,
         enter_lobby, true},
    };
    return all;
}

}  // namespace lumora
