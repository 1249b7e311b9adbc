// The buttons that mean the same at every table that has them.
#pragma once

namespace lumora {

class table_screen;

void wire_common_buttons(table_screen& table);

// What a tap on that portrait opens.
void open_player_card(table_screen& table, int panel);

}  // namespace lumora
