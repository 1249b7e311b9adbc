// Three small dialogs that nothing opens: a payment to confirm, a word on real names, and consent to the
// terms for stores that allow no play without it. Each is owned by the node it is opened on.
#pragma once

#include "widgets/dialogs/small_dialogs.h"
#include "widgets/notices/msg_box.h"

namespace lumora {

// A message box with an amount; the next box on its parent takes its place.
class msg_box_pay final : public msg_box {
public:
    static constexpr auto layout = "common/tips/msg_box_pay";

    msg_box_pay(msgbox_type type, std::int64_t amount, std::function<void()> confirm = {},
                std::function<void()> cancel = {});

private:
    void opened() override;

    const std::int64_t amount;
};

class msg_box_realname final : public view {
public:
    static constexpr auto layout = "common/tips/msg_box_realname";
    static constexpr auto class_name = "msg_box_realname";

    // Is called once when the box leaves, also with its parent.
    void setCloseBack(std::function<void()> call) { closed = std::move(call); }
    void uninit() override;

private:
    void opened() override;

    std::function<void()> closed;
};

// Who does not agree ends the app.
class msg_privacy final : public mag_box_agree {
public:
    static constexpr auto layout = "common/tips/msg_privacy";
    static constexpr auto class_name = "msg_privacy";

    explicit msg_privacy(std::function<void()> agreed);

private:
    void opened() override;
};

}  // namespace lumora
