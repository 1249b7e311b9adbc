// The coin hall: a tab for each coin game, and a card for each of its levels. It keeps nothing; what it shows
// lies in coin_levels.h. Covers the lobby, which owns it.
#pragma once

#include "hall/coins/coin_levels.h"
#include "hall/hall_screen.h"

namespace lumora {

class hall_coins_view final : public hall_screen {
public:
    static constexpr auto layout = "common/hall_view/coin_view/hall_coins";
    static constexpr auto class_name = "hall_coins_view";

    explicit hall_coins_view(int game_id);  // the first game for one that has no tab

    void uninit() override;

private:
    void opened() override;
    void fit_screen();
    void add_buttons();
    void select_game(int chosen);
    void ask_by_itself();
    void show_tab_tags();

    void lay_out_cards();
    void make_cards(const std::vector<stake_level>& levels);
    void fill_card(node& card, const stake_level& level);
    void bring_in(node& card, std::size_t index);
    void update_coin() override;
    void suggest();

    int game_id;
    bool has_popped = false;  // the cards of this tab
    handle<> suggestion;      // the frame around one of them
    bool has_left = false;
};

}  // namespace lumora
