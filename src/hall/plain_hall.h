// Stands where the lobby will be: who has logged in, and the way out. Root view of the hall state.
#pragma once

#include "core/views/view.h"

namespace lumora {

class plain_hall final : public view {
public:
    static constexpr auto layout = "common/hall_view/plain_hall";
    static constexpr auto class_name = "hall_view";

private:
    void opened() override;
};

}  // namespace lumora
