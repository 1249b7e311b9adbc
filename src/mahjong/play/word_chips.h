// Words that pop up over the table for a moment: 碰 at a seat, 流局 in the middle, the patterns of a won
// hand. Owned by the table.
#pragma once

#include "mahjong/model/results.h"

namespace lumora {
class node;
class table_screen;
struct vec2;
}  // namespace lumora

namespace lumora::mahjong {

class word_chips {
public:
    explicit word_chips(table_screen& table);

    // At a draw position; side::none is the middle of the window.
    void showCardTypeAni(const std::string& picture, int position, double hold = 1, double delay = 0);
    void play_add_score(int position, const std::vector<score_type>& patterns);
    void clear_at(int position);  // the words for his claim, which lie on his discards
    void clear();

private:
    vec2 getOperationAniPos(int position) const;
    node& pop(const std::string& picture, vec2 at, double hold, double delay);

    table_screen& table;
    node& card_type_root_node;
};

}  // namespace lumora::mahjong
