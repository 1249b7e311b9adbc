/*
 * Keeps a store's orders as one JSON list in the settings and their receipts in the phone's
 * protected storage. Nothing is cached: a change reads the whole list through all, alters that
 * copy and writes it back through store. all also takes in what earlier versions left in their own
 * settings, and store goes on writing the waiting orders in that older form. An order that goes
 * must therefore vanish from both, or all would bring it back.
 */
#include "host/stores/order_book.h"

#include <nlohmann/json.hpp>

#include "core/app/launch_tools.h"
#include "core/wire/read_each.h"
#include "engine/system/log.h"
#include "engine/system/settings.h"
#include "host/device/phone.h"

namespace lumora {

using nlohmann::json;

namespace {

// No hard limit: tried and paid orders stay even beyond it.
constexpr std::size_t longest = 100;

purchase_order read_order(const json& stored) {
    return {.number = read_text(stored, "order"),
            .product = read_text(stored, "product"),
            .goods = read_text(stored, "goods"),
            .buyer = read_int(stored, "buyer"),
            .so_far = purchase_order::stage(read_int(stored, "so_far")),
            .receipt = read_text(stored, "receipt"),
            .is_told = read_bool(stored, "told")};
}

// The names must match those in read_order. so_far is stored as its number, from 0 for begun to 4
// for delivered, so reordering the stages would change the meaning of stored books.
json to_json(const purchase_order& order) {
    return {{"order", order.number}, {"product", order.product},    {"goods", order.goods},
            {"buyer", order.buyer},  {"so_far", int(order.so_far)}, {"receipt", order.receipt},
            {"told", order.is_told}};
}

json parse_stored(const std::string& key) {
    const std::string stored = settings().text(key);
    return stored.empty() ? json() : parse_json(stored, key).value_or(json());
}

// Most of what a player begins and gives up is never paid. Orders with a receipt that waits are not dropped.
void shorten(std::vector<purchase_order>& orders) {
    // The least needed go first: with 101 orders, one of them delivered, that one is dropped and
    // the rest stay.
    for (const auto least : {purchase_order::delivered, purchase_order::refused, purchase_order::begun})
        while (orders.size() > longest) {
            const auto oldest = std::ranges::find(orders, least, &purchase_order::so_far);
            if (oldest == orders.end()) break;
            orders.erase(oldest);
        }
}

}  // namespace

std::vector<purchase_order> order_book::all() const {
    auto orders = read_each(json{{"orders", parse_stored(keys.orders)}}, "orders", read_order);
    add_from_earlier_versions(orders);
    return orders;
}

void order_book::add_from_earlier_versions(std::vector<purchase_order>& orders) const {
    // An order that the list has already wins, since its entry says more than the old settings do.
    const auto add = [&](purchase_order order) {
        if (std::ranges::find(orders, order.number, &purchase_order::number) == orders.end())
            orders.push_back(std::move(order));
    };
    const std::string last = settings().text(keys.last), last_goods = settings().text(keys.last_goods);
    const json kept = parse_stored(keys.kept);
    if (kept.is_object())
        for (const auto& [number, user] : kept.items()) {
            // An empty receipt stays empty instead of becoming the digest of nothing, so that
            // purchases::keep can still fill it in.
            const std::string paid_by = receipt(number);
            add({.number = number,
                 .goods = number == last ? last_goods : "",
                 .buyer = read_int(kept, number),
                 .so_far = purchase_order::paid,
                 .receipt = paid_by.empty() ? "" : to_md5(paid_by)});
        }
    // Comes last, so that an order which is also in the kept list counts as paid and not as begun.
    if (!last.empty()) add({.number = last, .goods = last_goods});
}

void order_book::store(const std::vector<purchase_order>& orders) const {
    json all = json::array(), kept = json::object();
    for (const purchase_order& each : orders) {
        all.push_back(to_json(each));
        // Rebuilt each time, since a leftover entry would come back from all as a paid order.
        if (each.waits_for_server()) kept[each.number] = each.buyer;
    }
    settings().overwrite({{keys.orders, all.dump()}, {keys.kept, kept.dump()}});
}

void order_book::begin(const purchase_order& order) const {
    auto orders = all();
    // A number that is begun anew moves to the end and loses its old entry.
    std::erase_if(orders, [&](const purchase_order& each) { return each.number == order.number; });
    orders.push_back(order);
    shorten(orders);
    store(orders);
    set_last(order.number, order.goods);
}

void order_book::set_last(const std::string& order, const std::string& goods) const {
    settings().set_text(keys.last, order);
    if (*keys.last_goods) settings().set_text(keys.last_goods, goods);
}

// The callback works on a copy that is then written back whole, so a change to the book made
// inside it would be overwritten.
bool order_book::change(const std::string& order, const std::function<void(purchase_order&)>& how) const {
    auto orders = all();
    const auto found = std::ranges::find(orders, order, &purchase_order::number);
    if (found == orders.end()) return false;
    how(*found);
    store(orders);
    return true;
}

void order_book::remove(const std::string& order) const {
    auto orders = all();
    std::erase_if(orders, [&](const purchase_order& each) { return each.number == order; });
    // Otherwise all would add the order again as begun.
    if (settings().text(keys.last) == order) set_last("", "");
    store(orders);
}

void order_book::keep_receipt(const std::string& order, const std::string& receipt) const {
    if (!the_phone().keep_secret(order, receipt)) log_warning("the receipt of an order could not be stored");
}

// Earlier versions kept receipts among the settings, under the order's number.

std::string order_book::receipt(const std::string& order) const {
    const std::string secret = the_phone().secret(order);
    return secret.empty() ? settings().text(order) : secret;
}

void order_book::drop_receipt(const std::string& order) const {
    the_phone().forget_secret(order);
    // Emptied only where an earlier version left one, so that receipt finds nothing in either
    // place.
    if (settings().has(order)) settings().overwrite({{order, ""}});
}

std::set<std::string> order_book::stored_keys() const {
    std::set<std::string> all_keys{keys.orders, keys.kept, keys.last, keys.last_goods};
    for (const purchase_order& each : all()) all_keys.insert(each.number);
    return all_keys;
}

}  // namespace lumora
