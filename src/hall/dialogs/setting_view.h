// The lobby's settings: sound, the voices at the table, and what concerns the app as a whole. It keeps
// nothing itself; each choice goes straight to its owner. Owned by the lobby.
#pragma once

#include "core/views/view.h"

namespace lumora {

class setting_view final : public view {
public:
    static constexpr auto layout = "common/hall_view/hall_setting";
    static constexpr auto class_name = "setting_view";

    setting_view() { is_easebackout = true; }

private:
    void opened() override;
    void offer_sound();
    void mute();
    void show_switches();
    void offer_choice(const std::string& rows, int (*stored)(), void (*store)(int));
    void mark_choice(const std::string& rows, int chosen);
};

}  // namespace lumora
