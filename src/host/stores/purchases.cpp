#include "host/stores/purchases.h"

#include <nlohmann/json.hpp>

#include "core/player/user_record.h"
#include "core/wire/read_json.h"
#include "engine/system/log.h"
#include "engine/system/settings.h"
#include "host/device/phone.h"

namespace lumora {

using nlohmann::json;

purchases::purchases(purchase_keys keys) : list_key(keys.list), last_key(keys.last) {}

std::set<std::string> purchases::stored_keys() {
    std::set<std::string> keys{last_huawei_goods_key};
    for (const purchases& store : {purchases(apple_purchase_keys), purchases(huawei_purchase_keys)}) {
        keys.insert({store.list_key, store.last_key, store.last_key + "_user"});
        const json orders = store.list();
        for (const auto& [order, user] : orders.items()) keys.insert(order);
    }
    return keys;
}

// Versions before this one did not note the buyer: theirs counts as everybody's.

void purchases::begin(const std::string& order) {
    settings().set_integer(last_key + "_user", get_my_id());
    settings().set_text(last_key, order);
}

std::string purchases::last() const {
    const auto buyer = settings().integer(last_key + "_user");
    return buyer == 0 || buyer == get_my_id() ? settings().text(last_key) : "";
}

bool purchases::end(const std::string& order) {
    const bool still = settings().text(last_key) == order;
    if (still) settings().set_text(last_key, "");
    return still;
}

json purchases::list() const {
    const std::string stored = settings().text(list_key);
    const auto orders = stored.empty() ? std::nullopt : parse_json(stored, list_key);
    return orders && orders->is_object() ? *orders : json::object();
}

void purchases::keep(const std::string& order, const std::string& receipt, int buyer) {
    json orders = list();
    if (orders.contains(order) && !this->receipt(order).empty()) return;
    if (!the_phone().keep_secret(order, receipt)) log_warning("the receipt of an order could not be stored");
    orders[order] = buyer;
    settings().set_text(list_key, orders.dump());
}

// Earlier versions kept receipts among the settings, under the order's number.

void purchases::settle(const std::string& order) {
    json orders = list();
    orders.erase(order);
    settings().set_text(list_key, orders.dump());
    the_phone().forget_secret(order);
    if (settings().has(order)) settings().set_text(order, "");
}

std::vector<std::string> purchases::of(int buyer) const {
    std::vector<std::string> found;
    const json orders = list();
    for (const auto& [order, user] : orders.items())
        if (read_int(orders, order) == buyer) found.push_back(order);
    return found;
}

std::string purchases::receipt(const std::string& order) const {
    const std::string secret = the_phone().secret(order);
    return secret.empty() ? settings().text(order) : secret;
}

std::string purchases::order_of(const std::string& wanted, const std::string& last) const {
    const json orders = list();
    for (const auto& [order, user] : orders.items())
        if (receipt(order) == wanted) return read_int(orders, order) == get_my_id() ? order : "";
    return last;
}

}  // namespace lumora
