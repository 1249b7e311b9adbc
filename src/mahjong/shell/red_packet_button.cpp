#include "mahjong/shell/red_packet_button.h"

#include "activities/packets/packet_button.h"
#include "activities/packets/red_packet_dialog.h"
#include "activities/packets/redpacket_my_dlg.h"
#include "core/games/room_options.h"
#include "core/player/room_users.h"
#include "session/events.h"
#include "session/web/awards.h"
#include "table/table_screen.h"

namespace lumora::mahjong {

namespace {

bool activity_is_on() { return get_game_info().value("activitySwitch") == OPEN_C::OPEN; }

}  // namespace

red_packet_button::red_packet_button(table_screen& table) : table(table) {
    table.on_press("img_hb_btn", [this] { pressed(); });
    table.listen(ui_notify_redpacket_num_suc, [this] { udpateHbNum(); });
}

void red_packet_button::ask_for_progress() {
    if (!activity_is_on()) return;
    hasRoundShowHb = false;
    gt::requestHbAwardData();
}

void red_packet_button::udpateHbNum() {
    if (!activity_is_on()) return;
    show_packet_progress(table.get("img_hb_btn"), 10);
    if (waiting_red_packet().empty()) return;
    table.delayViewFun("award_hb_delay", 1, [this] {
        if (!std::exchange(hasRoundShowHb, true)) checkShowHbAwardDlg();
    });
}

void red_packet_button::pressed() {
    if (!waiting_red_packet().empty()) return checkShowHbAwardDlg();
    open<RedpacketMyDlg>(table.root_node());
}

void red_packet_button::checkShowHbAwardDlg() {
    const std::string redPacketId = waiting_red_packet();
    if (redPacketId.empty() || table.parent()->child(RedpacketAwardDlg::class_name)) return;
    open<RedpacketAwardDlg>(*table.parent(), redPacketId);
}

}  // namespace lumora::mahjong
