// The words in the table's upper left corner: which room this is, the round, the tiles left in the wall. And
// the same room in the words of an invitation.
#pragma once

namespace lumora {
class table_screen;
}

namespace lumora::mahjong {

void show_room(table_screen& table);  // from the stored room, before a snapshot is drawn
void set_game_round(table_screen& table, int currentRound);
void set_remain_cards(table_screen& table, int remainCardsNum);

std::string get_share_content();
void requestWx(table_screen& table);

}  // namespace lumora::mahjong
