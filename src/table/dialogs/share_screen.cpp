/*
 * Captures the screen and passes the picture to WeChat in steps: an unseen lock, the capture, a
 * visible lock, and half a second later the share.
 */
#include "table/dialogs/share_screen.h"

#include "core/views/tell_player.h"
#include "core/views/toast.h"
#include "core/views/view.h"
#include "engine/screen.h"
#include "engine/system/files.h"
#include "host/device/lua_bridge.h"

namespace lumora {

void share_screen(node& panel) {
    // An invisible lock, since it would be in the picture, as a toast would.
    drop_finish_tips();
    events().raise(ui_notify_lock_screen, {.text = "正在跳转分享，请稍等！", .show_ani = lock_look::unseen});
    // The name is fixed, so each capture goes to the same file.
    const auto file = files().writable() / "ShareCurScene.png";
    the_screen().capture(file, while_it_lasts(panel, [&panel, file](bool written) {
                             unlock_screen();
                             // The unseen lock is already lifted here, so the message box does not
                             // stand under it.
                             if (!written) return show_box("截屏失败");
                             events().raise(ui_notify_lock_screen, {.text = "正在打开微信,请稍等...."});
                             panel.after(0.5, [file] { g_lua_bridge->wx_share_shot(file.string(), false); });
                         }));
}

}  // namespace lumora
