// The menu `img_tab_btn`, which `btn_more` slides in from the right and a touch beside it slides out. Does
// nothing at a table without one. Owned by the table's screen.
#pragma once

#include "engine/scene/node.h"

namespace lumora {

class table_screen;

class side_menu {
public:
    explicit side_menu(table_screen& table);

    void close();  // at once

    // `btn_dismiss` dissolves a room-card room and leaves any other; some tables have buttons for that.
    void show_way_out(bool shown);

private:
    void showTabBtnVisible(bool show);
    vec2 place(bool shown) const;

    table_screen& table;
    node* menu;
    vec2 rest;              // where it stands when it is in
    float full_height = 0;  // with the way out, its last row
    bool isTabShow = false;
};

}  // namespace lumora
