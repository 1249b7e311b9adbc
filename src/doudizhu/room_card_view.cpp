/*
 * Adds to the common game view what a room among friends needs: buttons for waiting, a start by
 * hand and the final result. When the last round is over, one listener fetches the final standing
 * and raises it as an event, and the second opens the page for it, so whoever else raises that
 * event gets the same page.
 */
#include "doudizhu/room_card_view.h"

#include "core/player/room_users.h"
#include "core/views/tell_player.h"
#include "table/buttons/leaving.h"
#include "table/cards/final_result.h"
#include "table/dialogs/game_setting_dlg.h"

namespace lumora::ddz {

void room_card_view::wire_table() {
    game_view::wire_table();
    if (isSpecialMode()) set_text("label_bscore_title", "让牌");
    listen(ui_notify_game_round_over, [] {
        // With no final result due, nothing is raised.
        if (const auto* due = final_result<final_standing>())
            events().raise(ui_notify_game_allend, final_standing(*due));
    });
    listen(ui_notify_game_allend, [this](const final_standing& standing) { show_final_result(standing); });
    on_press("auto_bt_start", [this] { start_room(); });
    on_press("auto_bt_solution_1", [] { ask_before(dissolve_room, dissolve_question); });
}

// ---- buttons

void room_card_view::init_wait_ui() {
    // Dissolving and quitting exclude each other: whoever may dissolve the room gets that button
    // in place of the other.
    const bool dissolves = owner_may_dissolve();
    show_part("auto_bt_start", owns_room());
    show_part("auto_bt_solution_1", dissolves);
    show_part("auto_bt_quit_1", !dissolves);
    show_part("auto_bt_invite");
}

void room_card_view::init_free_ui() { init_game_ui(); }

void room_card_view::init_game_ui() {
    hide_parts({"auto_bt_start", "auto_bt_invite", "auto_bt_quit_1", "auto_bt_solution_1"});
}

void room_card_view::start_room() {
    // Two players are enough in special mode; otherwise the table has to be full.
    if (std::ssize(get_room_users_info()) < (isSpecialMode() ? 2 : ddz_config::max_user_count))
        return show_box("人数不足，无法开始游戏");
    on_game_ready();
}

void room_card_view::open_settings() {
    open<at_table::setting_view>(root_node(), at_table::setting_operation::dissolve);
}

void room_card_view::show_final_result(const final_standing& standing) {
    // The places are fractions of the width, listed by number of players. Both sets are
    // symmetrical: 438 + 842 = 1280, and 0.211 + 0.789 = 1.
    const final_style style{.layout = "game_res/game_old/20000040/game_allend_ddz",
                            .titles = {"单局最高", "炸弹个数", "胜利次数", "失败次数"},
                            .places = {{2, {438.f / 1280, 842.f / 1280}}, {3, {0.211f, 0.5f, 0.789f}}}};
    open<poker_allend>(*parent(), style, standing);
}

}  // namespace lumora::ddz
