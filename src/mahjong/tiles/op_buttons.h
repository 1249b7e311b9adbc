// The round buttons of an offer: to be pressed at a table, and only to be seen in a replay.
#pragma once

#include "engine/scene/node.h"
#include "mahjong/model/operations.h"

namespace lumora::mahjong {

// The well `op_menu` with a button `op_N` for each operation N, around a point of the parent, or as near to
// it as the window allows. A win on the own turn reads "自摸".
node& mahjong_generate_tips_buttons(node& parent, const op_tips& tips, vec2 centre, bool own_turn,
                                    const std::function<void(int operation)>& pressed);

// Their pictures in a row or a column around the point.
node& mahjong_generate_tips_menu(node& parent, const op_tips& tips, vec2 centre, bool horizontal = true);

std::string operation_picture(int operation);

}  // namespace lumora::mahjong
