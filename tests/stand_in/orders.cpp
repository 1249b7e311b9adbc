// Orders of the shop. A receipt is taken for the payment that it claims; where a store tells the server by
// itself, whoever plays the store calls deliver().
#include "core/app/kinds.h"
#include "session/links/commands.h"
#include "stand_in/hall.h"

namespace lumora {

using nlohmann::json;

namespace {

constexpr int coins = 60000;  // all that this shop sells

// Numbers follow the size of the map, LM1001 for the first order and LM1002 for the second, so
// they stay unique only while no order is erased. False means unpaid.
std::string make_order(stand_in_hall& hall) {
    const std::string number = "LM" + std::to_string(1001 + hall.orders.size());
    hall.orders[number] = false;
    return number;
}

// A number that is unknown, or missing from the form and so empty, gets 500; an order already paid
// gets -1 and no second coins; an unpaid one is delivered and gets 200.
json check_receipt(stand_in_hall& hall, const web_question& asked) {
    const auto order = hall.orders.find(parse_query(asked.body)["orderNum"]);
    if (order == hall.orders.end()) return {{"code", 500}, {"msg", "没有这个订单"}};
    if (order->second) return {{"code", -1}, {"msg", "订单已处理"}};
    hall.deliver(order->first);
    return {{"code", 200}};
}

// Changes nothing. An unknown number still gets code 200, with status -1 inside; a question
// without orderNum makes at() throw.
json order_status(const stand_in_hall& hall, const web_question& asked) {
    enum { unknown = -1, delivered = 0, unpaid = 1 };
    const auto order = hall.orders.find(asked.query.at("orderNum"));
    const int status = order == hall.orders.end() ? unknown : order->second ? delivered : unpaid;
    return {{"code", 200}, {"data", {{"status", status}}}};
}

}  // namespace

// at() throws for an unknown order before any coins are added. Whether the order was paid earlier
// isn't looked at here, so the caller must do that, as check_receipt() does: each call adds 60000
// coins and tells the client.
void stand_in_hall::deliver(const std::string& order) {
    orders.at(order) = true;
    me().coin += coins;
    push_from_center(CENTER_SERVER_PROTO::MSG_QUERY_ORDER_STATE_ACK, {{"code", 200},
                                                                      {"content", "充值成功！"},
                                                                      {"addedCount", coins},
                                                                      {"goodclass", good_type::jb},
                                                                      {"orderNum", order}});
}

void serve_orders(stand_in_hall& hall) {
    // The handler outlives this call, so it copies how but refers to the hall, which must live as
    // long as its web server answers.
    const auto answer = [&hall](const char* path, auto how) {
        hall.web.answer(
            path, [&hall, how](const web_question& asked) { return web_reply{how(hall, asked).dump()}; });
    };
    for (const char* path : {"//api/applepay/createApplepayOrder", "/api/huawei/createNullOrder"})
        answer(path, [](auto& hall, auto&) { return json{{"code", 200}, {"data", make_order(hall)}}; });
    for (const char* path : {"//api/vivopay/createOrder", "//api/yyb/createOrder"})
        answer(path, [](auto& hall, auto&) {
            return json{{"code", 200},
                        {"data", {{"orderNum", make_order(hall)}, {"callBackUrl", hall.web.url("/paid")}}}};
        });
    for (const char* path : {"//api/applepay/checkApplepayOrder", "/api/huawei/checkHuaweipayOrder"})
        answer(path, check_receipt);
    answer("/api/queryAndChekeOrdersStatus", order_status);
    hall.web.answer("/api/huawei/confirmPurchase", {{"code", 200}});
}

}  // namespace lumora
