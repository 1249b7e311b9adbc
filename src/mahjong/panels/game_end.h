// A round's result: a row for each player with his open hand and his score, the horses, and the way on. The
// table's pending result ends with it. Opened on the scene by a table or a replay.
#pragma once

#include <list>

#include "mahjong/model/results.h"
#include "table/dialogs/result_page.h"
#include "widgets/rewards/roll_label.h"

namespace lumora::mahjong {

class game_end final : public result_page {
public:
    static constexpr auto layout = "game_res/game_old/10000100/tyrn_game_round_end";
    static constexpr auto class_name = "game_end";

    explicit game_end(round_outcome round) : round(std::move(round)) {}

private:
    void opened() override;

    void init_rows();
    void init_user_panel(node& row, const player_result& player);
    void render_user_cards(node& row, const player_result& player);
    void render_hu_type(node& row, const player_result& player);
    void explain_score(node& row, const std::string& why);
    void set_user_score(node& row, std::int64_t score);

    void init_mapai();
    void set_title();
    void init_buttons();

    void go_on();
    void end_room();
    void back_to_hall();
    void close();

    round_outcome round;
    std::list<RollLabel> rolling;
};

}  // namespace lumora::mahjong
