/*
 * Ties the shared parts of a table to their effects, in one pass by wire_common_buttons. A press
 * calls the table, sends a request, raises an event or opens a dialog under the table's root node.
 * Some of those events are heard here too, so that a button and other code reach the same dialog
 * by one path. Whether the player is a watcher is tested at the press, not at the wiring.
 */
#include "table/buttons/table_buttons.h"

#include "activities/invitations/invite_dlg.h"
#include "core/app/client.h"
#include "core/games/catalogue.h"
#include "core/player/room_users.h"
#include "core/views/toast.h"
#include "host/device/script_helper.h"
#include "session/messages/table_requests.h"
#include "table/buttons/leaving.h"
#include "table/buttons/task_button.h"
#include "table/dialogs/game_cheat_dlg.h"
#include "table/dialogs/game_gps.h"
#include "table/dialogs/game_info_dlg.h"
#include "table/table_screen.h"
#include "widgets/dialogs/user_info_panel.h"
#include "widgets/dormant/user_cards.h"

namespace lumora {

namespace {

// A watcher is told so.
bool closed_to_watcher() {
    if (g_table.isLookIng) show_finish_tip("观战状态下禁止查看哦~", 1);
    // True means that the caller must stop; the tip has been shown by then.
    return g_table.isLookIng;
}

void wire_requests(table_screen& table) {
    table.press_part("auto_bt_ready", [&table] { table.on_game_ready(); });
    table.press_part("auto_bt_change", [] { events().raise(ui_notify_user_change_room); });
    // A press on the mask only tells him to cancel the trusteeship first, which bt_cancel_auto
    // requests.
    table.press_part("auto_auto_mask", [] {
        events().raise(ui_notify_open_msg_box, {.text = "请先取消托管！", .may_lapse = true});
    });
    table.press_part("bt_cancel_auto", request_cancel_auto);

    for (const char* name : {"auto_bt_quit", "auto_bt_quit_1"}) table.press_part(name, btn_quit_click);
    for (const char* name : {"auto_bt_solution", "auto_bt_solution_1"})
        table.press_part(name, btn_dismiss_click);
    // Unlike auto_bt_solution, which asks first in any phase, this event applies at once where a
    // vote is needed.
    table.listen(ui_notify_check_dismiss, call_vote_or_ask_to_dissolve);
    table.listen(ui_notify_user_quit_room, [] { ask_before(leave_room, quit_question); });
}

void wire_portraits(table_screen& table) {
    table.listen(notify_game_show_user_info,
                 [&table](auto& press) { open_player_card(table, press.response_data); });
    // Panels count from 1. With is_frame_deal the loop ends before its first turn, so no portrait
    // is wired, but the listener above still opens cards.
    for (int panel = 1; panel <= table.seats().count() && !g_game.is_frame_deal; ++panel)
        table.press_part("auto_user_portrait_" + std::to_string(panel), [&table, panel] {
            // The order matters: where watchers may open cards, closed_to_watcher isn't called and
            // so shows no tip.
            if (g_game.seats.watchers_open_cards || !closed_to_watcher()) open_player_card(table, panel);
        });
}

void wire_dialogs(table_screen& table) {
    for (const char* name : {"auto_bt_settings", "auto_bt_setting_1"})
        table.press_part(name, [&table] { table.open_settings(); });
    table.press_part("auto_bt_invite", [&table] { open<InviteDlg>(table.root_node()); });
    wire_task_button(table);
    for (const char* name : {"auto_bt_info", "auto_game_rule"})
        table.press_part(name, [&table] { game_info_dlg::toggle(table.root_node(), get_game_info()); });

    // The one place that opens this dialog; both buttons below raise the event. Only bt_game_gps
    // turns watchers away.
    table.listen(ui_notify_open_game_gps, [&table] { open<game_gps>(table.root_node()); });
    table.press_part("auto_game_gps", [] { events().raise(ui_notify_open_game_gps); });
    table.press_part("bt_game_gps", [] {
        if (!closed_to_watcher()) events().raise(ui_notify_open_game_gps);
    });
    table.press_part("bt_cheat", [&table] {
        if (!closed_to_watcher()) open<game_cheat_dlg>(table.root_node(), g_room.max_user_count);
    });
}

}  // namespace

void wire_common_buttons(table_screen& table) {
    wire_requests(table);
    wire_portraits(table);
    wire_dialogs(table);
}

void open_player_card(table_screen& table, int panel) {
    // The panel is a place on the screen; GetViewIdByRotationID turns it into the view id that the
    // dialogs take. A place without a portrait opens nothing.
    const node* portrait = table.seats().panel(panel);
    // Strangers whom a coin match still hides are not to be looked at either.
    if (!portrait || g_script_helper->shows_face(*portrait) || portrait->opacity() == 0) return;
    if (g_client.game_id == GAME_IDS::XIANGQI) {  // has no props
        open<user_info_view>(table.root_node(), GetViewIdByRotationID(panel));
        return;
    }
    auto* card = open<user_info_panel>(table.root_node(), GetViewIdByRotationID(panel),
                                       click_face_anim_time(), get_game_info().value("matchType"));
    // The card learns after opening whether a watcher looks at it, and only if open has returned
    // one.
    if (card) card->setIsLook(g_table.isLookIng);
}

}  // namespace lumora
