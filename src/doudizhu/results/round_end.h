// From a round's last card to its result: the spring, then scores and open hands, then the panel. It outlasts
// a re-entry and the next deal, so that nobody misses a result that has come. Owned by the table's view.
#pragma once

#include "doudizhu/results/game_end.h"
#include "doudizhu/table/course.h"

namespace lumora::ddz {

class round_end {
public:
    round_end(table_screen& table, const ddz_config& config, course& play);

    void start(const round_outcome& result);

    // Where a dissolution ends a round early, whatever still runs gives way to the panel.
    void hear_dissolution();

    void cancel() { steps.stop_actions(); }

private:
    bool ends_early() const;
    void showDelayRound(const round_outcome& result);
    void play_game_end_ani(const round_outcome& result);
    void updateUsersScore(const round_outcome& result);
    void open_panel(const round_outcome& result);

    table_screen& table;
    const ddz_config& config;
    course& play;
    node& steps;  // runs what is still to come
    handle<game_end> panel;
};

}  // namespace lumora::ddz
