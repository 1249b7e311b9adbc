// The lobby, where every log-in, table and replay ends: who the player is and what he has, the ways into
// rooms, and a button for all else. Root view of the hall state; it shows that state's boxes and locks, and
// owns every dialog. hall_view.cpp tells how it is entered, and the files beside it what it hears, what its
// buttons do, what it shows and where.
#pragma once

#include "activities/events.h"
#include "hall/hall_screen.h"
#include "hall/lobby/entry_dialogs.h"

namespace lumora {

struct share_document;

namespace gt {
// These outlast a lobby.
inline bool isFirstGpsHall = false;  // the phone has been asked where it is
inline int hall_setting_reqest = 0;  // lobbies that the held settings document has served
}  // namespace gt

class hall_view final : public hall_screen {
public:
    static constexpr auto class_name = "hall_view";
    const std::string layout;

    hall_view();
    void uninit() override;

private:
    // ---- hall_view.cpp
    void opened() override;
    void set_user_info();
    void land();
    void reopen_records();
    void refreshHallUrl();
    void refreshMyUserInfo();
    void request_notice();
    void take_settings();
    void ask_by_itself();

    // ---- lobby_events.cpp
    void hear_player();
    void hear_wishes();
    void hear_refusals();
    void hear_coin_games();
    void club_has_answered(const nlohmann::json& push);

    // ---- lobby_buttons.cpp
    void add_ways_in();
    void add_signs();
    void add_columns();
    void add_more_panel();
    void add_coin_games();
    void fastJoinGame(int game_id);
    void check_coin_game(int game_id);
    void show_more(bool yes);

    // ---- lobby_widgets.cpp
    void init_ui();
    void update_coin() override;
    void checkShowHbBtn() override;
    void checkShowHbActivi();
    void updateIconActs();
    void updateRightBtn();
    void updateLeftBtn();
    void order_column(std::initializer_list<const char*> members, float first_y, float step);
    void updateMailTip(int count);
    void updateTaskTip(int count);
    void updateSignTip(int count);
    void updateInviteTip(int count);
    void show_red_dot();
    void showNoticeStr(const std::string& text);

    // ---- lobby_scenery.cpp
    void fit_screen();
    void add_effect();

    entry_dialogs dialogs{*this};
    int fast_game_id;
    bool has_request = false;      // what a lobby asks for once
    bool requestMyLimite = false;  // the balances were asked for just now
    bool hb_limite = false;        // and the red packet's progress
};

}  // namespace lumora
