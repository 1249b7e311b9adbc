/*
 * Shows a name card, captures the screen to a file, hands that to WeChat and removes itself.
 * opened() starts the wait for the portrait and the QR picture along with a time limit. arrived()
 * leads on to shareImg() when both are there, and captured() deals with the result. Running out of
 * time or a failed capture ends in a message instead.
 */
#include "activities/union/aliance_share.h"

#include "core/views/screen_adapter.h"
#include "core/views/tell_player.h"
#include "core/views/texts.h"
#include "core/views/toast.h"
#include "engine/screen.h"
#include "engine/system/files.h"
#include "host/device/lua_bridge.h"
#include "session/web/picture_cache.h"
#include "widgets/sharing/sharing.h"

namespace lumora {

namespace {

constexpr double patience = 15;  // for both pictures

}  // namespace

void write_name_card(node& onto, const name_card& card, int rank) {
    const auto write = [&onto](const char* name, const std::string& text) {
        // The labels are optional, since this writes into two layouts: the dialog's card pages and
        // the share card.
        if (auto* line = onto.find<label>(name)) line->set_text(text);
    };
    write("label_name", api_set_StringWithEllipsis(card.nickname, 190, 30));
    write("label_id", "ID：" + std::to_string(card.userId));
    write("label_tips", "身份：" + card.unionRankName);
    write("label_invite_code", card.invite_line(rank));
}

void AlianceShare::opened() {
    node& ground = get("img_card");
    // Widened to fill the window but never shrunk: a card 1000 wide gets 1.25 in a window of 1250,
    // and stays at 1 in one of 800.
    ground.set_scale(std::max(1.f, winWidth() / ground.size().width));
    write_name_card(ground, card, card.unionRank);

    delayViewFun("next", patience, [this] {
        show_finish_tip(no_share_picture, 1);
        remove();
    });
    // Listens before show_portrait() is called, so an early arrival is not missed. The event may
    // tell of other users, hence the test.
    listen(ui_notify_headimg_download_success, [this](const head_image& head) {
        if (head.user == card.userId) arrived(head_ready);
    });
    show_portrait(get<image>("im_head"), card.userId);

    auto& code = get<image>("img_qr_code");
    await_picture(code, picture_of::union_share, card.qrCodeImg, [this, &code](const std::string& file) {
        code.show_picture(file, true);
        code.set_visible(true);
        arrived(code_ready);
    });
}

// The share takes the place of giving up.
void AlianceShare::arrived(bool& picture) {
    // A picture that arrives twice counts once, so the share is not scheduled again.
    if (std::exchange(picture, true) || !head_ready || !code_ready) return;
    delayViewFun("next", 0.1, [this] { shareImg(); });
}

void AlianceShare::shareImg() {
    // The ending keeps a parent's card apart from one's own: userId 12 gives
    // contact_share_12_2.png or contact_share_12_1.png.
    const std::string name = "contact_share_" + std::to_string(card.userId) + (card.is_parents ? "_2" : "_1");
    const std::string file = files().writable() / (name + ".png");
    // The lock is an unseen one, as anything drawn now would be in the captured picture.
    events().raise(ui_notify_lock_screen, {.text = "正在跳转分享，请稍等！", .show_ani = lock_look::unseen});
    the_screen().capture(file,
                         while_it_lasts(*this, [this, file](bool written) { captured(file, written); }));
}

void AlianceShare::captured(const std::string& file, bool written) {
    unlock_screen();
    if (!written) {
        show_box("截屏失败");
        return remove();
    }
    lock_for_wechat();
    root_node().after(0.5, [this, file] {
        g_lua_bridge->wx_share_shot(file, false);
        remove();
    });
}

}  // namespace lumora
