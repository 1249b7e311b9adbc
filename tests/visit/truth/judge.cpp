/*
 * Finds the truth function of each open view by its name in a table and compares its result with
 * the view through differs. The first mismatch ends the search, and a view that is not in the
 * table is passed over. check_hall repeats this until nothing differs.
 */
#include "visit/truth/judge.h"

#include "engine/screen.h"
#include "visit/steps.h"
#include "visit/truth/screens.h"

namespace lumora {

namespace {

struct judged_screen {
    std::string_view name;
    screen_truth (*truth)(stand_in_hall& hall, const node& screen);
};

constexpr judged_screen judged_screens[] = {
    {"hall_view", truth_of_lobby},
    {"hall_coins_view", truth_of_coin_hall},
    {"club_view", truth_of_club},
    {"club_player_view", truth_of_members},
    {"club_table_info_view", truth_of_table},
    {"club_record", truth_of_records},
    {"mall_view", truth_of_shop},
    {"mail_view", truth_of_mail},
};

}  // namespace

std::string hall_differs(const node& scene, stand_in_hall& hall) {
    for (const node* open : shown_views(scene))
        for (const auto& [name, truth] : judged_screens)
            if (open->name() == name)
                if (const std::string told = differs(*open, truth(hall, *open)); !told.empty()) return told;
    return "";
}

void check_hall(visitor& who) {
    // Scene and hall are fetched anew for each try.
    who.wait_while([&] { return hall_differs(*the_screen().scene(), open_hall(who)); });
}

}  // namespace lumora
