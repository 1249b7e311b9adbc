// A player's finished rooms and coin games, and over them the rounds of one room, from which replays begin.
// Both are owned by the lobby, which opens them again when a replay is over.
#pragma once

#include "core/views/view.h"
#include "hall/events.h"
#include "session/records/battle_records.h"

namespace lumora {

// What the two lists share.
class record_list_view : public view {
protected:
    record_list_view() { is_easebackout = true; }

    node& add_row(const std::string& list, const std::string& model);  // named "row_1" and so on

    // Into the labels "label_name1", "label_score1" and on; those of missing players are hidden.
    using player_filler = void (*)(class label& into, const player_score& player);
    void show_players(node& branch, const std::string& labels, const std::vector<player_score>& players,
                      player_filler fill);
};

class battle_room_list final : public record_list_view {
public:
    static constexpr auto layout = "common/dlg/record/battle_room_list";
    static constexpr auto class_name = "battle_room_list";

private:
    void opened() override;
    void select_tab(int tab);
    void ask();
    void show_rooms(const std::vector<room_record>& rooms);
    void show_room(node& row, const room_record& room, int number);
    void show_coin_games(const std::vector<coin_record>& games);
    void show_coin_game(node& row, const coin_record& game);

    bool holds_rooms = false;
};

class battle_record_list final : public record_list_view {
public:
    static constexpr auto layout = "common/dlg/record/battle_record_list";
    static constexpr auto class_name = "battle_record_list";

    explicit battle_record_list(const std::string& room_seq) : room_seq(room_seq) {}

    void loadTitleTexture(int gameid);

private:
    void opened() override;
    void show_rounds(const std::vector<round_record>& rounds);
    void show_round(const round_record& round, const std::vector<player_score>& players);

    std::string room_seq;
};

}  // namespace lumora
