// What the web API tells of a club's people: members, applications, the log and the groups.
#pragma once

#include "club/protocol/club_records.h"

namespace lumora {

// How somebody came to the club.
namespace club_join_type {
enum : int { by_member = 0, by_manager = 1, by_number = 2, by_wechat = 3 };
}

struct club_member_record {
    int userId = 0;
    std::string nickName = {};
    int rank = CLUB_RANK_ID::common;
    bool is_partner = false;
    bool banGame = false;
    bool onLine = false;
    std::optional<std::int64_t> joinTime = {};  // milliseconds since 1970
    std::optional<std::int64_t> loginTime = {};
    std::string remark = {};
    std::optional<int> joinType = {};
    std::optional<std::string> inviterName = {};
    std::optional<std::string> authName = {};  // who approved him
};

struct club_member_list {
    std::optional<std::vector<club_member_record>> members;
    int onlineCount = 1;
    std::optional<int> memberTotal;
};

namespace club_apply_status {
enum : int { pending = 0, accepted = 1, refused = 4 };  // any other shows as accepted
}

struct club_apply_record {
    int userId = 0;
    std::string nickName;
    std::string applyTime;  // date, blank, time
    int status = club_apply_status::pending;
    std::optional<int> joinType;
    std::string inviterName;
    int inviterId = 0;
};

struct club_log_record {
    int status = 0;
    std::string name;
    std::string userId;
    std::string operaterName;
    std::string operater;
    std::optional<std::int64_t> createTime;
};

// Members who are not to sit at one table.
struct club_group_record {
    int id = 0;
    // By slot, where a user 0 is a free one; nothing when the server's text can't be read.
    std::optional<std::vector<club_player>> members;
};

club_member_record read_club_member(const nlohmann::json& record);
club_member_list read_club_members(const nlohmann::json& data);
std::vector<club_apply_record> read_club_applications(const nlohmann::json& data);
std::vector<club_log_record> read_club_logs(const nlohmann::json& data);
std::vector<club_group_record> read_club_groups(const nlohmann::json& data);

}  // namespace lumora
