// Three small dialogs: consent to the terms, coins for a player who has run out, and the search for paid
// orders that never arrived. Each is owned by the screen that opens it.
#pragma once

#include "core/views/view.h"
#include "session/web/awards.h"

namespace lumora {

// Closed by consent alone.
class mag_box_agree : public view {
public:
    static constexpr auto layout = "common/tips/msg_box_agree";
    static constexpr auto class_name = "mag_box_agree";

    explicit mag_box_agree(std::function<void()> agreed = {}) : agreed(std::move(agreed)) {}

protected:
    void opened() override;

private:
    std::function<void()> agreed;
};

// What a server offers to somebody whose coins don't reach for a table.
struct coin_help {
    int helpCoin = 0;
    int helpTimes = 0;  // claimed so far
    int helpTimesMax = 0;
};
coin_help read_coin_help(const nlohmann::json& from);

class msg_add_coin final : public view {
public:
    static constexpr auto layout = "common/tips/msg_add_coin";
    static constexpr auto class_name = "msg_add_coin";

    explicit msg_add_coin(coin_help offer) : offer(offer) { is_easebackout = true; }

private:
    void opened() override;
    void claim();
    void claimed();

    coin_help offer;
    granted won;
};

class msg_shop_tips final : public view {
public:
    static constexpr auto layout = "common/tips/msg_shop_tips";
    static constexpr auto class_name = "msg_shop_tips";

    msg_shop_tips() { is_easebackout = true; }

private:
    void opened() override;
};

}  // namespace lumora
