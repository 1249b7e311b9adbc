// How each room-card game is played and scored, a page a game. Opened from the lobby, the create dialog, the
// coin hall and the tables, and owned by the node that it is opened on.
#pragma once

#include "core/views/view.h"

namespace lumora {

class rule final : public view {
public:
    static constexpr auto layout = "common/dlg/rule/rule";
    static constexpr auto class_name = "rule";

    // Without a game it begins with the current one. A coin game's page is that of its room-card game; with a
    // game that has none, it begins with the first.
    explicit rule(std::optional<int> default_id = {});

    static std::string page_of(int game_id);  // its layout

private:
    void opened() override;
    void show_page(int game_id);

    int first_game;
};

}  // namespace lumora
