// The frame's own settings panel, with sliders, a way out of the room and a change of table. No table has the
// button that asks for it. Owned by the table's root.
#pragma once

#include "core/views/view.h"

namespace lumora {

class zp_setting final : public view {
public:
    static constexpr auto layout = "game_common/common_ui/layout/zp_setting";
    static constexpr auto class_name = "zp_setting";

private:
    void opened() override;
    void change_room();
};

}  // namespace lumora
