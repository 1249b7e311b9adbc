// A wheel that stops anywhere and grants nothing. No screen opens it at present.
#pragma once

#include "core/views/view.h"

namespace lumora {

class LuckWheel final : public view {
public:
    static constexpr auto layout = "common/dlg/activity/turn_table";
    static constexpr auto class_name = "LuckWheel";

    LuckWheel() { is_easebackout = true; }

private:
    void opened() override;
    void start();
};

}  // namespace lumora
