// What the remark boxes of a member's row and of his card have in common.
#pragma once

#include "engine/controls/controls.h"

namespace lumora {

inline constexpr const char* no_remark_text = "点击填写备注";
inline constexpr color unwritable_remark{128, 128, 128};

// The player has left the box. One that goes with its screen in the middle of a word sends nothing.
inline bool is_finished_entry(const edit_box& field, edit_box::notice what) {
    return what == edit_box::notice::ended && field.running();
}

}  // namespace lumora
