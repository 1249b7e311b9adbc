// The table's buttons in each phase, as the frame sets them for a view that has no sets of its own.
#pragma once

namespace lumora {

class table_screen;

void show_buttons_while_waiting(table_screen& table);
void show_buttons_between_rounds(table_screen& table);
void show_buttons_in_round(table_screen& table);

}  // namespace lumora
