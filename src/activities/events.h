// What the activities tell lobby and tables, and the answers that their own dialogs hear. The records of
// those lie beside the dialogs.
#pragma once

#include "engine/scene/events.h"

namespace lumora {

// ---- for lobby and tables

// The player wants to the coin matches of his quick-start game.
inline constexpr event<> ui_notify_open_play_coin_game{"ui_notify_open_play_coin_game"};

// Which tasks wait for their reward.
inline constexpr event<nlohmann::json> ui_notify_taskreward_state{"ui_notify_taskreward_state"};
// Something was collected: the red dots are to be asked for again.
inline constexpr event<> ui_notify_update_taskred_dot{"ui_notify_update_taskred_dot"};
inline constexpr event<> ui_notify_update_signred_dot{"ui_notify_update_signred_dot"};
inline constexpr event<> ui_notify_update_invited_dot{"ui_notify_update_invited_dot"};

inline constexpr event<> ui_notify_user_bindcode_success{"ui_notify_user_bindcode_success"};  // to a union
// The whole answer.
inline constexpr event<nlohmann::json> ui_notify_getuser_info_success{"ui_notify_getuser_info_success"};

// What qrcode.json offers for sharing the game. An empty text is not given.
struct share_document {
    std::string headShare;  // a picture that is shared as it is
    std::string img;        // thumbnail of the link
    std::string gameCode;   // the game's QR picture
    std::string zjQrcode;   // the one on a mahjong room's final result
    std::string link;
    std::string title;
    std::string content;
    const node* asked_by = nullptr;  // everybody hears the answer; who asked for it shares
};
inline constexpr event<share_document> ui_notify_qrcode_addr{"ui_notify_qrcode_addr"};

// ---- sign-in and tasks

struct collected;
struct sign_sheet;
struct task_lists;
inline constexpr event<sign_sheet> ui_notify_get_signinfo_success{"ui_notify_get_signinfo_success"};
inline constexpr event<collected> ui_notify_do_sign_success{"ui_notify_do_sign_success"};
inline constexpr event<collected> ui_notify_receive_gift_success{"ui_notify_receive_gift_success"};
inline constexpr event<task_lists> ui_notify_get_taskinfo_success{"ui_notify_get_taskinfo_success"};
inline constexpr event<collected> ui_notify_receive_taskreward_success{
    "ui_notify_receive_taskreward_success"};
inline constexpr event<> ui_notify_completed_sharetask_success{"ui_notify_completed_sharetask_success"};

// ---- notices

struct activity;
struct scan_status;
inline constexpr event<std::vector<activity>> ui_notify_activitydlg_data{"ui_notify_activitydlg_data"};
inline constexpr event<std::string> ui_notify_update_json{"ui_notify_update_json"};  // the notice
inline constexpr event<scan_status> ui_notify_cheat_request_suc{"ui_notify_cheat_request_suc"};
inline constexpr event<> ui_notify_cheat_request_fail{"ui_notify_cheat_request_fail"};

// ---- invitations

struct invitations;
struct invited_player;
inline constexpr event<invitations> ui_notify_invite_dlg_url{"ui_notify_invite_dlg_url"};
inline constexpr event<invited_player> ui_notify_invite_bind_url{"ui_notify_invite_bind_url"};  // the inviter
inline constexpr event<collected> ui_notify_get_invitereward_success{"ui_notify_get_invitereward_success"};

// ---- the agents' union, and promoters

struct name_card;
struct union_income;
struct union_page;
struct promoter_contact;
inline constexpr event<int> ui_notify_getunion_userinfo_success{
    "ui_notify_getunion_userinfo_success"};  // the rank
inline constexpr event<union_income> ui_notify_getunion_profit_success{"ui_notify_getunion_profit_success"};
inline constexpr event<name_card> ui_notify_get_mycard_success{"ui_notify_get_mycard_success"};
inline constexpr event<name_card> ui_notify_get_parentcard_success{"ui_notify_get_parentcard_success"};
inline constexpr event<union_page> ui_notify_get_mypartner_success{"ui_notify_get_mypartner_success"};
inline constexpr event<union_page> ui_notify_getunderline_member_success{
    "ui_notify_getunderline_member_success"};
// With the id of the member.
inline constexpr event<int> ui_notify_set_vip_success{"ui_notify_set_vip_success"};
inline constexpr event<int> ui_notify_set_partner_success{"ui_notify_set_partner_success"};
inline constexpr event<> ui_notify_exchange_diamondPoint_success{"ui_notify_exchange_diamondPoint_success"};
inline constexpr event<promoter_contact> ui_notify_spread_dlg_url{"ui_notify_spread_dlg_url"};

}  // namespace lumora
