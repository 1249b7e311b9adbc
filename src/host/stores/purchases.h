// What must not get lost between a store that has taken a player's money and the server that gives him his
// goods: the order that he is paying for, and the receipts that the server has not settled yet. They outlive
// a restart, and belong to the player who bought. One for each store that leaves receipts with us.
#pragma once

#include <nlohmann/json_fwd.hpp>

namespace lumora {

// Names of a store's settings: the list of unsettled orders, and the last one that it was asked to sell.
struct purchase_keys {
    const char* list;
    const char* last;
};

inline constexpr purchase_keys apple_purchase_keys{"apple_store_list", "last_apple_order"};
inline constexpr purchase_keys huawei_purchase_keys{"apple_huawei_list", "last_huawei_order"};
inline constexpr const char* last_huawei_goods_key = "last_huawei_mallId";  // what that last order was for

class purchases {
public:
    explicit purchases(purchase_keys keys);

    // The keys of all that the stores have among the settings; whoever empties those must leave these.
    static std::set<std::string> stored_keys();

    // --- the purchase that goes on in the store, or did when the app ended

    void begin(const std::string& order);
    std::string last() const;            // empty when there is none, or when it is another player's
    bool end(const std::string& order);  // false when a later one has begun

    // --- receipts that wait for the server

    // The first receipt of an order stays, until the order is settled.
    void keep(const std::string& order, const std::string& receipt, int buyer);
    void settle(const std::string& order);
    std::vector<std::string> of(int buyer) const;         // their orders
    std::string receipt(const std::string& order) const;  // empty when it is gone

    // Which order to name for a receipt that the store has brought up again: while it waits here, its own.
    // Under a later one that has come through, the server would take it for delivered. Otherwise `last`;
    // empty when another player has bought.
    std::string order_of(const std::string& receipt, const std::string& last) const;

private:
    nlohmann::json list() const;

    std::string list_key;
    std::string last_key;
};

}  // namespace lumora
