#include "activities/share_document.h"

#include "activities/routes.h"
#include "core/app/notify_center.h"
#include "core/wire/endpoints.h"
#include "core/wire/read_json.h"
#include "engine/scene/node.h"

namespace lumora {

void request_qrcode_addr(node& asker) {
    g_notifyer->request_http_event(
        {.event_name = "request_qrcode_addr", .url = share_qrcode_url, .about = handle<>(asker)});
}

void enter_share_document_route() {
    const auto came = [](const http_response& answer) {
        const auto& from = answer.response_data;
        const auto* asker = asked_about<handle<>>(answer);
        events().raise(ui_notify_qrcode_addr, {.headShare = read_text(from, "headShare"),
                                               .img = read_text(from, "img"),
                                               .gameCode = read_text(from, "gameCode"),
                                               .zjQrcode = read_text(from, "zjQrcode"),
                                               .link = read_text(from, "link"),
                                               .title = read_text(from, "title"),
                                               .content = read_text(from, "content"),
                                               .asked_by = asker ? asker->get() : nullptr});
    };
    for (const char* id : {"request_qrcode_addr", "request_haved_qrcode_addr"}) routes().on_success(id, came);
}

}  // namespace lumora
