#include "mahjong/shell/red_packet_button.h"

#include "activities/packets/red_packet_dialog.h"
#include "activities/packets/redpacket_my_dlg.h"
#include "core/games/room_options.h"
#include "core/player/room_users.h"
#include "engine/scene/clip.h"
#include "engine/scene/decorating.h"
#include "session/events.h"
#include "session/web/awards.h"
#include "session/web/common_data.h"
#include "table/table_screen.h"

namespace lumora::mahjong {

namespace {

bool activity_is_on() { return get_game_info().value("activitySwitch") == OPEN_C::OPEN; }

void let_packet_shake(node& place) {
    auto shaking = clip::from_file("common/animation/pa_hb.json");
    if (shaking) static_cast<clip&>(place.adopt(std::move(shaking))).play("pz_hb", true);
}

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
    const auto& progress = comonData->hb_data;
    const bool runs = progress && !progress->isOver;
    table.show_part("img_hb_btn", runs);
    if (!runs) return;

    node& light = table.get("img_hb_light");
    if (!light.acting()) light.run(as_decoration(for_ever(rotate_by(10, 360))));
    redPacketId = progress->redPacketId;
    const bool waits = !redPacketId.empty();
    table.show_part("img_hb_finish", waits);
    table.show_part("img_hb_num", !waits);
    table.show_part("img_hb_show", !waits);
    table.set_text("img_hb_num2", std::to_string(std::int64_t(progress->maxNum) - progress->playNum));
    table.get("node_ani").remove_children();
    if (!waits) return;

    let_packet_shake(table.get("node_ani"));
    table.delayViewFun("award_hb_delay", 1, [this] {
        if (!std::exchange(hasRoundShowHb, true)) checkShowHbAwardDlg();
    });
}

void red_packet_button::pressed() {
    if (!redPacketId.empty()) return checkShowHbAwardDlg();
    open<RedpacketMyDlg>(table.root_node());
}

void red_packet_button::checkShowHbAwardDlg() {
    if (redPacketId.empty() || table.parent()->child(RedpacketAwardDlg::class_name)) return;
    open<RedpacketAwardDlg>(*table.parent(), redPacketId);
}

}  // namespace lumora::mahjong
