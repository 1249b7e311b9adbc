// The table's buttons in each phase, as the frame sets them for a view that has no sets of its own.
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

void table_screen::init_wait_ui() {
    hide_all_but_voice(*this);
    hide_parts({"auto_bt_voice"});
    if (!is_private_room()) {
        show_part("auto_bt_solution", owns_room());
        return show_part("auto_bt_quit");
    }

    const bool starts = owns_room() && get_game_info().value("autoNum") == 0;
    show_part("auto_bt_start", starts);
    show_part(owner_may_dissolve() ? "auto_bt_solution" : "auto_bt_quit");
    show_part("auto_bt_invite");
    if (node* invite = part("auto_bt_invite"); invite && !starts)
        invite->set_x(invite->parent()->size().width / 2);
}

void table_screen::init_free_ui() {
    hide_all_but_voice(*this);
    show_part("auto_bt_quit", kind_of_room() == room_kind::among_friends);
    seats().refresh();
}

void table_screen::init_game_ui() {
    hide_all_but_voice(*this);
    hide_parts({"auto_bt_back"});
}

}  // namespace lumora
