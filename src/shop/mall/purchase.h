// From a tap on goods to whoever takes the money: the store of the build, or Alipay's page in the browser.
// Each road ends with the center server's word on the order, wherever the player is by then.
#pragma once

#include "host/stores/channel_bridge.h"
#include "shop/mall/goods.h"

namespace lumora {

class node;

// Dialogs open on `root`.
void purchase(node& root, const mall_goods& goods, const std::optional<std::string>& onlyEnablePay);

shop_goods for_the_store(const mall_goods& goods);

// With a receiver it is a gift.
void open_order_page(int goods_id, std::optional<int> receiver = {});

}  // namespace lumora
