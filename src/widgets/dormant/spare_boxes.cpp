/*
 * The boxes add their own text and buttons when they open: the amount, a button that closes, and a
 * cancel button that ends the app through the phone hook.
 */
#include "widgets/dormant/spare_boxes.h"

#include "core/app/hooks.h"

namespace lumora {

msg_box_pay::msg_box_pay(msgbox_type type, std::int64_t amount, std::function<void()> confirm,
                         std::function<void()> cancel)
    : msg_box(
          {.type = type, .text = "本次需要支付", .confirm = std::move(confirm), .cancel = std::move(cancel)}),
      amount(amount) {}

void msg_box_pay::opened() {
    msg_box::opened();
    set_text("label_num", std::to_string(amount));
}

void msg_box_realname::opened() {
    on_press("bt_ok", [this] { remove(); });
}

void msg_box_realname::uninit() {
    // The callback is emptied before it runs, so a second uninit calls nothing.
    if (const auto call = std::exchange(closed, {})) call();
    view::uninit();
}

msg_privacy::msg_privacy(std::function<void()> agreed) : mag_box_agree(std::move(agreed)) {
    is_easebackout = true;
}

void msg_privacy::opened() {
    mag_box_agree::opened();
    on_press("bt_cancel", [] { hooks().phone.exit(); });
}

}  // namespace lumora
