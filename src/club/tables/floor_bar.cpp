/*
 * Draws the row of floor buttons and hands their presses to the callbacks given at construction.
 * The buttons are bound once; each draw() then brings texts, marks and places in line with the
 * rules it is given. The marked floor is kept between draws, because the edit and remove buttons
 * act on it and draw() must notice when it changes.
 */
#include "club/tables/floor_bar.h"

#include "club/parts/club_texts.h"
#include "core/games/catalogue.h"
#include "engine/scene/touches.h"
#include "engine/screen.h"

namespace lumora {

namespace {

constexpr float floor_step = 230;
constexpr const char* for_marked_floor[] = {"bt_quick_join", "table_quick_join", "btn_floor_set",
                                            "btn_floor_del"};

// The marked button takes no touch, so its floor can't be tapped again. Each button carries two
// sets of labels, and describe() fills both, so that marking just switches between them.
void mark(club_screen& lobby, node& button, bool chosen) {
    button.set_touchable(!chosen);
    for (const char* part : {"img_select", "label_floor", "txt_rule"}) lobby.set_shown(button, part, chosen);
    for (const char* part : {"label_un_floor", "txt_un_rule"}) lobby.set_shown(button, part, !chosen);
}

void describe(club_screen& lobby, node& button, const club_rule_record& rule) {
    for (const char* part : {"label_floor", "label_un_floor"})
        lobby.set_text(button, part, gt::getNameByGameID(rule.gameId));
    for (const char* part : {"txt_rule", "txt_un_rule"}) lobby.set_text(button, part, floor_rule_text(rule));
}

std::string floor_button_name(int floor) { return "panel_item_floor_" + std::to_string(floor); }

}  // namespace

floor_bar::floor_bar(club_screen& lobby, const presses& heard) : lobby(lobby) {
    for (int floor = FLOOR_MAIN; floor <= FLOOR_MAX; ++floor)
        lobby.on_press(floor_button_name(floor), [tap = heard.tap, floor] { tap(floor); });
    // Unlike the floor buttons, which hold their own number, these read marked_floor at the press
    // and so follow later draws.
    lobby.on_press("btn_floor_set", [this, edit = heard.edit] { edit(marked_floor); });
    lobby.on_press("btn_floor_del", [this, remove = heard.remove] { remove(marked_floor); });
}

void floor_bar::draw(const rules_by_floor& rules, int to_mark, bool keeps_floors) {
    // Must be read before the panel is shown below, or the first draw would look like a later one.
    const bool has_stood = lobby.get("panel_floor").visible();  // else nothing lay there before
    const bool moves_by_itself = has_stood && !the_screen().hears_player();
    // The exchange stands first so that the new mark is stored even when nothing has to rest.
    if (std::exchange(marked_floor, to_mark) != to_mark && moves_by_itself)
        for (const char* name : for_marked_floor) let_rest(lobby.get(name));
    lobby.set_shown("panel_floor", true);
    mark(lobby, lobby.get(floor_button_name(FLOOR_MAIN)), marked_floor == FLOOR_MAIN);
    float x = 0;
    for (int floor = 1; floor <= FLOOR_MAX; ++floor) {
        node& button = lobby.get(floor_button_name(floor));
        const auto rule = rules.find(floor);
        const bool has_rule = rule != rules.end();
        mark(lobby, button, floor == marked_floor);
        if (has_rule) describe(lobby, button, rule->second);
        lobby.set_shown(button, "nodeItem", has_rule);
        lobby.set_shown(button, "img_add", !has_rule);
        button.set_visible(has_rule || keeps_floors);
        // x grows only for visible buttons, as the `||` stops before it for hidden ones. With
        // rules on floors 1 and 3 these stand at 230 and 460, or at 230 and 690 for the keeper,
        // whose floor 2 keeps its place.
        if (!button.visible() || button.position().x == (x += floor_step)) continue;
        button.set_x(x);
        if (has_stood) let_rest(button);
    }
    for (const char* name : {"btn_floor_set", "btn_floor_del"})
        lobby.set_shown(name, keeps_floors && rules.contains(marked_floor));
}

}  // namespace lumora
