// A round's result: for each player what it brought or cost, why, and the cards he kept; and the way on, to
// the next round, the final result or another table. Opened on the table's scene. However it closes, the
// result is no longer pending.
#pragma once

#include "chudadi/messages/moves.h"
#include "table/dialogs/result_page.h"
#include "widgets/rewards/roll_label.h"

namespace lumora::cdd {

class game_end final : public result_page {
public:
    static constexpr auto layout = "game_res/game_old/20000200/game_end_cdd";
    static constexpr auto class_name = "game_end";

    explicit game_end(round_end round_info);

private:
    void opened() override;
    void show_title();

    // In result_rows.cpp.
    void fill_row(const player_result& player);
    void place_rows();
    void show_round_score(node& row, const player_result& player);
    void show_scoring_lines(node& row, const std::vector<std::string>& lines);
    void show_cards_left(node& row, int slot, const card_bytes& cards);
    void show_total(node& row, const player_result& player);
    void let_coins_fly(node& row, std::int64_t coins);

    void set_up_buttons();
    void confirm();
    void go_on();
    void close();
    void leave_table();

    round_end round_info;
    std::optional<RollLabel> own_total;  // when the player has won points
};

}  // namespace lumora::cdd
