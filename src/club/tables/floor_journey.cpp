/*
 * Keeps the buttons of one floor deaf while requests that may lead elsewhere are under way, until
 * ends() is called or the last one finishes.
 */
#include "club/tables/floor_journey.h"

#include "core/views/unasked.h"

namespace lumora {

namespace {

constexpr const char* for_one_floor[] = {"bt_quick_join", "table_quick_join", "btn_floor_set",
                                         "btn_floor_del"};

}  // namespace

floor_journey::floor_journey(club_screen& lobby, std::function<void()> in_vain)
    : lobby(lobby), in_vain(std::move(in_vain)) {}

request_ended floor_journey::by_request() {
    ++under_way;
    for (const char* name : for_one_floor) lobby.get(name).set_deaf(true);
    return while_it_lasts(lobby, [this, its = number](bool) {
        // The number is compared first, so a late end from before ends() doesn't lower the count
        // of newer requests.
        if (its != number || --under_way > 0) return;
        ends();
        in_vain();
    });
}

void floor_journey::ends() {
    ++number;
    if (std::exchange(under_way, 0) == 0) return;
    for (const char* name : for_one_floor) {
        lobby.get(name).set_deaf(false);
        let_eyes_follow(lobby.get(name));
    }
}

}  // namespace lumora
