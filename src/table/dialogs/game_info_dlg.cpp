/*
 * Shows the room and its rules in a panel that one button can open and close. toggle() finds a
 * standing dialog by its class_name; otherwise it opens one, which fills in the room, writes the
 * rules into numbered slots and shortens its panel to fit. It works on its own copy of the rules
 * and closes when a round begins.
 */
#include "table/dialogs/game_info_dlg.h"

#include "core/app/client.h"
#include "core/games/catalogue.h"
#include "core/games/rule_texts.h"
#include "core/player/room_users.h"
#include "engine/controls/layout.h"
#include "table/events.h"

namespace lumora {

namespace {

constexpr std::size_t rule_slots = 20;
// A Chinese character takes three bytes in UTF-8, so a Latin text needs fifteen letters to count
// as long.
constexpr std::size_t long_rule = 15;  // bytes: five characters

}  // namespace

game_info_dlg::game_info_dlg(game_rules rules) : rules(std::move(rules)) { use_root = true; }

void game_info_dlg::toggle(node& root, const game_rules& rules) {
    // The cast gives null both for no child and for one that is no view, and either way a new
    // dialog opens.
    if (auto* standing = dynamic_cast<view*>(root.child(class_name)))
        standing->remove();
    else
        open<game_info_dlg>(root, rules);
}

void game_info_dlg::opened() {
    listen(ui_notify_round_begins, [this] { remove(); });
    on_press("bt_close", [this] { remove(); });
    show_room();
    show_rules();
}

void game_info_dlg::show_room() {
    const bool coins = rules.find("matchType") == MATCH_TYPE::coin;
    const int number = get_room_info().tableId;
    set_text("title_1", coins ? "等级:" : "房号:");
    // A coin match shows its level in place of a number, and a table number of 0 is left blank.
    set_text("label_roomid", coins    ? gt::getTableType(rules.find("tableType"))
                             : number ? std::to_string(number)
                                      : "");
    set_text("label_gameid", gt::getNameByGameID(g_client.game_id));
}

// The panel ends below the last line that is used.
void game_info_dlg::show_rules() {
    auto texts = gt::getRoomInfoTable(g_client.game_id, rules);
    // Starting at the first slot leaves room for one line when there are no rules.
    float lowest = get("text1").position().y;
    // Lines after the twentieth are dropped, as the layout has no slot for them.
    for (std::size_t i = 0; i < std::min(texts.size(), rule_slots); ++i) {
        auto& slot = get<label>("text" + std::to_string(i + 1));
        text_style letters = slot.style();
        if (texts[i].size() >= long_rule) letters.size -= 4;
        slot.set_style(letters);
        std::ranges::replace(texts[i], '\n', ' ');  // a slot has room for one line
        slot.set_text(texts[i]);
        lowest = slot.position().y;
    }
    node& panel = get("auto_bg");
    // If the last used slot is at 300 and slot 20 at 100, the panel loses 200; with all twenty
    // used it loses nothing.
    const float unused = lowest - get("text" + std::to_string(rule_slots)).position().y;
    panel.set_size({panel.size().width, panel.size().height - unused});
    arrange_layout(panel);
}

}  // namespace lumora
