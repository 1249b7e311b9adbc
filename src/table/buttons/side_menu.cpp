/*
 * Slides the menu between its layout position and a place one menu width to the right. btn_more
 * and btn_touch_bg both go through showTabBtnVisible, which animates, while close jumps there at
 * once. isTabShow holds the direction last asked for, not whether the slide has finished. Without
 * the menu part no handler is wired, so the slide never meets a null menu.
 */
#include "table/buttons/side_menu.h"

#include "create_room/rules/rule_view.h"
#include "engine/controls/layout.h"
#include "engine/scene/action.h"
#include "table/buttons/leaving.h"
#include "table/table_screen.h"

namespace lumora {

namespace {

constexpr float row_height = 72;

bool is_dismiss_click() { return !is_coin_match() && !g_table.isLookIng; }

}  // namespace

side_menu::side_menu(table_screen& table) : table(table), menu(table.part("img_tab_btn")) {
    if (!menu) return;
    rest = menu->position();
    full_height = menu->size().height;
    table.on_press("btn_more", [this] { showTabBtnVisible(!isTabShow); });
    table.on_press("btn_touch_bg", [this] { showTabBtnVisible(false); });
    table.press_part("btn_rule", [&table] { open<rule>(table.root_node()); });
    table.on_press("btn_dismiss", [] {
        if (is_dismiss_click())
            btn_dismiss_click();
        else
            btn_quit_click();
    });
}

vec2 side_menu::place(bool shown) const { return shown ? rest : rest + vec2{menu->size().width, 0}; }

void side_menu::close() {
    if (!menu) return;
    isTabShow = false;
    menu->stop_actions();
    menu->set_visible(false);
    menu->set_position(place(false));
    table.get("btn_touch_bg").set_touchable(false);
}

void side_menu::showTabBtnVisible(bool show) {
    isTabShow = show;
    table.get("btn_touch_bg").set_touchable(show);
    menu->set_visible(true);
    // Drops an unfinished slide together with its final call, which would otherwise hide a menu
    // that has just been opened again.
    menu->stop_actions();
    menu->run(sequence(move_to(0.2, place(show)).eased(ease::cubic_out),
                       call_with([show](node& moved) { moved.set_visible(show); })));
}

void side_menu::show_way_out(bool shown) {
    if (!menu) return;
    auto& way_out = table.get<button>("btn_dismiss");
    way_out.show_picture(is_dismiss_click() ? "game_mj_tab_dismiss.png" : "game_mj_tab_quit.png");
    way_out.set_visible(shown);
    // Reckoned from full_height and not from the present height, so repeated calls don't shrink
    // the menu further: 400 becomes 328 without the row, however often this runs. The size must be
    // set before the rows are arranged in it.
    menu->set_size({menu->size().width, full_height - (shown ? 0 : row_height)});
    arrange_layout(*menu);
}

}  // namespace lumora
