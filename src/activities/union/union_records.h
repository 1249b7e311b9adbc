// What the web API tells of the agents' union and of promoters. Figures stay the texts that they came as,
// since they are only shown.
#pragma once

#include "widgets/lists/paged_list.h"

namespace lumora {

namespace union_rank {
enum : int { member = 1, partner = 9, promoter = 10 };
}

// Today, yesterday, a week, this month, the month before.
using by_period = std::array<std::string, 5>;

// The shares of what a level of the downline spends, in percent.
struct union_rights {
    std::string coinFl;
    std::string diamondFl;
};

struct union_income {
    by_period profit;
    by_period unionReach;  // "reached/downline"
    by_period unionUnderReach;
    std::string userPoint;
    std::string canDuiCard;
    std::string exchangeCount;
    std::optional<union_rights> first;
    std::optional<union_rights> second;
};

struct name_card {
    bool is_parents = false;
    int userId = 0;
    std::string nickname;
    std::string parentCode;
    int unionRank = 0;
    std::string unionRankName;
    std::string qrCodeImg;

    // A plain member has no code of his own to give.
    std::string invite_line(int rank) const;
};

// A partner or a member; each kind leaves the other's figures empty.
struct union_person {
    std::optional<int> userId;
    std::string nickname;
    std::string joinTime;
    std::string todayContribution;
    std::string totalContribution;
    std::string last_week;  // "reached/downline"
    std::string in_all;
    std::string loginTime;
    bool plays = false;
    bool is_vip = false;
    bool is_partner = false;
};

struct union_page {
    std::optional<page_request> asked;  // none: it is what a search has found
    std::optional<std::string> total;
    std::optional<std::vector<union_person>> users;
};

struct promoter_contact {
    std::optional<std::string> salesStaffWx;
    std::string salesStaffQrcodeImgAddr;
};

void request_point_exchange();  // points for room cards

}  // namespace lumora
