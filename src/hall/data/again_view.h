// Stands over a finished table while the next room of the same players is entered, and shows that attempt's
// locks and boxes. Every box ends it: either button leads to the hall. Root view of the again state.
#pragma once

#include "core/views/view.h"

namespace lumora {

class again_view final : public view {
public:
    static constexpr auto layout = "common/hall_view/again";
    static constexpr auto class_name = "again_view";

    again_view() { use_root = true; }

private:
    void opened() override;
};

}  // namespace lumora
