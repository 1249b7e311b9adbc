// The settings of a club: its name, notice and switches, the way out of it, and what its managers may do;
// each viewer gets the tabs that he may use. Owned by the lobby, whose record of the club it shares.
#pragma once

#include "club/protocol/subjects.h"
#include "club/settings/permission_rows.h"
#include "session/web/newest_word.h"

namespace lumora {

class club_manager final : public tabbed_dialog {
public:
    static constexpr auto layout = "common/club_view/com/club_manage";
    static constexpr auto class_name = "club_manager";

    // The list may not have come yet.
    club_manager(entered_club& club, club_info clubs);

private:
    void opened() override;
    void load_layer(int layer) override;
    void renew_layer(int layer) override;

    void wire_settings();
    void update_setting();
    void fill_field(const char* field, const std::string& text);
    void follow_push(const char* field, const std::string& text);
    void follow_club();
    void request_save_info();
    void wire_switches();
    void show_switches();

    void hear_club_list();
    void update_club();
    void fill(node& row, const club_entry& entry);

    club_info clubs;
    newest_word newest_list;
    std::map<std::string, std::string> filled_with;  // by field
    bool has_request_club_info = false;
    std::optional<int> speak;  // is never changed here, but goes with each save
    std::optional<permission_rows> permissions;
};

}  // namespace lumora
