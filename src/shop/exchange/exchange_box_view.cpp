/*
 * Compares two entries of a phone number and passes a matching one to request_exchange, leaving
 * the dialog open until an event tells that the exchange of its goods has succeeded or went
 * unheard.
 */
#include "shop/exchange/exchange_box_view.h"

#include "engine/controls/controls.h"
#include "shop/events.h"
#include "shop/exchange/exchange.h"

namespace lumora {

void exchange_box_view::opened() {
    for (const auto over : {ui_notify_ticket_exchange_success, ui_notify_ticket_exchange_unheard})
        listen(over, [this](int exchanged) {
            if (exchanged == goods_id) remove();
        });
    on_press("bt_ok", [this] { confirm(); });
    on_press("bt_cancel", [this] { remove(); });
    on_press("bt_close", [this] { remove(); });
}

void exchange_box_view::confirm() {
    if (is_account_valid()) request_exchange(goods_id, get_phone());
}

// Says below the fields what is wrong.
bool exchange_box_view::is_account_valid() {
    constexpr std::size_t digits = 11;
    const bool complete = get_phone().size() == digits && get_verify_phone().size() == digits;
    const bool valid = complete && get_phone() == get_verify_phone();
    // Set in every case but seen only when invalid: lengths of 11 and 10 give the second text, two
    // different numbers of 11 the first.
    set_text("text_tip", complete ? "两次输入的手机号码不一致" : "输入的手机号码不正确");
    get("text_tip").set_visible(!valid);
    return valid;
}

const std::string& exchange_box_view::get_phone() { return get<edit_box>("bg_edit_phone").text(); }
const std::string& exchange_box_view::get_verify_phone() {
    return get<edit_box>("bg_edit_verify_phone").text();
}

}  // namespace lumora
