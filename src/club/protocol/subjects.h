// What the clubs' requests are about. It comes back with each answer, so that the answer goes to the floor,
// tab, day or member that asked, whatever the player has turned to since.
#pragma once

#include "club/protocol/club_records.h"
#include "core/player/hall_day.h"
#include "widgets/lists/paged_list.h"

namespace lumora {

// An entry, or a club's rules. These may be asked for again while an answer is still out, so they are
// numbered as they go.
struct club_question {
    int number = 0;  // from 1
    int agId = 0;
};

struct club_settings {
    int agId = 0;
    std::string name;
    std::string notice;
    std::optional<int> speak;
    std::optional<int> banNewTable;
};

struct club_switch {
    int agId = 0;
    bool on = false;
};

struct permission_change {
    int agId = 0;
    club_permission permission = {};
    int value = 0;
};

// The first three are numbered as the web API has them.
enum class member_list_kind { all = 0, banned = 1, absent = 2, candidates };

struct member_query {
    int agId = 0;
    member_list_kind list = member_list_kind::all;
    page_request page = {};  // of all members and of candidates, unless they are searched
};

// `action` of a manager's operation.
enum class club_manager_action {
    answer = 1,
    kick = 2,
    save = 3,
    appoint = 4,
    remark = 7,
    invite = 8,
    ban = 9,
    pause = 10,
};

struct member_operation {
    int userId = 0;
    club_manager_action action = club_manager_action::kick;
    int option = 0;  // 0 appoints or bans, 1 takes it back
};

struct application_answer {
    int userId = 0;
    bool agreed = false;
};

struct member_remark {
    int userId = 0;
    std::string remark;
};

// Days count from 1, today, to 3; so do the orders of the ranking: big winners, rounds, score.
struct record_query {
    int agId = 0;
    int day = 1;
    int order = 1;
    std::int64_t today = hall_day();  // when it was asked

    int days_ago() const { return int(hall_day() - today) + day - 1; }

    friend bool operator==(const record_query&, const record_query&) = default;
};

}  // namespace lumora
