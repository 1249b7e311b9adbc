// The floors of the entered club: their rules, the tables of each as last heard, and which of them shows. A
// floor is *selected* from the tap on, and marked; it is *shown* once its tables are there. If they don't
// come, the shown one is selected again. Owned by the lobby.
#pragma once

#include "club/lobby/loading_panel.h"
#include "club/protocol/subjects.h"
#include "club/tables/floor_bar.h"
#include "club/tables/table_grid.h"
#include "core/app/notify_center.h"
#include "core/player/asked_once.h"
#include "create_room/create_room_dlg.h"
#include "session/web/newest_word.h"

namespace lumora {

class club_floors {
public:
    // The club is the lobby's, and may be none.
    club_floors(club_screen& lobby, std::optional<entered_club>& club, loading_panel& loading);

    void reset();  // for another club, or none
    void request_sel_wanfa();
    void requset_quick_join();

private:
    void hear_rules();
    void hear_tables();

    // ---- rules
    void update_wanfa_rule(const club_rules& answer);
    void edit_rule(int floor);
    club_floor_rule rule_to_edit(int floor) const;
    void ask_to_remove_rule(int floor);
    void follow_rules();
    const club_rule_record* rule_of(int floor) const;
    int rule_id_of(int floor) const;
    int game_of(int floor) const;
    std::optional<club_rule_record> current_rule() const;

    // ---- tables
    void tap_floor(int floor);
    void select(int floor);
    void refresh();
    void catch_up();
    void request_room_tables();
    request_ended await_tables(int floor);
    void take_tables(const club_tables& answer);
    void take_push(const club_table_record& pushed);
    void failed(const std::string& words);
    void clear_floor_tables();

    // ---- what shows
    void refresh_floor_tables();
    floor_cards lay_out_shown_floor();
    void updateCurFloorPage();
    void update_wanfa_panel(bool has_cards);

    club_screen& lobby;
    std::optional<entered_club>& club;
    loading_panel& loading;
    floor_bar bar;
    table_grid grid;

    rules_by_floor cur_rule_datas;
    std::optional<std::vector<club_rule_record>> all_rules;  // none until they have come
    club_question rules_asked;
    newest_word newest_rules;
    handle<CreateRoomDlg> editor;
    std::function<void()> renew;  // the rules, and the tables after them
    std::map<int, club_tables> tables_floor;
    std::map<int, newest_word> newest_tables;  // by floor
    later_words<club_table_record> pushes;
    int sel_wanfa_idx = FLOOR_MAIN;       // the selected floor
    std::optional<int> shown_floor;       // whose tables are there
    std::optional<int> floor_being_made;  // was tapped while empty, and is selected once it has a rule
    std::array<int, FLOOR_MAX + 1> tables_awaited{};  // requests of the player's that are under way
    std::array<asked_once, FLOOR_MAX + 1> floor_limites;
    asked_once click_bt;
};

}  // namespace lumora
