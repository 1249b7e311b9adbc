/*
 * Lists invited friends with their rewards, binds the player to an inviter and shares a link to
 * the invitation page. Requests go out from here and their answers return as events: the list
 * refills the table view row by row, a collected reward is shown and leads to a fresh list, and a
 * bind closes the dialog. The vector of friends is the state between them, replaced by an answer
 * and read by the rows. The link is built once, in the constructor.
 */
#include "activities/invitations/invite_friend_dlg.h"

#include "activities/collecting.h"
#include "core/app/build_settings.h"
#include "core/app/client.h"
#include "core/player/user_record.h"
#include "core/views/buttons.h"
#include "core/views/tell_player.h"
#include "core/views/texts.h"
#include "core/views/words.h"
#include "session/web/balances.h"
#include "session/web/keep_true.h"
#include "widgets/lists/table_view.h"
#include "widgets/sharing/sharing.h"

namespace lumora {

InviteFriendDlg::InviteFriendDlg() {
    // The client's own address wins over the build's default. With neither, invite_page stays
    // empty and share_link shows its refusal instead.
    const std::string base = g_client.shareUrl.empty() ? the_build().default_share_url : g_client.shareUrl;
    if (base.empty()) return;
    invite_page = with_query(base + "/bexu/userInvite.html",
                             {{"userId", get_my_id()}, {"timestamp", std::int64_t(the_world().wall())}});
}

void InviteFriendDlg::opened() {
    invitation_dialog::opened();
    listen(ui_notify_invite_dlg_url, [this](const invitations& told) { show_invitations(told.in_lobby); });
    listen(ui_notify_invite_bind_url, [this](const invited_player& inviter) { bound(inviter); });
    listen(ui_notify_get_invitereward_success, [this](const collected& reward) { claimed(reward); });

    on_press("bt_close", [this] { remove(); });
    on_press("bt_f_rule", [this] { open<msg_box_inviterule>(root_node()); });
    on_press("bt_f_invite", [this] { share_link(); });
    on_press("bt_input", [this] { ask_for_code([this](const std::string& code) { bind(code); }); });

    set_text("label_my", "我的邀请码：" + std::to_string(get_my_id()));
    request_invitations();
    keep_true(*this, [this] { request_invitations(); });
    // The view counts rows from 1 and the vector from 0, so row 1 shows friends[0].
    // show_invitations reloads through this handle.
    list = add_table_view(
        get("list_player"), get("panel_player"),
        {.loading_count_event = [this] { return int(friends.size()); },
         .loading_data_event = [this](node& row, int index) { fill_row(row, friends.at(index - 1)); }});
}

// ---- the friends

void InviteFriendDlg::request_invitations() {
    events().raise(ui_notify_lock_screen, {.text = "正在请求数据,请稍等...."});
    ask_web("request_invite_dlg_url", "api/bind/getBindInfo");
}

void InviteFriendDlg::show_invitations(const lobby_invitations& told) {
    if (told.binderUser) show_inviter(*told.binderUser, "im_head_view");
    set_text("label_tip", "共邀请" + std::to_string(told.inviteNum) + "人，获得" +
                              std::to_string(told.ticketReward) + "张红包卷");
    // An empty answer leaves the rows that are already there, and the label for an empty list goes
    // by the friends kept, not by those just told.
    if (!told.inviteList.empty()) {
        friends = told.inviteList;
        list->reload_data();
    }
    get("label_empty").set_visible(friends.empty());
}

void InviteFriendDlg::fill_row(node& row, const invited_player& invited) {
    show_portrait(get<image>(row, "head"), invited.userId);
    api_show_StringWithEllipsis(get<label>(row, "label_name"), invited.nickname, 24, 192);
    set_text(row, "label_id", std::to_string(invited.userId));
    get(row, "bt_get").set_visible(invited.state == invited_player::claimable);
    get(row, "bt_finish").set_visible(invited.state == invited_player::claimed);
    // The id is copied, since the next list replaces the vector that invited refers to.
    gt::addWidgetBtnTouchListener(get(row, "bt_get"), [this, userId = invited.userId] { claim(userId); });
}

void InviteFriendDlg::claim(int userId) {
    // A press makes room for one more display. For friend 7 the press erases 7, the first answer
    // inserts it and shows the reward, and a second answer finds it there and merely refreshes the
    // list and the dot.
    awards_shown.erase(userId);
    collect("request_get_invite_reward", "api/bind/getInviteReward", "inviteUserId", userId);
}

void InviteFriendDlg::claimed(const collected& reward) {
    if (awards_shown.insert(reward.for_what).second) reward.show(*parent());
    request_invitations();
    events().raise(ui_notify_update_invited_dot);
}

// ---- the inviter

void InviteFriendDlg::send_bind(const std::string& code) {
    ask_to_book("request_invite_bind_url", "api/bind/bindUser", {{"binderUserId", code}});
}

// The balances that follow may bring a red packet from him, which the lobby then offers.
void InviteFriendDlg::bound(const invited_player& inviter) {
    g_client.isBindSuccess = true;
    show_inviter(inviter, "im_head_view");
    remove();
}

void InviteFriendDlg::share_link() {
    const std::string& thumbnail = the_build().invite_share_picture_url;
    if (invite_page.empty() || thumbnail.empty()) return show_box(nothing_to_share);
    share_link_to_friends(*this, thumbnail,
                          name_in_sentence(get_my_name()) + "邀请你玩" + app_name + "，下载领200张红包券！",
                          "罗定红中鬼、湛江吴川三脚鸡玩法，与好友在线手机约局对战！", invite_page);
}

}  // namespace lumora
