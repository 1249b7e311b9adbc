// The records of a club. It is the frame of up to five tabs, as many as the viewer's rank may see. Owned by
// the lobby, which also opens what they lead to (record_trail.h).
#pragma once

#include "club/records/owner_tabs.h"
#include "club/records/ranking_tab.h"
#include "club/records/room_tabs.h"

namespace lumora {

class club_record final : public tabbed_dialog {
public:
    static constexpr auto layout = "common/club_view/com/club_record";
    static constexpr auto class_name = "club_record";

    explicit club_record(entered_club club, club_record_place start = {});

private:
    void opened() override;
    void load_layer(int layer) override;

    const club_record_place start;
    std::optional<room_tabs> rooms;
    std::optional<ranking_tab> ranking;
    std::optional<owner_tabs> statistics;
};

}  // namespace lumora
