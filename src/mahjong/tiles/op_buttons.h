// The round buttons of an offer: to be pressed at a table, and only to be seen in a replay. They stand at the
// place of a seat's `auto_tips_pos_flag`, and within its box.
#pragma once

#include "engine/scene/image.h"
#include "mahjong/model/operations.h"

namespace lumora::mahjong {

// The well `op_menu` with a button `op_N` for each operation N. A win on the own turn reads "自摸".
node& mahjong_generate_tips_buttons(node& parent, const op_tips& tips, const node& flag, bool own_turn,
                                    const std::function<void(int operation)>& pressed);

// The well `op_prompt` with their pictures, in a row or a column.
node& mahjong_generate_tips_menu(node& parent, const op_tips& tips, const node& flag, bool horizontal = true);

// The dark ground of all that is offered, which would vanish on the discards behind it.
image& add_well(node& parent, const std::string& name, extent size, vec2 centre);

std::string operation_picture(int operation);

}  // namespace lumora::mahjong
