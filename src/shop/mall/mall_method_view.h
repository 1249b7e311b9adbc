// How to pay for one goods, and for whom: WeChat or Alipay, for oneself or as a gift to another player. Owned
// by the shop, over which it opens.
#pragma once

#include "core/views/view.h"
#include "shop/events.h"
#include "shop/mall/goods.h"

namespace lumora {

class mall_method_view final : public view {
public:
    static constexpr auto layout = "common/hall_view/hall_shop_method";
    static constexpr auto class_name = "mall_method_view";

    mall_method_view(mall_goods goodInfo, std::optional<std::string> onlyEnablePay);

private:
    enum method { none = 0, wechat = 1, alipay = 2 };

    void opened() override;
    void init_ui();
    void offer_methods();
    void updateNoticeBtn(method chosen);
    bool offers(method one) const;
    node& option(method one) { return get("select_pay_" + std::to_string(one)); }

    void buy();
    void requestVivo() const;
    void order(std::optional<int> receiver);
    void ask_for_receiver();
    void confirm_gift(const gift_receiver& found);

    mall_goods goodInfo;
    std::optional<std::string> onlyEnablePay;
    method select_index = alipay;
};

}  // namespace lumora
