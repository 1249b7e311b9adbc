// The two rankings over the lobby, which owns them. Both reuse their rows, and a head that comes late shows
// only on a row that still has its player.
#pragma once

#include "core/views/view.h"
#include "hall/records/rankings.h"
#include "session/web/newest_word.h"

namespace lumora {

// The richest players; a pull beyond the end brings the next page.
class hall_rank_list_view final : public view {
public:
    static constexpr auto layout = "common/hall_view/coin_view/hall_rank";
    static constexpr auto class_name = "hall_rank_list_view";

    hall_rank_list_view() { is_easebackout = true; }

private:
    void opened() override;
    void on_easebackout() override;
    void show_row(node& row, int rank);

    std::vector<coin_rank_row> ranks;
    handle<paged_list> list;
};

// The city's contest, by one of three measures on one of three days.
class hall_march_rank final : public view {
public:
    static constexpr auto layout = "common/hall_view/hall_match_rank";
    static constexpr auto class_name = "hall_march_rank";

    hall_march_rank() { is_easebackout = true; }

private:
    void opened() override;
    void add_choices();
    void choose(contest_query wanted);
    void show(std::vector<contest_row> rows);
    void show_row(node& row, int rank);

    contest_query chosen;
    newest_word newest;
    std::vector<contest_row> ranks;
    handle<table_view> list;
};

}  // namespace lumora
