// The lobby of the clubs, over the hall's: enters the player's last club or his first, keeps it, and follows
// what becomes of his memberships. All that shows is drawn by its parts; the club's dialogs stand on it and
// go with it. Opened by open_club_view().
#pragma once

#include "club/events.h"
#include "club/lobby/club_header.h"
#include "club/lobby/club_joining.h"
#include "club/lobby/function_buttons.h"
#include "club/lobby/my_clubs_panel.h"
#include "club/tables/club_floors.h"
#include "session/web/newest_word.h"

namespace lumora {

class club_view final : public club_screen {
public:
    static constexpr auto layout = "common/club_view/hall_club";
    static constexpr auto class_name = "club_view";

    void uninit() override;

private:
    void opened() override;
    void wire_buttons();
    void hear_entries();
    void hear_settings();
    void hear_memberships();

    void request_list();
    void take_club_list(const club_info& list);
    void list_failed();
    void request_enter_club(int agId);
    void enterClubInfo(const entered_club& entered);
    void renew_club(entered_club told);
    void entry_failed(int agId, const std::string& why, fairy_type fairy = fairy_type::smile);
    void offer_clubs();
    void fill_card();  // with his clubs, while it shows
    void rename_in_list();

    void lose_club(const std::string& name);
    void take_manager_push(const nlohmann::json& push);
    bool is_entered(int agId) const { return cur_club_info && cur_club_info->agId == agId; }
    bool is_entering() const { return newest_entry.agId != 0; }

    enum class layer { none, not_joined, club };
    void show_layer(layer which);
    void forget_club();   // and go on without one
    void end_for_good();  // so that nothing leads back here

    std::optional<club_info> clubs;  // none until a list has come
    std::optional<entered_club> cur_club_info;
    newest_word newest_list;
    newest_word newest_record;  // of the entered club
    std::function<void()> renew;
    club_question newest_entry;     // that is under way; no other counts, whether it fails or succeeds
    bool isFastEnterClub = false;   // it goes to his last club, before anything is known of it
    bool one_is_dissolved = false;  // of his clubs; the next list tells which
    bool stands = false;

    std::optional<loading_panel> loading;
    std::optional<club_header> header;
    std::optional<function_buttons> buttons;
    std::optional<club_floors> floors;
    std::optional<my_clubs_panel> my_clubs;
    std::optional<club_joining> joining;
};

}  // namespace lumora
