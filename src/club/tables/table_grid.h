// The cards of a floor's tables, in two rows that scroll sideways. Only the cards in sight exist, and a push
// changes those of its table; so a club of hundreds costs what one of a dozen does, and no card goes from
// under a finger. Owned by the lobby's floors.
#pragma once

#include "club/parts/club_screen.h"
#include "club/tables/card_order.h"

namespace lumora {

class scroll_view;

class table_grid {
public:
    using cell = std::optional<club_table_record>;

    table_grid(club_screen& lobby, std::function<void(const club_table_record&)> tapped);

    // Another floor: from the left, column by column.
    void fade_in(std::vector<cell> cells, std::size_t tables);
    // The same floor after a push or a new answer: stays where it is.
    void update(std::vector<cell> cells, std::size_t tables);
    void clear() { fade_in({}, 0); }
    bool is_empty() const { return cells.empty(); }

private:
    // All that a card shows.
    struct look {
        int tableId = 0;
        int ruleId = 0;
        int gameId = 0;
        int seats = 0;
        std::string rule;
        std::string round;
        bool started = false;
        std::vector<club_player> seated;

        friend bool operator==(const look&, const look&) = default;
        bool is_same_table(const look& other) const {
            return std::tie(tableId, ruleId, seats) == std::tie(other.tableId, other.ruleId, other.seats);
        }
    };
    struct card {
        look shows;
        handle<> shown;
    };

    static look look_of(const club_table_record& table);
    void fit_width(std::size_t tables);
    void show_cards_in_sight();
    node& create_tables(std::size_t index, const look& shows);
    void fill(node& card, const look& shows);
    void seat(node& panel, const club_player& player);

    club_screen& lobby;
    scroll_view& scroll;
    std::function<void(const club_table_record&)> tapped;
    std::vector<cell> cells;
    std::map<std::size_t, card> cards;  // by cell
    std::map<int, std::string> headurl_suc_list;
};

}  // namespace lumora
