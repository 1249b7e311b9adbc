// The two rankings as the web API gives them: the richest players page by page, and the contest of a day.
#pragma once

#include "widgets/lists/paged_list.h"

namespace lumora {

struct coin_rank_row {
    int userId = 0;
    std::string nickname;
    std::int64_t coin = 0;
};

struct coin_rank_page {
    page_request asked;
    std::vector<coin_rank_row> rows;
};

inline constexpr int coin_ranks_a_page = 15;
void request_coin_rank(const page_request& page);  // ui_notify_hall_rank_list

// Both from 0: big wins, games, score; today and the two days before.
struct contest_query {
    int orderType = 0;
    int searchDay = 0;

    friend bool operator==(contest_query, contest_query) = default;
};

struct contest_row {
    std::optional<int> userId;
    std::string nickname;
    std::string joinTime;
    std::int64_t winNum = 0;
    std::int64_t playCount = 0;
    std::int64_t score = 0;
};

struct contest_ranking {
    contest_query asked;
    std::vector<contest_row> rows;
};

void request_match_rank();                  // ui_notify_check_match_rank_success, while there is one
void request_contest(contest_query query);  // ui_notify_hall_match_rank_success

}  // namespace lumora
