// Red-packet tickets for goods. The client refuses what can't succeed; all else the server decides.
#pragma once

#include "core/app/notify_center.h"
#include "shop/mall/goods.h"

namespace lumora {

class node;

// What a tap on the goods does. Dialogs open on `root`.
void exchange(node& root, const ticket_goods& goods);

// Only what is sent out needs a phone.
void request_exchange(int goods_id, const std::string& phone = "", request_ended ended = {});

}  // namespace lumora
