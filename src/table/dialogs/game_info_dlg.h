// Which room this is, and its rules, as they were when the dialog opened. The table around it stays in reach.
// Owned by the table's or the replay's root.
#pragma once

#include "core/games/game_rules.h"
#include "core/views/view.h"
#include "table/table_state.h"

namespace lumora {

class game_info_dlg final : public view {
public:
    static constexpr auto layout = "game_common/common_ui/layout/game_info_dlg";
    static constexpr auto class_name = "game_info_dlg_view";

    explicit game_info_dlg(game_rules rules);

    // For a button that also closes it.
    static void toggle(node& root, const game_rules& rules);

private:
    void opened() override;
    void close_if_round_began();
    void show_room();
    void show_rules();

    game_rules rules;
    const bool opened_in_round = round_runs();
};

}  // namespace lumora
