// One member's results, day by day. Owned by the lobby.
#pragma once

#include "club/parts/club_screen.h"
#include "club/protocol/statistics.h"

namespace lumora {

class club_record_detail final : public club_screen {
public:
    static constexpr auto layout = "common/club_view/com/club_record_detail";
    static constexpr auto class_name = "club_record_detail";

    explicit club_record_detail(std::vector<club_day_row> days) : days(std::move(days)) {}

private:
    void opened() override;

    const std::vector<club_day_row> days;
};

}  // namespace lumora
