#include "visit/table/way_on.h"

#include "engine/screen.h"

namespace lumora {

std::string lacking_way_on(const visitor& who, const stand_in_table& table) {
    const int me = table.viewer();
    if (me < 0 || table.in_round() || table.votes() || table.seat(me).ready) return "";
    node& scene = *the_screen().scene();
    if (const node* front = front_dialog(scene))  // a result or a box leads on by its own buttons
        return within_reach(scene).empty() ? path_of(*front) + " has no button" : "";
    if (!who.shown("loading_match").empty())  // a search lasts until it ends in a table
        return first_reached(who, {"auto_bt_quit", "auto_bt_quit_1"}) ? "" : "no way out of the search";
    if (!first_reached(who, {"auto_bt_ready", "auto_bt_start"}))
        return "no round runs, he is not ready, and no button leads on";
    if (table.is_coin_match() && !first_reached(who, {"auto_bt_change", "auto_bt_quit", "auto_bt_quit_1"}))
        return "only another fee leads on from this coin table";
    return "";
}

}  // namespace lumora
