/*
 * Sets up the tabs of the member dialog and hands loading and renewing to the part behind each
 * tab. One part, the member lists, serves three of them. The count of waiting applicants is asked
 * for at opening and at every renewal, whichever tab is in front.
 */
#include "club/members/club_player_view.h"

#include "club/members/member_layers.h"
#include "club/protocol/requests.h"
#include "club/protocol/rights.h"
#include "widgets/events.h"

namespace lumora {

using namespace member_layer;

void club_player_view::opened() {
    on_press("bt_close", [this] { remove(); });
    listen(frame_notify_close_user_info, [this] { remove(); });
    // The parts look up nodes as they are built, so they are made here and not in the constructor.
    // They must exist before a tab is loaded, since load_layer reaches through the optionals
    // unchecked.
    members.emplace(*this);
    approvals.emplace(*this);
    log.emplace(*this);
    groups.emplace(*this);

    const bool sees_all = may(club, club_right::see_absent_and_log);
    initTabBtns({{MEMBER, "成员列表"},
                 {REQUEST, "进圈审核"},
                 {XIAOHEIWU, "禁玩成员"},
                 {FORBID, "禁止同桌", may(club, club_right::keep_groups)},
                 {LOGIN, "3天未登录", sees_all},
                 {MSG, "操作日志", sees_all}});
    approvals->request_player_audithand_num();
}

void club_player_view::load_layer(int layer) {
    set_shown("bt_search", layer == MEMBER);
    switch (layer) {
        case MEMBER: return members->load_members();
        case REQUEST: return approvals->load();
        case XIAOHEIWU: return members->load_whole(member_list_kind::banned);
        case LOGIN: return members->load_whole(member_list_kind::absent);
        case MSG: return club_api::request_message_info(club.agId);
        case FORBID: return groups->load();
    }
}

void club_player_view::renew_layer(int layer) {
    approvals->request_player_audithand_num();
    if (layer == MEMBER) return members->renew_members();
    if (layer == REQUEST) return approvals->renew();
    // The other tabs have no renewal of their own and are simply loaded again.
    load_layer(layer);
}

}  // namespace lumora
