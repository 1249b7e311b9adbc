// The one notice of the whole client: a text with one button to know it, or two to choose. Whoever wants one
// raises ui_notify_open_msg_box; the root view of the running state shows it (see notices.h).
#pragma once

#include "core/views/view.h"

namespace lumora {

class msg_box : public view {
public:
    static constexpr auto layout = "common/tips/msg_box";
    static constexpr auto class_name = "msg_box";

    explicit msg_box(msg_box_data data);

protected:
    void opened() override;

private:
    void answer(const std::function<void()>& wish);

    msg_box_data data;
};

}  // namespace lumora
