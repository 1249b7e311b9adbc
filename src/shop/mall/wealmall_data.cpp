/*
 * Keeps the latest answer to request_wealmall_goods, passes it on as an event and tells from it
 * whether paying is open.
 */
#include "shop/mall/wealmall_data.h"

#include "core/wire/read_json.h"
#include "session/events.h"
#include "shop/events.h"

namespace lumora {

wealmall_data::wealmall_data() {
    listen(core_notify_http_response_successful, [this](const http_response& answer) {
        if (answer.event_name != "request_wealmall_goods") return;
        // Stored before the event is raised, so listeners that call get_mall_data() already find
        // the new document.
        held = answer.response_data;
        events().raise(ui_notify_update_wealmall, answer.response_data);
    });
    g_wealmall_data = this;
}

wealmall_data::~wealmall_data() { g_wealmall_data = nullptr; }

// Closed until a document with isOpen has come. After that only isOpen 0 together with
// onlyEnablePay 1 closes it; isOpen 0 without onlyEnablePay still counts as open.
bool wealmall_data::is_open_pay() const {
    if (!held || !has(*held, "isOpen")) return false;
    return find_int(*held, "isOpen") != 0 || find_int(*held, "onlyEnablePay") != 1;
}

}  // namespace lumora
