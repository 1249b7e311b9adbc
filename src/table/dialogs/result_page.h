// What the results of a round share in every game. Their layouts use `round_band` and `round_foot`, and keep
// the players in a node `panel_rows`.
#pragma once

#include "core/views/view.h"

namespace lumora {

class result_page : public view {
public:
    result_page();

    // It opens some seconds after the result has come: late, too, but never over the room's final result.
    static bool may_open();

protected:
    // 继续 asks for it: not of a room that has ended meanwhile, nor once that round runs, nor in a replay.
    static bool next_round_is_open();

    // For opened(): names the room in the band, makes rows and foot smaller where the screen is narrow, and
    // takes no press that was meant for the table. `rounds` are those of a room, such as "3/8"; without them
    // the game's name stands there.
    void fit_page(const std::string& rounds = "");

    // Of a coin match, unless he holds too few coins: then it is said, and the way back to the lobby takes
    // the place of the way on until he has bought some.
    void offer_next_table(node& way_on, node& way_back);

    // Where the rules have the server get everybody ready. It only informs: the deal closes the page.
    void count_down_to_ready();
};

// White, with a gold edge for one who has gained.
const char* result_row_picture(bool gained);

}  // namespace lumora
