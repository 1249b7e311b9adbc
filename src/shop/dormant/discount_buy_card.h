// An offer of room cards at a lower price. No screen opens it at present.
#pragma once

#include "core/views/view.h"
#include "shop/mall/purchase.h"

namespace lumora {

class DisCountBuyCard final : public view {
public:
    static constexpr auto layout = "common/dlg/activity/dicount_buy_card";
    static constexpr auto class_name = "DisCountBuyCard";

private:
    static constexpr int goods_id = 138;

    void opened() override {
        on_press("bt_close", [this] { remove(); });
        on_press("bt_ok", [this] {
            open_order_page(goods_id);
            remove();
        });
    }
};

}  // namespace lumora
