// Addresses of the web API and of the documents on the configuration store. Each reads its base when it is
// used, so that it follows the entry configuration:
//     with_query(game_gps_url + "getUserInfo", {{"sid", get_my_sid()}})
#pragma once

namespace lumora {

struct endpoint {
    std::string (*base)();
    const char* path;

    operator std::string() const { return base() + path; }
    friend std::string operator+(const endpoint& address, std::string_view rest) {
        return std::string(address).append(rest);
    }
};

std::string web_api();              // PHP_URL
std::string configuration_store();  // Domain_url and java_path

// ---- players

// Whichever way to log in was asked, the answer comes under this id, to the log-in's data.
inline constexpr const char* login_event = "login_event";

inline constexpr endpoint game_gps_url{web_api, "user/"};  // getUserInfo, getPos, updataUserPos
inline constexpr endpoint freindship_url{web_api, "user/findOtherUserInfo"};
inline constexpr endpoint game_guide_url{web_api, "user/updateGuide"};
inline constexpr endpoint hall_bank_url{web_api, "user/coinbank"};

// ---- phones and picture codes

inline constexpr endpoint get_verify_code_url{web_api, "user/message/send"};
inline constexpr endpoint phone_login_url{web_api, "user/phoneLogin"};
inline constexpr endpoint get_im_code_url{web_api, "user/pic/pic"};
inline constexpr endpoint check_im_code_url{web_api, "user/pic/check/"};  // and the session
inline constexpr endpoint phone_bind_url{web_api, "user/wxPhoneBind"};
inline constexpr endpoint update_bind_phone{web_api, "user/updateBindPhone"};
inline constexpr endpoint verify_old_phone{web_api, "user/phoneVerifyCode"};

// ---- rooms and records

inline constexpr endpoint game_create_room_url{web_api, "api/table/create"};
inline constexpr endpoint game_join_room_url{web_api, "api/table/join"};
inline constexpr endpoint game_quick_join_room_url{web_api, "api/table/quickJoin"};
inline constexpr endpoint game_coin_join_room_url{web_api, "api/table/coinjoin"};
inline constexpr endpoint join_gameid_url{web_api, "api/table/getTableInfo"};
inline constexpr endpoint coin_table_first_url{web_api, "api/table/coinTables"};
inline constexpr endpoint coin_table_url{web_api, "api/table/getCoinTableInfo"};
inline constexpr endpoint game_battle_room_url{web_api, "api/record/"};  // getRecordTableForPage and others

// ---- the hall

inline constexpr endpoint club_info_url{web_api, "vip/"};               // inviteOperate, rewardCoin, noSpeak
inline constexpr endpoint hall_rank_url{web_api, "api/rank/"};          // coin
inline constexpr endpoint hall_mail_message_url{web_api, "api/mail/"};  // list, read, reward
inline constexpr endpoint hall_task_list_url{web_api, "task/"};         // sendMsg, bindPhone
inline constexpr endpoint hall_task_switch_url{web_api, "task/getTaskSwitch"};

// ---- documents

inline constexpr endpoint share_qrcode_url{configuration_store, "/qrcode.json"};
inline constexpr endpoint new_setting_url{configuration_store, "/settings.json"};
inline constexpr endpoint update_version_url{configuration_store, "/versionUpdate.json"};
inline constexpr endpoint game_update_version_url{configuration_store, "/gamePackage"};
inline constexpr endpoint game_icon_visible_url{configuration_store, "/visibility.json"};
inline constexpr endpoint hall_notice_url{configuration_store, "/Infomation.json"};
inline constexpr endpoint club_mall_url{configuration_store, "/AgentMallList.json"};
inline constexpr endpoint weal_mall_url{configuration_store, "/WelFareMallList.json"};

// ---- beside the folder of documents

std::string store_base();  // Domain_url

inline constexpr endpoint third_pay_url{store_base, "thirdPay.json"};
inline constexpr endpoint hall_share_url{store_base, "share.html"};
std::string superUser_bg_url();

// The customer service's chat page; empty in a build that names none.
std::string qiyu_kefu_url();

}  // namespace lumora
