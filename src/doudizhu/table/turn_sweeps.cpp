/*
 * Marks the head of the player to move and lets a shade fill it from 0 to 100 percent within
 * op_time_defalu. Each new mark first clears the former one, which the kept handle finds again.
 */
#include "doudizhu/table/turn_sweeps.h"

#include "doudizhu/table/action_menu.h"
#include "engine/scene/decorating.h"
#include "table/table_state.h"

namespace lumora::ddz {

void turn_sweeps::add_head_ani(int seat) {
    // Clearing comes before the lookups, so a seat without a panel, or -1, still ends the old
    // mark.
    remove_head_ani();
    const auto number = shown ? panel_of_seat(seat) : std::nullopt;
    node* head = number && seats.panel(*number) ? seats.panel(*number)->find("im_head_ico") : nullptr;
    if (!head) return;
    seats.show_mark("im_curturn", *number);

    auto& shade = head->add<radial_progress>("game_common/doudizhu/landloard/time_mask.png");
    shade.set_name("im_turn_sweep");
    shade.set_anchor({0, 0});
    shade.set_size(head->size());
    shade.set_percent(0);
    shade.run(as_decoration(
        progress(op_time_defalu, 0, 100, [&shade](node&, float share) { shade.set_percent(share); })));
    sweep = shade;
}

void turn_sweeps::remove_head_ani() {
    if (sweep) sweep->remove();
    seats.show_mark("im_curturn", 0);
}

}  // namespace lumora::ddz
