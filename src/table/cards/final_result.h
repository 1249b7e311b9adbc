// The end of a room at a card table: one card for each player with his total and four figures, the share, and
// the way back to the lobby. Opened on the table's scene; the game says which figures they are.
#pragma once

#include "core/views/view.h"

namespace lumora {

struct final_player {
    int userId = 0;
    std::string nickname;
    std::int64_t totalScore = 0;
    std::array<std::int64_t, 4> values{};
};

struct final_standing {
    std::string time;  // of the end, as the server wrote it
    int currentRound = 0, totalRound = 0;
    std::vector<final_player> users;
};

struct final_style {
    std::string layout;  // uses game_common/common_ui/layout/poker_allend
    std::array<std::string, 4> titles;
    std::map<int, std::vector<float>> places;  // by the number of players: shares of the screen's width
};

// Who alone has the highest total; 0 when it is shared.
int big_winner(const std::vector<final_player>& users);

class poker_allend final : public view {
public:
    static constexpr auto class_name = "game_allend";
    const std::string layout;

    poker_allend(final_style style, final_standing standing);

private:
    void opened() override;
    void show_player(node& card, const final_player& player);
    void leave();

    final_style style;
    final_standing standing;
};

}  // namespace lumora
