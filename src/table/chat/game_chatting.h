// The game's phrases and ten faces, side by side. A tap sends one; the panel closes when it comes back, or
// when somebody else speaks first. Opened by the table's chat button.
#pragma once

#include "core/views/view.h"

namespace lumora {

inline constexpr int face_count = 10;

class game_chatting : public view {
public:
    static constexpr auto layout = "game_common/common_ui/layout/game_chatting_mj_new";
    static constexpr auto class_name = "game_chatting";

protected:
    void opened() override;
    void add_chat_phrase();
    void add_chat_expression();
    // In rows from the upper left of the area.
    void add_faces(node& to, rect area, int columns, float row_height);

private:
    bool check_bounding(vec2 at);
};

}  // namespace lumora
