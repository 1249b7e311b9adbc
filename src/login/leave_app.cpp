#include "login/leave_app.h"

#include "core/app/hooks.h"
#include "core/app/profile.h"
#include "core/events.h"
#include "host/stores/channel_manager.h"

namespace lumora {

void offer_to_leave_app() {
    if (ChannelMgr->isChannle(C_ID::vivo)) return ChannelMgr->bridge.vivo_exit();
    events().raise(ui_notify_open_msg_box, {.type = msgbox_type::confirm,
                                            .text = "亲，是否退出游戏？",
                                            .confirm = [] { hooks().phone.exit(); }});
}

}  // namespace lumora
