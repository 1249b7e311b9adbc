/*
 * Turns the web's answers about invitations into plain values and raises them as events. The
 * routes tie each request id to its reader, so the dialogs that ask never see JSON and hear the
 * outcome by listening. One reader fills both halves of the list's answer, and each dialog takes
 * the half made for it.
 */
#include "activities/invitations/invitations.h"

#include "activities/collecting.h"
#include "activities/events.h"
#include "activities/routes.h"
#include "core/views/tell_player.h"

namespace lumora {

using nlohmann::json;

namespace {

// The keys differ between answers: binderId and binderName are used where userId and nickname are
// missing.
invited_player read_player(const json& from) {
    return {.userId = read_int(from, "userId", read_int(from, "binderId")),
            .nickname = read_text(from, "nickname", read_text(from, "binderName")),
            .state = read_int(from, "state")};
}

std::optional<invited_player> find_player(const json& from, const char* key) {
    if (!has(from, key)) return {};
    return read_player(read_object(from, key));
}

std::string reward_name(int rewardType) {
    return rewardType == good_type::hb ? "礼券" : gt::getAwardNameStr(rewardType);
}

invitations read_invitations(const json& data) {
    invitations told;
    told.in_lobby = {.binderUser = find_player(data, "binderUser"),
                     .inviteNum = read_int(data, "inviteNum"),
                     .ticketReward = read_integer(data, "ticketReward"),
                     .inviteList = read_each(data, "inviteList", read_player)};
    // Without a "data" object at_table stays empty, and the table's dialog then shows blank texts
    // and free slots.
    if (!has(data, "data")) return told;

    const json& from = read_object(data, "data");
    told.at_table = {.reward_name = reward_name(read_int(from, "rewardType", -1)),
                     .rewardNum = read_int(from, "rewardNum"),
                     .maxInvite = read_int(from, "maxInvite"),
                     .inviteCount = read_int(from, "inviteCount"),
                     .inviteUserList = read_each(from, "inviteUserList", read_player),
                     .userBind = find_player(from, "userBind")};
    return told;
}

// InviteFriendDlg shows the inviter this event carries, while InviteDlg takes it as a sign to ask
// again.
void bound(const http_response& answer) {
    show_box("恭喜您绑定成功！");
    events().raise(ui_notify_invite_bind_url, read_player(read_object(answer.response_data, "data")));
}

}  // namespace

void enter_invitation_routes() {
    routes().on_awaited("request_invite_dlg_url",
                        tested(relay_read(ui_notify_invite_dlg_url, read_invitations), tell_msg));
    routes().on_awaited("request_invite_bind_url", tested(bound));
    routes().on_awaited("request_get_invite_reward", announce(ui_notify_get_invitereward_success));
}

}  // namespace lumora
