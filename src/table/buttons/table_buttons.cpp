// The buttons that mean the same at every table that has them.
#include "activities/invitations/invite_dlg.h"
#include "core/app/client.h"
#include "core/games/catalogue.h"
#include "core/player/room_users.h"
#include "core/player/user_record.h"
#include "core/views/tell_player.h"
#include "core/views/toast.h"
#include "host/device/script_helper.h"
#include "session/messages/table_requests.h"
#include "table/buttons/leaving.h"
#include "table/buttons/task_button.h"
#include "table/dialogs/game_cheat_dlg.h"
#include "table/dialogs/game_gps.h"
#include "table/dialogs/game_info_dlg.h"
#include "table/dialogs/game_setting_dlg.h"
#include "table/table_screen.h"
#include "widgets/dialogs/user_info_panel.h"
#include "widgets/dormant/user_cards.h"

namespace lumora {

void table_screen::wire_buttons() {
    press_part("auto_bt_ready", [this] { on_game_ready(); });
    press_part("auto_bt_change", [] { events().raise(ui_notify_user_change_room); });
    press_part("auto_auto_mask", [] { show_box("请先取消托管！"); });
    press_part("bt_cancel_auto", request_cancel_auto);

    for (const char* name : {"auto_bt_quit", "auto_bt_quit_1"}) press_part(name, btn_quit_click);
    for (const char* name : {"auto_bt_solution", "auto_bt_solution_1"}) press_part(name, btn_dismiss_click);
    listen(ui_notify_check_dismiss, check_dismiss);
    listen(ui_notify_user_quit_room, ask_to_quit_game);

    listen(notify_game_show_user_info, [this](auto& press) { open_player_card(press.response_data); });
    for (int panel = 1; panel <= seats().count() && !is_frame_deal; ++panel)
        press_part("auto_user_portrait_" + std::to_string(panel), [this, panel] {
            if (g_table.game.seats.watchers_open_cards || !closed_to_watcher()) open_player_card(panel);
        });
}

void table_screen::wire_dialogs() {
    for (const char* name : {"auto_bt_settings", "auto_bt_setting_1"})
        press_part(name, [this] { open_settings(); });
    press_part("auto_bt_invite", [this] { open<InviteDlg>(root_node()); });
    wire_task_button(*this);
    press_part("auto_bt_info", [this] { game_info_dlg::toggle(root_node(), get_game_info()); });
    press_part("auto_game_rule", [this] { open<game_info_dlg>(root_node(), get_game_info()); });

    listen(ui_notify_open_game_gps, [this] { open<game_gps>(root_node()); });
    press_part("auto_game_gps", [] { events().raise(ui_notify_open_game_gps); });
    press_part("bt_game_gps", [this] {
        if (!closed_to_watcher()) events().raise(ui_notify_open_game_gps);
    });
    press_part("bt_cheat", [this] {
        if (!closed_to_watcher()) open<game_cheat_dlg>(root_node(), g_room.max_user_count);
    });
}

bool table_screen::closed_to_watcher() const {
    if (g_table.isLookIng) show_finish_tip("观战状态下禁止查看哦~", 1);
    return g_table.isLookIng;
}

void table_screen::open_settings() { open<at_table::setting_view>(root_node()); }

void table_screen::open_player_card(int panel) {
    const node* portrait = seats().panel(panel);
    // Strangers whom a coin match still hides are not to be looked at either.
    if (!portrait || g_script_helper->shows_face(*portrait) || portrait->opacity() == 0) return;
    if (g_client.game_id == GAME_IDS::XIANGQI) {  // has no props
        open<user_info_view>(root_node(), GetViewIdByRotationID(panel));
        return;
    }
    auto* card = open<user_info_panel>(root_node(), GetViewIdByRotationID(panel), click_face_anim_time(),
                                       get_game_info().value("matchType"));
    if (card) card->setIsLook(g_table.isLookIng);
}

}  // namespace lumora
