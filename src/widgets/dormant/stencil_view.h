// Darkens all of the screen but one control, points at it, and lets touches through to it alone. Meant for
// the new player's guide, with whose step it ends; no screen opens it.
#pragma once

#include "core/views/view.h"

namespace lumora {

class stencil_view final : public view {
public:
    static constexpr auto layout = "common/tips/stencil_view";
    static constexpr auto class_name = "stencil_view";

    explicit stencil_view(node& target) : target(target) { use_root = true; }

    void uninit() override;

private:
    void opened() override;
    void add_veil();
    void add_hand();

    handle<> target;
};

}  // namespace lumora
