// Shows the player what he has been given, until he says so; then the gifts fly into his balances. Opened by
// whoever got them, and owned by the node that it is opened on.
#pragma once

#include "core/views/view.h"
#include "session/web/awards.h"

namespace lumora {

class reward_view final : public view {
public:
    static constexpr auto layout = "common/dlg/mail/mail_reward";
    static constexpr auto class_name = "reward_view";

    explicit reward_view(granted won) : won(std::move(won)) {}

private:
    void opened() override;
    void celebrate(const std::string& animation, bool loop);
    void show_gifts();
    void fill(node& slot, const award& gift);

    granted won;
    const std::shared_ptr<void> balances_wait = put_off_balances();
};

// How far from the middle of the row a gift stands; its icons fly off from there too.
float gift_offset(std::size_t place, std::size_t gifts);

}  // namespace lumora
