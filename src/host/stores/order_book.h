// The orders that a store was asked to sell, among the settings, and their receipts in the phone's protected
// storage. Both outlive a restart. One book for each store that leaves the receipts with us.
#pragma once

#include <nlohmann/json_fwd.hpp>

namespace lumora {

// Names of a store's settings. Earlier versions knew only the orders whose receipts they kept, and the last
// one.
struct purchase_keys {
    const char* orders;
    const char* kept;
    const char* last;
    const char* last_goods = "";  // Apple's orders name their goods
};

inline constexpr purchase_keys apple_purchase_keys{"apple_orders", "apple_store_list", "last_apple_order"};
inline constexpr purchase_keys huawei_purchase_keys{"huawei_orders", "apple_huawei_list", "last_huawei_order",
                                                    "last_huawei_mallId"};

struct purchase_order {
    std::string number;
    std::string product = {};  // as the store knows it; empty: an earlier version has not noted it
    std::string goods = {};    // as the shop knows it
    int buyer = 0;             // 0: the same

    enum stage : int {
        begun,      // the store has not answered yet
        refused,    // it has said no; some bring the payment later all the same
        tried,      // its goods were asked for with a payment that may be for it
        paid,       // and with the one that the store has answered it with
        delivered,  // says the server
    } so_far = begun;
    std::string receipt = {};  // the digest of the one that it was tried with
    bool is_told = false;      // the buyer has read that the server has not confirmed that payment

    bool is_open() const { return so_far <= refused; }
    bool waits_for_server() const { return so_far == tried || so_far == paid; }
};

class order_book {
public:
    explicit order_book(purchase_keys keys) : keys(keys) {}

    std::vector<purchase_order> all() const;  // the oldest first
    void begin(const purchase_order& order) const;
    // False when it has no such order.
    bool change(const std::string& order, const std::function<void(purchase_order&)>& how) const;
    void remove(const std::string& order) const;

    // What the store has given for an order.
    void keep_receipt(const std::string& order, const std::string& receipt) const;
    std::string receipt(const std::string& order) const;  // empty when it is gone
    void drop_receipt(const std::string& order) const;

    std::set<std::string> stored_keys() const;

private:
    void add_from_earlier_versions(std::vector<purchase_order>& orders) const;
    void store(const std::vector<purchase_order>& orders) const;
    void set_last(const std::string& order, const std::string& goods) const;

    purchase_keys keys;
};

}  // namespace lumora
