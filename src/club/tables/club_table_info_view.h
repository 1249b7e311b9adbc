// One table of a club, or the one that a rule could open: its rule in words, who sits there, and the way to a
// seat or among its onlookers. Follows the table's pushes, and the lists that come after a break. Owned by
// the lobby.
#pragma once

#include "club/parts/club_screen.h"
#include "club/protocol/club_records.h"
#include "core/games/rule_texts.h"
#include "core/player/asked_once.h"

namespace lumora {

class club_table_info_view final : public club_screen {
public:
    static constexpr auto layout = "common/club_view/com/club_table_info";
    static constexpr auto class_name = "club_table_info_view";

    club_table_info_view(club_table_record table, entered_club club);

private:
    void opened() override;
    void hear_push(const nlohmann::json& push);
    void hear_list(const club_tables& floor);
    void hear_rules(const club_rules& told);
    void take(club_table_record told);
    void draw_table();
    void draw_seats();
    void draw_join_button();
    void join();
    void ask_to_dismiss();
    void close_after(const std::string& words, fairy_type fairy);

    const game_rules& rules() const;
    int seats() const { return gt::size_of_room(game_id, rules()).seats; }
    std::size_t seated() const { return table.users ? table.users->size() : 0; }
    bool is_watchable() const;

    club_table_record table;
    const entered_club club;
    const std::optional<int> rule_id;
    const int game_id;
    game_rules gameInfo;  // of the floor; empty until it has come
    asked_once joining;
};

}  // namespace lumora
