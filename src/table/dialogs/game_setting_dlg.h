// The settings at a card table: effects, music, the voice that calls the cards, and a way out of the room
// where the table offers one. Every change is stored at once. Owned by the table's root.
#pragma once

#include "core/views/view.h"

namespace lumora::at_table {

enum class setting_operation { none, dissolve, leave };

class setting_view final : public view {
public:
    static constexpr auto layout = "game_common/common_ui/layout/game_setting_dlg";
    static constexpr auto class_name = "setting_view";

    explicit setting_view(setting_operation operation = setting_operation::none);

private:
    void opened() override;
    void wire_sounds();
    void wire_voices();
    void mark_voice();
    void wire_operation();

    setting_operation operation;
};

}  // namespace lumora::at_table
