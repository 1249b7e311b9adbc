// The result of one round: who won, and a row for each player, the landlord's first. Its layout has the ways
// on of its edition, and only those close it. Owned by the table's scene.
#pragma once

#include "doudizhu/messages/moves.h"
#include "table/dialogs/result_page.h"

namespace lumora::ddz {

class game_end final : public result_page {
public:
    static constexpr auto class_name = "game_end";
    const std::string layout;

    game_end(const ddz_config& config, round_outcome result);

private:
    void opened() override;
    void show_outcome();
    void show_rows();
    void show_row(node& row, const player_result& player);
    void show_marks(node& row, const player_result& player);
    void offer_next_round();
    void lead_on();
    void close();

    const ddz_config& config;
    const round_outcome result;
};

}  // namespace lumora::ddz
