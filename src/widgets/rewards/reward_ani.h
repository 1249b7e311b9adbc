// Gifts flying into a copy of the lobby's balances, which roll up. It lies over the whole scene for a second,
// takes no touches, and goes by itself.
#pragma once

#include "core/views/view.h"
#include "session/web/awards.h"
#include "widgets/rewards/roll_label.h"

namespace lumora {

class reward_ani final : public view {
public:
    static constexpr auto layout = "common/dlg/mail/reward_ani";
    static constexpr auto class_name = "reward_ani";

    explicit reward_ani(granted won) : won(std::move(won)) { use_root = true; }

private:
    void opened() override;
    void fly(std::size_t place);
    void drop_bar();
    void roll();

    granted won;
    balances gain{};
    std::array<std::optional<RollLabel>, std::tuple_size_v<balances>> counters;
};

}  // namespace lumora
