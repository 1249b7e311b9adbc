// What the player waits for. While he chooses a discard, a panel shows the tiles that would win after it;
// once he has made it, a small strip keeps them in sight, and "自动胡" lets the server play on for him. Owned
// by the table.
#pragma once

#include "engine/scene/node.h"
#include "mahjong/model/hints.h"

namespace lumora {
class table_screen;
}

namespace lumora::mahjong {

class operation_menu;

class ting_hints {
public:
    ting_hints(table_screen& table, const wild_tiles& wild, const operation_menu& menu);

    void attached_ting_tips(int selected, const hu_hints& hints);
    void updateMyLastCard(const hu_hint* hint);  // null: it leaves him waiting for nothing

    void remove_ting_tips();  // the panel
    void hide_auto_button();  // and the panel; the strip stays
    void updateAutoHuBtn(bool on);
    void clear();

private:
    void showTipngTips(const waiting_tiles& awaited);
    void add_entry(waiting_tile entry, vec2 at);
    void add_total(std::int64_t total);
    void show_strip(const waiting_tiles& awaited);
    node& add_tile(node& to, int code, vec2 at, float scale) const;

    table_screen& table;
    const wild_tiles& wild;
    const operation_menu& menu;
    handle<> ting_tips;
};

}  // namespace lumora::mahjong
