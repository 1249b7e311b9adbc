// The stand-in's shop: what it sells, and its books of orders and exchanges.
#pragma once

#include "stand_in/answers.h"

namespace lumora {

struct stand_in_goods {
    int id = 0;
    int type = 0;  // good_type
    std::int64_t amount = 0;
    double price = 0;  // yuan
    int grade = 1;     // how rich its picture looks
    bool for_vips = false;

    std::string name() const;
    std::string product() const;  // as Apple and Huawei know it: "coins6"
};
// Null when nothing is sold under that id or product.
const stand_in_goods* find_goods(const std::string& id_or_product);

struct stand_in_order {
    stand_in_goods goods;
    int receiver = 0;
    enum { delivered = 0, unpaid = 1, failed = 2 } status = unpaid;
};
struct stand_in_orders {
    std::map<std::string, stand_in_order> by_number;
    std::string latest;
};

nlohmann::json exchange_goods(stand_in_hall& hall);  // as the list of goods tells them

void serve_orders(stand_in_hall& hall);
void serve_exchange(stand_in_hall& hall);
void serve_pictures(stand_in_hall& hall);

}  // namespace lumora
