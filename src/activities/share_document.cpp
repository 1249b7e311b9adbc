/*
 * Fetches the document that tells what to share, and carries a share through from the request to
 * the phone. Each share has a node of its own under the asking view, the wish: it listens for the
 * document, is named in the request, and is compared with the answer's asker. Then the picture is
 * awaited and handed to the chat.
 */
#include "activities/share_document.h"

#include "activities/routes.h"
#include "core/app/notify_center.h"
#include "core/views/tell_player.h"
#include "core/views/toast.h"
#include "core/views/view.h"
#include "core/wire/endpoints.h"
#include "core/wire/read_json.h"
#include "host/device/lua_bridge.h"
#include "widgets/sharing/sharing.h"

namespace lumora {

void request_qrcode_addr(node& asker) {
    g_notifyer->request_http_event(
        {.event_name = "request_qrcode_addr", .url = share_qrcode_url, .about = handle<>(asker)});
}

// `kind` is kept by reference until the document comes, so it must outlive this call.
void share_game_picture(view& asker, const picture_kind& kind, std::function<void()> taken) {
    constexpr auto name = "share";
    // At most one wish stands under a view: a second press removes the first and starts over.
    if (node* earlier = asker.child(name)) earlier->remove();
    node& wish = asker.add<node>();
    wish.set_name(name);

    const auto share = [&wish, taken](const std::string& picture) {
        if (!share_is_due()) return;
        lock_for_wechat();
        // The picture and `taken` are copied, since this runs after the function that holds them
        // has returned. `taken` is called only if the phone accepted the picture.
        wish.after(0.5, [picture, taken] {
            if (g_lua_bridge->wx_share_shot(picture, false) && taken) taken();
        });
    };
    events().listen(wish, ui_notify_qrcode_addr, [&asker, &wish, &kind, share](const share_document& came) {
        // The event reaches the wishes of other views too, so each takes only the document that it
        // asked for.
        if (came.asked_by != &wish) return;
        if (came.headShare.empty()) return show_box(nothing_to_share);
        begin_share(asker);
        await_picture(wish, kind, came.headShare, share);
    });
    begin_share(asker);
    request_qrcode_addr(wish);
}

void enter_share_document_route() {
    const auto came = [](const http_response& answer) {
        const auto& from = answer.response_data;
        // An answer without an asker, or whose asker is gone, goes out with a null asked_by, which
        // matches no wish.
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
    for (const char* id : {"request_qrcode_addr", "request_haved_qrcode_addr"}) routes().on_awaited(id, came);
    for (const auto& kind : {picture_of::hall_share, picture_of::task_share}) {
        routes().ends_lock(kind.request_id);
        // The tip appears only while a share is still due, so a failed download says nothing once
        // nobody waits for it.
        routes().on_failure(kind.request_id, [](const http_failure&) {
            if (share_is_due()) show_finish_tip(no_share_picture, 1);
        });
    }
}

}  // namespace lumora
