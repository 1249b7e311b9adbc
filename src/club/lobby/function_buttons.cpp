/*
 * Wires the club's buttons once and fits them to each club entered. show_club() clears the dot,
 * asks for the number of applications, lays out the buttons by rank and builds the link to share;
 * the number comes back later as an event. The dialogs' buttons and updatePanelClubUI() read the
 * club without a check, so one must be entered by then.
 */
#include "club/lobby/function_buttons.h"

#include "club/events.h"
#include "club/members/club_invite_view.h"
#include "club/members/club_player_view.h"
#include "club/protocol/requests.h"
#include "club/protocol/rights.h"
#include "club/records/club_record.h"
#include "club/settings/club_manager.h"
#include "core/app/build_settings.h"
#include "core/app/client.h"
#include "core/app/profile.h"
#include "core/player/user_record.h"
#include "core/views/dialogs.h"
#include "core/views/tell_player.h"
#include "core/views/texts.h"
#include "core/wire/web_query.h"
#include "host/stores/channel_manager.h"
#include "session/events.h"
#include "shop/contact/sales_contact.h"
#include "widgets/sharing/sharing.h"

namespace lumora {

namespace {

constexpr float button_step = 88;

// An empty base gives an empty link, which requestShareInvite() takes as nothing to share.
std::string share_address(const std::string& base, int agId) {
    if (base.empty()) return "";
    return with_query(
        base + "/bexu/shareJoinRoom.html",
        {{"userId", get_my_id()}, {"agId", agId}, {"timestamp", std::int64_t(the_world().wall())}});
}

}  // namespace

function_buttons::function_buttons(club_screen& lobby, std::optional<entered_club>& club,
                                   std::optional<club_info>& clubs)
    : lobby(lobby),
      club(club),
      share_url(g_client.shareUrl.empty() ? the_build().default_share_url : g_client.shareUrl) {
    // The handlers below capture by reference and run long after the constructor. That holds
    // because root, club and clubs refer to what the lobby keeps; a local value captured here
    // would dangle. Each press thus finds the club of that moment.
    node& root = lobby.root_node();
    lobby.on_press("bt_player", [&] { open<club_player_view>(root, *club); });
    // Before a list has come, the manager gets an empty one.
    lobby.on_press("bt_club_gl", [&] { open<club_manager>(root, *club, clubs.value_or(club_info{})); });
    lobby.on_press("bt_record", [&] { open<club_record>(root, *club); });
    lobby.on_press("bt_yaoqing", [&] { open<club_invite_view>(root, club->agId); });
    lobby.on_press("bt_quck_invite", [this] { requestShareInvite(); });
    lobby.on_press("bt_buy_card", [this] { buy_cards(); });
    loop_clip_on(lobby.get("bt_quck_invite"), "weixinkuaisularen_btn", {-50, -19});

    lobby.listen(ui_notify_show_apply_tips, [this] { count_applications(); });
    lobby.listen(ui_notify_club_renewed, [this] {
        updatePanelClubUI();
        count_applications();
    });
    // A count for another club, or an answer without one, leaves the dot as it is; a count of 0 is
    // passed on.
    lobby.listen(ui_notify_club_player_audithand_succes, [&](const audit_count& told) {
        if (club && told.agId == club->agId && told.auditCount)
            lobby.updatPlayerTip(lobby.get("im_tips"), *told.auditCount);
    });
}

void function_buttons::buy_cards() {
    if (the_profile().is_ios())
        open<activity_buycard_view>(lobby.root_node());
    else
        show_mall_view(lobby.root_node(), mall_tab::room_cards);
}

void function_buttons::show_club() {
    // The last club's count may still show, and without the right to see members no request is
    // made that could replace it.
    lobby.updatPlayerTip(lobby.get("im_tips"), 0);
    count_applications();
    updatePanelClubUI();
    // Built at entry, so the timestamp in the link is that of entering, not of sharing.
    pathUrl = share_address(share_url, club->agId);
}

void function_buttons::count_applications() {
    if (club && may(*club, club_right::see_members)) club_api::request_player_audithand_num(club->agId);
}

void function_buttons::updatePanelClubUI() {
    const bool shares = !ChannelMgr->isChannle(C_ID::huawei);
    lobby.set_shown("bt_player", may(*club, club_right::see_members));
    lobby.set_shown("bt_buy_card", may(*club, club_right::buy_cards));
    lobby.set_shown("bt_yaoqing", shares);
    lobby.set_shown("bt_quck_invite", shares);

    // Needs the visibility set above, since hidden buttons leave no gap. With bt_club_gl at 600,
    // the others stand at 512, 424 and 336; without bt_player, bt_yaoqing moves up to 424.
    // Starting from the fixed button keeps repeated calls from shifting the row.
    float x = lobby.get("bt_club_gl").position().x;
    for (const char* name : {"bt_record", "bt_player", "bt_yaoqing"})
        if (node& button = lobby.get(name); button.visible()) button.set_x(x -= button_step);
}

void function_buttons::requestShareInvite() {
    const std::string& picture = the_build().club_share_picture_url;
    if (pathUrl.empty() || picture.empty()) return show_box(nothing_to_share);
    share_link_to_friends(lobby, picture,
                          name_in_sentence(get_my_name()) + "邀请你加入亲友圈，点击快速加入！",
                          "广东湛江吴川罗定最全面的玩法，与好友手机轻松约局，联网对战", pathUrl);
}

}  // namespace lumora
