/*
 * Sends the typed name as a request for a new club, and closes once the event of success arrives.
 */
#include "club/settings/club_create.h"

#include "club/events.h"
#include "club/protocol/requests.h"
#include "core/views/audio_manager.h"
#include "core/views/tell_player.h"
#include "core/views/toast.h"

namespace lumora {

void club_create::opened() {
    on_press("bt_close", [this] { remove(); });
    on_press("btn_create", [this] { create(); });
    listen(ui_notify_club_create, [this] {
        remove();
        show_box("创建成功");
    });
}

void club_create::create() {
    const std::string& name = get<edit_box>("text_input").text();
    if (name.empty()) {
        g_audio->play_effects("error_tips.mp3");
        return show_finish_tip("请输入您要创建的名称", 1);
    }
    // Blocks a second request while one is under way. The callback ignores its result, so the
    // button also comes back after a failure.
    allow_create(false);
    club_api::request_create_club(name, while_it_lasts(*this, [this](bool) { allow_create(true); }));
}

}  // namespace lumora
