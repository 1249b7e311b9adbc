// The rounds of one room of a club, under its players' totals; each can be replayed, and any other by its
// code. Owned by the lobby.
#pragma once

#include "club/events.h"
#include "club/parts/club_screen.h"

namespace lumora {

class club_record_list final : public club_screen {
public:
    static constexpr auto layout = "common/club_view/com/club_record_list";
    static constexpr auto class_name = "club_record_list";

    club_record_list(int agId, club_room_rounds room);

private:
    void opened() override;
    void add_round(const round_record& round);
    void show_totals();
    void show_scores(node& branch, const std::string& prefix, const std::vector<player_score>& scores);

    const int agId;
    const club_room_rounds room;
};

}  // namespace lumora
