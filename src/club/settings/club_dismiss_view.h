// Makes sure that a member wants to leave his club, or its owner to end it: the yes can't be pressed for the
// first five seconds. Owned by the settings.
#pragma once

#include "club/protocol/club_records.h"
#include "core/views/view.h"

namespace lumora {

class club_club_dismiss_view final : public view {
public:
    static constexpr auto layout = "common/club_view/com/club_dismiss";
    static constexpr auto class_name = "club_club_dismiss_view";

    explicit club_club_dismiss_view(club_entry club) : club(std::move(club)) { is_easebackout = true; }

private:
    void opened() override;
    void count_down(int seconds_left);

    const club_entry club;
};

}  // namespace lumora
