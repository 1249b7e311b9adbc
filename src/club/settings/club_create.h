// Asks for the name of a new club, and founds it. Owned by the lobby.
#pragma once

#include "core/views/view.h"

namespace lumora {

class club_create final : public view {
public:
    static constexpr auto layout = "common/club_view/com/club_create";
    static constexpr auto class_name = "club_create";

    club_create() { is_easebackout = true; }

private:
    void opened() override;
    void create();
    void allow_create(bool yes) { get<button>("btn_create").set_enabled(yes); }
};

}  // namespace lumora
