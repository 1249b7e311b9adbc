#include "shop/exchange/exchange.h"

#include "core/events.h"
#include "core/player/user_record.h"
#include "core/views/toast.h"
#include "session/web/balances.h"
#include "shop/exchange/exchange_box_view.h"

namespace lumora {

void exchange(node& root, const ticket_goods& goods) {
    if (double(get_my_ticket()) < goods.tickets)
        show_finish_tip("当前红包券不够");
    else if (goods.number <= 0)
        show_finish_tip("礼品今天已经全部兑换完了，请明天再来吧！");
    else if (goods.ectype == ectype::sent_out)
        open<exchange_box_view>(root, goods.id);
    else
        events().raise(ui_notify_open_msg_box, {.type = msgbox_type::confirm,
                                                .text = "确认要兑换该商品吗？",
                                                .confirm = [id = goods.id] { request_exchange(id); },
                                                .fairy = fairy_type::cry});
}

void request_exchange(int goods_id, const std::string& phone, request_ended ended) {
    std::vector<web_field> wish = {{"mallId", goods_id}};
    if (!phone.empty()) wish.emplace_back("phone", phone);
    ask_to_book("request_ticket_exchange_event", "api/ticket/ticketExchange", wish, goods_id,
                std::move(ended));
}

}  // namespace lumora
