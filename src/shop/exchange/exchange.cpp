/*
 * Decides what a tap on ticket goods leads to, and keeps for the present log-in which goods have
 * an exchange open. exchange looks for an open one first, then at tickets and stock, and reaches
 * request_exchange by way of the phone dialog or a confirmation. That enters the goods as awaited.
 * The entry goes when the request ends, unless exchange_unheard has marked it; a marked one stays
 * until exchange_history_seen.
 */
#include "shop/exchange/exchange.h"

#include "core/app/client.h"
#include "core/player/user_record.h"
#include "core/views/tell_player.h"
#include "core/views/toast.h"
#include "session/web/balances.h"
#include "session/web/keep_true.h"
#include "shop/events.h"
#include "shop/exchange/exchange_box_view.h"

namespace lumora {

namespace {

// awaited has to stay first: the map's [] creates a missing entry with the value 0, which `ended`
// below then erases.
enum class outcome { awaited, unheard };

struct {
    std::weak_ptr<int> log_in;
    std::map<int, outcome> goods;
} open_exchanges;

// The next player begins with none.
std::map<int, outcome>& open_goods() {
    if (open_exchanges.log_in.lock() != g_client.log_in) open_exchanges = {g_client.log_in, {}};
    return open_exchanges.goods;
}

void tell_of(outcome last) {
    if (last == outcome::awaited) return show_finish_tip("正在兑换，请稍候");
    show_box("兑换结果未知，请先查看兑换记录，以免重复兑换！", fairy_type::cry,
             [] { events().raise(ui_notify_show_exchange_history); });
}

// By the list that is held; the day may have brought new ones.
void sold_out() {
    show_finish_tip("礼品今天已经全部兑换完了，请明天再来吧！");
    events().raise(ui_notify_refused);
}

}  // namespace

void exchange(node& root, const ticket_goods& goods) {
    if (const auto last = open_goods().find(goods.id); last != open_goods().end())
        tell_of(last->second);
    else if (double(get_my_ticket()) < goods.tickets)
        show_finish_tip("当前红包券不够");
    else if (goods.number <= 0)
        sold_out();
    else if (goods.ectype == ectype::sent_out)
        open<exchange_box_view>(root, goods.id);
    else
        events().raise(ui_notify_open_msg_box, {.type = msgbox_type::confirm,
                                                .text = "确认要兑换该商品吗？",
                                                .confirm = [id = goods.id] { request_exchange(id); },
                                                .fairy = fairy_type::cry});
}

void request_exchange(int goods_id, const std::string& phone) {
    // try_emplace adds nothing if the goods are there in either state, so a second confirmation
    // sends no second request.
    if (!open_goods().try_emplace(goods_id, outcome::awaited).second) return;
    std::vector<web_field> wish = {{"mallId", goods_id}};
    if (!phone.empty()) wish.emplace_back("phone", phone);
    const auto ended = [goods_id](bool) {
        if (open_goods()[goods_id] == outcome::awaited) open_goods().erase(goods_id);
    };
    ask_to_book("request_ticket_exchange_event", "api/ticket/ticketExchange", wish, goods_id, ended);
}

void exchange_unheard(int goods_id) {
    open_goods()[goods_id] = outcome::unheard;
    // Raised before the message, so that the phone dialog for these goods closes first.
    events().raise(ui_notify_ticket_exchange_unheard, int(goods_id));
    tell_of(outcome::unheard);
}

void exchange_history_seen() {
    std::erase_if(open_goods(), [](const auto& one) { return one.second == outcome::unheard; });
}

}  // namespace lumora
