// Orders of the shop. A receipt is taken for the payment that it claims; where a store tells the server by
// itself, whoever plays the store calls deliver(). Alipay is a page with two links.
#include "session/links/commands.h"
#include "stand_in/shop/shop.h"

namespace lumora {

using nlohmann::json;

namespace {

// Empty when there are no such goods, or no such receiver.
std::string make_order(stand_in_hall& hall, const web_question& asked) {
    // The stores name the goods under different keys, and the join yields whichever is filled. It
    // relies on only one being so: "12" and "coins12" together would give "12coins12", which finds
    // nothing.
    const auto* goods = find_goods(text_asked(asked, "goodsId") + text_asked(asked, "productId") +
                                   text_asked(asked, "appleProductId"));
    // A `giveId` of 0 means that the player buys for himself.
    const int given_to = number_asked(asked, "giveId"), receiver = given_to ? given_to : hall.my_id;
    // Checked before the books are touched, so a refused request uses up no number.
    if (!goods || !hall.players.contains(receiver)) return "";

    auto& orders = hall.ledger<stand_in_orders>();
    // The first order is LM1001, the next LM1002. The number comes from the size of the book, so
    // it stays unique only as long as no order is taken out.
    orders.latest = "LM" + std::to_string(1001 + orders.by_number.size());
    // The goods are copied into the order, which starts as unpaid.
    orders.by_number[orders.latest] = {*goods, receiver};
    return orders.latest;
}

// Null for an unknown number. The pointer stays good when more orders come in, as a map doesn't
// move its entries.
stand_in_order* order_asked(stand_in_hall& hall, const web_question& asked) {
    auto& orders = hall.ledger<stand_in_orders>().by_number;
    const auto found = orders.find(text_asked(asked, "orderNum"));
    return found == orders.end() ? nullptr : &found->second;
}

// ---- the stores

json order_with_receipt(stand_in_hall& hall, const web_question& asked) {
    // Only the number goes back; nothing is granted until check_receipt() is asked about it.
    const std::string number = make_order(hall, asked);
    return number.empty() ? refused("没有这件商品") : agreed(number);
}

json order_with_callback(stand_in_hall& hall, const web_question& asked) {
    const std::string number = make_order(hall, asked);
    if (number.empty()) return refused("没有这件商品");
    return agreed({{"orderNum", number}, {"callBackUrl", hall.web.url("/paid")}});
}

json check_receipt(stand_in_hall& hall, const web_question& asked) {
    const auto* order = order_asked(hall, asked);
    if (!order) return refused("没有这个订单");
    // deliver() would ignore a second call by itself; this check is there to give the client
    // another answer for an order already handled.
    if (order->status == stand_in_order::delivered) return {{"code", -1}, {"msg", "订单已处理"}};
    hall.deliver(text_asked(asked, "orderNum"));
    return {{"code", 200}};
}

// The order's status goes out as its number: 0 delivered, 1 unpaid, 2 failed, and -1 when there is
// no such order.
json order_status(stand_in_hall& hall, const web_question& asked) {
    const auto* order = order_asked(hall, asked);
    return agreed({{"status", order ? int(order->status) : -1}});
}

// ---- Alipay

web_reply page(const std::string& body) {
    return {
        "<!doctype html><meta charset=utf-8><title>练习大厅</title>"
        "<body style='font:20px sans-serif;margin:15vh "
        "auto;max-width:28em;background:#fff8ea;color:#4a3423'>" +
            body,
        200, "text/html"};
}

web_reply order_page(stand_in_hall& hall, const web_question& asked) {
    // The order is made when the page is opened, so each loading makes another one. Both links
    // carry its number on to settle().
    const std::string number = make_order(hall, asked);
    if (number.empty()) return page("<p>没有这件商品，或没有这位玩家。");
    const auto& order = hall.ledger<stand_in_orders>().by_number.at(number);
    return page(
        "<h1>" + order.goods.name() + "</h1><p>收货的玩家：" + std::to_string(order.receiver) +
        "<p>这里是本机的练习大厅，不会动用真钱。<p><a id=pay href='/api/alipay/pay?orderNum=" + number +
        "'>付款</a>　<a id=fail href='/api/alipay/fail?orderNum=" + number + "'>让付款失败</a>");
}

// Serves both links, and the end of the path tells them apart.
web_reply settle(stand_in_hall& hall, const web_question& asked) {
    auto* order = order_asked(hall, asked);
    // Only an unpaid order gets past here, so following a link again, or the other link
    // afterwards, changes nothing.
    if (!order || order->status != stand_in_order::unpaid) return page("<p>这个订单已经处理过了。");
    if (asked.path.ends_with("/pay")) {
        hall.deliver(text_asked(asked, "orderNum"));
        return page("<p>已付款，请回到游戏。");
    }
    order->status = stand_in_order::failed;
    // The page is all that the browser sees, so the game learns of the failure by this push, as it
    // learns of a success from deliver().
    hall.push_from_center(CENTER_SERVER_PROTO::MSG_QUERY_ORDER_STATE_ACK,
                          {{"code", 500}, {"content", "支付失败"}});
    return page("<p>付款没有成功，请回到游戏。");
}

}  // namespace

// The number must be in the books, or at() throws.
void stand_in_hall::deliver(const std::string& number) {
    auto& order = ledger<stand_in_orders>().by_number.at(number);
    // The status is set before anything is granted, and the old one decides: a second call grants
    // and pushes nothing. An unpaid or failed order goes through.
    if (std::exchange(order.status, stand_in_order::delivered) == stand_in_order::delivered) return;
    // Written as "type,amount", the text that grant() takes apart.
    grant(std::to_string(order.goods.type) + "," + std::to_string(order.goods.amount), order.receiver);
    // Sent for a gift too, with its own words; what was added then belongs to the receiver.
    push_from_center(CENTER_SERVER_PROTO::MSG_QUERY_ORDER_STATE_ACK,
                     {{"code", 200},
                      {"content", order.receiver == my_id ? "充值成功！" : "赠送成功！"},
                      {"addedCount", order.goods.amount},
                      {"goodclass", order.goods.type},
                      {"goodId", order.goods.id},
                      {"orderNum", number}});
}

void serve_orders(stand_in_hall& hall) {
    for (const char* path : {"//api/applepay/createApplepayOrder", "/api/huawei/createNullOrder"})
        serve_json(hall, path, order_with_receipt);
    for (const char* path : {"//api/vivopay/createOrder", "//api/yyb/createOrder"})
        serve_json(hall, path, order_with_callback);
    for (const char* path : {"//api/applepay/checkApplepayOrder", "/api/huawei/checkHuaweipayOrder"})
        serve_json(hall, path, check_receipt);
    serve_json(hall, "/api/queryAndChekeOrdersStatus", order_status);
    // Confirming touches no order, so the answer is fixed.
    hall.web.answer("/api/huawei/confirmPurchase", {{"code", 200}});

    // bind_front() copies its arguments; std::ref keeps the handlers on this very hall, which must
    // therefore outlive them.
    hall.web.answer("/api/alipay/createOrder", std::bind_front(order_page, std::ref(hall)));
    for (const char* path : {"/api/alipay/pay", "/api/alipay/fail"})
        hall.web.answer(path, std::bind_front(settle, std::ref(hall)));
}

}  // namespace lumora
