// The floors of the entered club: their rules, the tables of each as last heard, and which of them shows. A
// floor is *selected* from the tap on, and *shown* once its tables are there; if they don't come, the shown
// one is selected again. Owned by the lobby.
#pragma once

#include "club/lobby/loading_panel.h"
#include "club/parts/press_guard.h"
#include "club/protocol/subjects.h"
#include "club/tables/floor_bar.h"
#include "club/tables/table_grid.h"
#include "session/web/newest_word.h"

namespace lumora {

class club_floors {
public:
    // The club is the lobby's, and may be none.
    club_floors(club_screen& lobby, std::optional<entered_club>& club, loading_panel& loading);

    void reset();  // for another club, or none
    void request_sel_wanfa();
    // The tables of the selected floor, and first the rules if those never came.
    void catch_up();

private:
    void wire_buttons();
    void hear_rules();
    void hear_tables();

    // ---- rules
    void update_wanfa_rule(const club_rules& answer);
    void edit_rule(int floor);
    void ask_to_remove_rule(int floor);
    const club_rule_record* rule_of(int floor) const;
    int rule_id_of(int floor) const;
    std::optional<club_rule_record> current_rule() const;

    // ---- tables
    void tap_floor(int floor);
    void refresh();
    void request_room_tables();
    void take_tables(const club_tables& answer);
    void take_push(const club_table_record& pushed);
    void return_to_shown_floor();
    void failed(const std::string& words);
    void clear_floor_tables();

    // ---- what shows
    void refresh_floor_tables();
    floor_cards lay_out_shown_floor();
    void updateCurFloorPage();
    void update_wanfa_panel(bool has_cards);

    void requset_quick_join();

    club_screen& lobby;
    std::optional<entered_club>& club;
    loading_panel& loading;
    floor_bar bar;
    table_grid grid;

    rules_by_floor cur_rule_datas;
    std::optional<std::vector<club_rule_record>> all_rules;  // none until they have come
    club_question rules_asked;
    newest_word newest_rules;
    std::map<int, club_tables> tables_floor;
    int tables_under_way = 0;        // requests
    int sel_wanfa_idx = FLOOR_MAIN;  // the selected floor
    std::optional<int> shown_floor;
    std::optional<int> floor_being_made;  // was tapped while empty, and is selected once it has a rule
    std::array<press_guard, FLOOR_MAX + 1> floor_limites;
    press_guard click_bt;
};

}  // namespace lumora
