// The Chu Dadi table, for rooms and coin matches of two to four: what all tables share, a round that runs,
// and the results between rounds. The root view of the table's state.
#pragma once

#include "chudadi/table/round_course.h"

namespace lumora::cdd {

class game_view final : public table_screen {
public:
    static constexpr auto layout = "game_res/game_old/20000200/game_zp_cdd";

    game_view();
    void on_game_ready() override;

private:
    void wire_table() override;
    void clear_table() override;
    void restore_table() override;
    void table_entered() override;
    void table_left() override;

    void init_wait_ui() override;
    void init_free_ui() override;
    void init_game_ui() override;
    void seats_refreshed() override;
    void initUISize();

    void game_start(const round_start& start);
    void user_ready(int user);
    void game_round_end(const round_end& result);
    void show_round_result(const round_end& result);
    void updateUsersScore();
    void game_round_over();
    void clearAllRound();
    void updateRound(int round);

    std::optional<round_course> course;
    handle<> final_view;
};

}  // namespace lumora::cdd
