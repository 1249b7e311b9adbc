/*
 * Takes a closed envelope from its entrance to its end: it grows in, sends the open request on a
 * press, and shrinks away on the answer, whichever way that went. An answer counts by its packet
 * id, and `leaving` lets only the first one through. The derived dialogs supply the request and
 * add their own steps around the shared entrance and exit.
 */
#include "activities/packets/red_packet_dialog.h"

#include "activities/packets/packet_button.h"
#include "core/player/user_record.h"
#include "core/views/tell_player.h"
#include "core/views/texts.h"
#include "core/views/toast.h"
#include "core/wire/read_json.h"
#include "engine/scene/decorating.h"
#include "engine/scene/image.h"
#include "session/events.h"
#include "widgets/rewards/reward_view.h"

namespace lumora {

void red_packet_dialog::opened() {
    listen(ui_notify_redpacket_award_suc, [this](const opened_packet& packet) { answered(packet, true); });
    listen(ui_notify_redpacket_award_fail, [this](const opened_packet& packet) { answered(packet, false); });
    on_press("btn_get", [this] { ask_to_open(); });

    // The button starts to pulse, and has_grown runs, only once the growth from 0.3 to full size
    // is over.
    const auto grown = [this] {
        get("btn_get").run(as_decoration(for_ever(sequence(scale_to(0.5, 1.2f), scale_to(0.5, 0.9f)))));
        has_grown();
    };
    get("img_content").set_scale(0.3f);
    get("img_content").run(sequence(scale_to(0.2, 1), call(grown)));
}

void red_packet_dialog::ask_to_open() {
    if (leaving) return;
    if (redPacketId.empty()) return show_box("获取数据异常");
    lock_screen("开红包中......", 10);
    open_packet(redPacketId);
}

void red_packet_dialog::answered(const opened_packet& packet, bool succeeded) {
    // The id is compared first: the other way round, an answer to another packet would set
    // `leaving`, and this dialog would then ignore its own.
    if (packet.redPacketId != redPacketId || std::exchange(leaving, true)) return;
    unlock_screen();
    if (succeeded) forget_red_packet(redPacketId);
    gt::requestHbAwardData();
    if (succeeded && packet.won.gifts.empty())
        show_finish_tip("奖品配置异常");
    else if (succeeded)
        open<reward_view>(*parent(), packet.won);
    removeView();
}

// Stopping the actions first ends a growth that is still running, so that two scalings don't work
// on one node. The dialog closes only after the 0.2 seconds of shrinking.
void red_packet_dialog::removeView() {
    get("img_content").stop_actions();
    get("img_content").run(sequence(scale_to(0.2, 0), call([this] { close(); })));
}

// ---- earned by playing

void RedpacketAwardDlg::has_grown() {
    drift_in("img_caishen", {100, 50});
    drift_in("img_yun1", {50, -50});
    drift_in("img_yun2", {50, -50});
}

void RedpacketAwardDlg::drift_in(const std::string& name, vec2 from) {
    node& one = get(name);
    // Read before the node is moved, as this is where the drift ends: with {50, -50} the node
    // starts that far off and comes back in 0.3 seconds.
    const vec2 rest = one.position();
    one.set_visible(true);
    one.set_position(rest + from);
    one.run(move_to(0.3, rest).eased(ease::cubic_out));
}

void RedpacketAwardDlg::removeView() {
    for (const char* around : {"img_caishen", "img_yun1", "img_yun2"}) get(around).set_visible(false);
    red_packet_dialog::removeView();
}

// ---- a new player's

InviteRedpacketDlg::InviteRedpacketDlg()
    : InviteRedpacketDlg(get_my_newRedPacket().value_or(nlohmann::json::object())) {}

InviteRedpacketDlg::InviteRedpacketDlg(const nlohmann::json& newRedPacket)
    : red_packet_dialog(read_text(newRedPacket, "redPacketId")),
      userId(read_int(newRedPacket, "userId")),
      nickname(read_text(newRedPacket, "nickname")) {}

void InviteRedpacketDlg::opened() {
    rest_if_unasked();
    // The base listens for the answers and starts the growth, so an override has to call it.
    red_packet_dialog::opened();
    api_show_StringWithEllipsis(get<label>("label_name"), nickname, 30, 340);
    show_portrait(get<image>("im_head"), userId);
}

// Also after a failure, when the server may have paid: the packet is offered again only if the account names
// it.
void InviteRedpacketDlg::removeView() {
    set_my_newRedPacket(nlohmann::json::object());
    red_packet_dialog::removeView();
}

}  // namespace lumora
