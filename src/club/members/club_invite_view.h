// Invites a player into the club by his number: a keypad finds him, a small card shows him. Owned by the
// lobby.
#pragma once

#include "club/parts/club_screen.h"
#include "club/protocol/club_records.h"

namespace lumora {

class club_invite_view final : public club_screen {
public:
    static constexpr auto layout = "common/club_view/com/club_invite";
    static constexpr auto class_name = "club_invite_view";

    explicit club_invite_view(int agId) : agId(agId) { is_easebackout = true; }

private:
    void opened() override;
    void open_keypad();
    void loading_user_info(const club_player& player);

    const int agId;
    int found = 0;
    handle<view> keypad;
};

}  // namespace lumora
