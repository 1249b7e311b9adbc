// Red-packet tickets for goods. The client refuses what can't succeed, and what may be booked already: an
// exchange without an answer is not offered again before its player has seen the history. All else the server
// decides.
#pragma once

#include "shop/mall/goods.h"

namespace lumora {

class node;

// What a tap on the goods does. Dialogs open on `root`.
void exchange(node& root, const ticket_goods& goods);

// Only what is sent out needs a phone. Nothing is asked while the goods' last exchange is open.
void request_exchange(int goods_id, const std::string& phone = "");

// ---- what the routes have to tell

void exchange_unheard(int goods_id);
void exchange_history_seen();

}  // namespace lumora
