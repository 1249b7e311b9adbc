/*
 * Shows a waiting table's invitations and offers the player's code as text, picture or link.
 * Opening it registers the listeners, clears the view and sends two requests; their answers come
 * back as events that fill the summary, the slots for friends and the share document. The sharing
 * buttons work from what those answers have left in document and code_picture, and refuse while it
 * is empty. A successful bind sends both requests again.
 */
#include "activities/invitations/invite_dlg.h"

#include "activities/share_document.h"
#include "core/player/user_record.h"
#include "core/views/buttons.h"
#include "core/views/tell_player.h"
#include "core/views/texts.h"
#include "engine/controls/scrolling.h"
#include "host/device/lua_bridge.h"
#include "session/web/balances.h"
#include "session/web/keep_true.h"
#include "session/web/picture_cache.h"
#include "widgets/sharing/sharing.h"

namespace lumora {

namespace {

constexpr std::size_t slots_in_sight = 6;

void request_invitations() {
    ask_web("request_invite_dlg_url", "api/getBindInfo", {{"userId", get_my_id()}, {"gid", get_my_gid()}});
}

}  // namespace

void InviteDlg::opened() {
    invitation_dialog::opened();
    listen(ui_notify_qrcode_addr, [this](const share_document& came) { take_document(came); });
    listen(ui_notify_invite_dlg_url, [this](const invitations& told) { show_summary(told.at_table); });
    listen(ui_notify_invite_bind_url, [this] {
        show_box("绑定成功，快到邮件领取奖励吧！");
        request_all();
    });

    on_press("btn_close", [this] { remove(); });
    on_press("img_input", [this] { ask_for_code(); });
    on_press("bt_shar_code", [this] { share_code_picture(); });
    on_press("im_share_friends", [this] { share_link(); });

    set_text("label_inviteid", std::to_string(get_my_id()));
    // Until the first answer the texts are blank and six free slots invite the player to share.
    show_summary({});
    request_all();
    // The QR document is left out of the repeats; it is asked for at opening and after a bind.
    keep_true(*this, request_invitations);
}

void InviteDlg::request_all() {
    request_qrcode_addr(*this);
    request_invitations();
}

void InviteDlg::send_bind(const std::string& code) {
    ask_to_book("request_invite_bind_url", "api/bindUser",
                {{"userId", get_my_id()}, {"gid", get_my_gid()}, {"inviteUserId", code}});
}

// ---- sharing

// A document without both pictures gives no link either.
void InviteDlg::take_document(const share_document& came) {
    document.img = came.img;
    if (came.img.empty() || came.gameCode.empty()) return;
    document = came;

    auto& code = get<image>("im_code");
    await_picture(code, picture_of::share, came.gameCode, [this, &code](const std::string& file) {
        // Kept only once the file has come, which is what lets share_code_picture go ahead.
        code_picture = file;
        code.show_picture(file, true);
        code.set_visible(true);
    });
}

void InviteDlg::share_code_picture() const {
    if (code_picture.empty()) return show_box(nothing_to_share);
    lock_for_wechat();
    g_lua_bridge->wx_share_shot(code_picture, false);
}

void InviteDlg::share_link() {
    if (document.img.empty()) return show_box(nothing_to_share);
    share_link_to_friends(*this, document.img, document.title, document.content, document.link);
}

// ---- what the invitations have brought

void InviteDlg::show_summary(const std::optional<table_invitations>& summary) {
    if (!summary) {
        for (const char* text : {"label_num", "label_max", "label_award"}) set_text(text, "");
        return show_friends({});
    }
    using std::to_string;
    // Friends beyond the limit bring nothing: with maxInvite 10, inviteCount 12 and rewardNum 3,
    // rewarded is 10 and earned 30, though the label still tells of 12 friends. A maxInvite of 0
    // sets no limit here.
    const int rewarded =
        summary->maxInvite > 0 ? std::min(summary->inviteCount, summary->maxInvite) : summary->inviteCount;
    // Widened before the product, which could overflow an int.
    const std::int64_t earned = std::int64_t(rewarded) * summary->rewardNum;
    set_text("label_num", "双方均可获得" + to_string(summary->rewardNum) + "张" + summary->reward_name);
    set_text("label_max", "您最多可以获得邀请" + to_string(summary->maxInvite) + "位好友奖励");
    set_text("label_award", "您已邀请了 " + to_string(summary->inviteCount) + " 位好友，累积获得 " +
                                to_string(earned) + " 张" + summary->reward_name + "奖励");
    show_friends(summary->inviteUserList);
    if (summary->userBind) show_inviter(*summary->userBind, "im_head_view_0");
}

void InviteDlg::show_friends(const std::vector<invited_player>& friends) {
    auto& list = get<list_view>("list_view");
    list.clear_items();
    list.set_bounce(friends.size() > slots_in_sight);
    // Two friends give six slots, four of them free; eight friends give eight, and the list may
    // bounce.
    for (std::size_t at = 0; at < std::max(slots_in_sight, friends.size()); ++at) {
        const bool taken = at < friends.size();
        node& slot = list.push(get("head_item").clone());
        slot.set_name("slot_" + std::to_string(at + 1));
        slot.set_visible(true);
        get(slot, "im_head_view").set_visible(taken);
        get(slot, "img_add_view").set_visible(!taken);
        // Each slot gets the listener, but the picture it sits on is hidden where a friend has
        // taken the place.
        gt::addWidgetBtnTouchListener(get(slot, "img_add_view"), [this] { share_link(); });
        // A free slot has no entry in friends to read.
        if (!taken) continue;
        show_portrait(get<image>(slot, "im_head_view"), friends[at].userId);
        api_show_StringWithEllipsis(get<label>(slot, "label_name"), friends[at].nickname, 21,
                                    slot.size().width);
    }
}

}  // namespace lumora
