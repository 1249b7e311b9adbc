/*
 * Turns the web API's answer about the shop into typed goods and keeps the latest list in one slot
 * shared by the whole module. An answer goes through read_goods_list, its result is stored by
 * hold_goods_list, and the shop's views fetch it back with table_mall_shopid. The slot also
 * remembers the scene and client state in which it was filled, and the list is handed out only
 * while both are still current.
 */
#include "shop/mall/goods.h"

#include "core/app/client.h"
#include "core/wire/read_each.h"
#include "engine/scene/node.h"
#include "engine/screen.h"

namespace lumora {

using nlohmann::json;

namespace {

struct {
    std::optional<goods_list> list;
    handle<> scene;  // with the state, where it came
    app_state state = app_state::none;
} held;

mall_goods read_mall_goods(const json& from) {
    return {.id = read_int(from, "id"),
            .name = read_text(from, "name"),
            .price = read_text(from, "price"),
            .picture = read_text(from, "picture"),
            .is_room_cards = read_int(from, "type") == 2,
            .has_vip_tip = read_int(from, "discountType") == 3,
            .for_vips = read_int(from, "userGroupType") > 0,
            .appleProductId = read_text(from, "appleProductId")};
}

// `price` is read twice: as text for the card's label and as a number for `tickets`.
ticket_goods read_ticket_goods(const json& from) {
    return {.id = read_int(from, "id"),
            .name = read_text(from, "name"),
            .price = read_text(from, "price"),
            .tickets = read_number(from, "price"),
            .picture = read_text(from, "picture"),
            .number = read_int(from, "number"),
            .param = read_int(from, "param"),
            .ectype = read_int(from, "ectype")};
}

}  // namespace

// Share of the day's goods already taken, in whole percent, rounded down. With param 200 and
// number 150 it is 100 * 50 / 200 = 25; with nothing left it is 100, and with more left than the
// day offers it is 0. Past the first check number is at least 1, so param > number also rules out
// a division by zero. 100LL keeps the product from overflowing an int.
int ticket_goods::percent_given() const {
    if (number <= 0) return 100;
    return param > number ? int(100LL * (param - number) / param) : 0;
}

// No `result` in either place gives an empty optional, which is not the same as a list whose
// sections are empty.
std::optional<goods_list> read_goods_list(const json& answer) {
    const json& from = has(answer, "result") ? answer : read_object(answer, "data");
    if (!has(from, "result")) return {};
    const json& result = read_object(from, "result");
    return goods_list{.room = read_each(result, "room", read_mall_goods),
                      .gold = read_each(result, "gold", read_mall_goods),
                      .ticket = read_each(result, "ticket", read_ticket_goods),
                      .onlyEnablePay = find_text(from, "onlyEnablePay")};
}

// The pointer leads into the slot itself, so don't keep it past the next hold_goods_list, which
// overwrites the list in place.
const goods_list* table_mall_shopid() {
    const bool still_there = held.scene.get() == the_screen().scene() && held.state == g_client.CURRENT_SCENE;
    return held.list && still_there ? &*held.list : nullptr;
}

void hold_goods_list(std::optional<goods_list> list) {
    held = {std::move(list), the_screen().scene(), g_client.CURRENT_SCENE};
}

}  // namespace lumora
