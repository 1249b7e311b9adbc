/*
 * Switches the table's parts for waiting, between rounds and in a round, each time hiding one
 * shared list first so that nothing on it lingers from the phase before.
 */
#include "table/frame/button_sets.h"

#include "core/player/room_users.h"
#include "table/table_screen.h"

namespace lumora {

namespace {

void hide_all_but_voice(table_screen& table) {
    table.hide_parts({"auto_bt_start", "auto_bt_continue", "auto_bt_free_change", "auto_bt_quit",
                      "auto_bt_solution", "auto_bt_invite", "auto_im_voice_tips", "auto_auto_mask",
                      "im_xipaiing"});
}

}  // namespace

void show_buttons_while_waiting(table_screen& table) {
    hide_all_but_voice(table);
    table.hide_parts({"auto_bt_voice"});
    if (!is_private_room()) return table.show_part("auto_bt_quit");

    // The start button needs both: the player owns the room and autoNum is 0.
    const bool starts = owns_room() && get_game_info().value("autoNum") == 0;
    table.show_part("auto_bt_start", starts);
    table.show_part(owner_may_dissolve() ? "auto_bt_solution" : "auto_bt_quit");
    table.show_part("auto_bt_invite");
    // Without the start button the invite button moves to the middle of its parent: a width of 800
    // gives x 400.
    if (node* invite = table.part("auto_bt_invite"); invite && !starts)
        invite->set_x(invite->parent()->size().width / 2);
}

void show_buttons_between_rounds(table_screen& table) {
    hide_all_but_voice(table);
    table.show_part("auto_bt_quit", kind_of_room() == room_kind::among_friends);
    table.seats().refresh();
}

void show_buttons_in_round(table_screen& table) {
    hide_all_but_voice(table);
    table.hide_parts({"auto_bt_back"});
}

}  // namespace lumora
