// Where the games' replays differ. A game hands one of these to the frame and the stepper, which are the same
// for all. Entries of a recording count from 1, the room as it was dealt.
#pragma once

namespace lumora {

namespace game_record_state {
enum : int { ready = 1, play, pause, froward, rewind, jump, stop, exit };
}

enum class step_back {
    shows_last_again,   // the step that stands once more, and the one before it only at the next press
    stops_at_opening,   // the step before; from the first one back to the opening table
    runs_past_opening,  // the entry before, also those that only lead up to the first step
};

struct replay_rules {
    int first_step = 2;
    step_back back = step_back::stops_at_opening;
    bool play_starts_over = false;      // at the end; else it only tells of the end again
    bool stops_with_last_step = false;  // the end is told just before it, not a second later
    bool end_releases_play = true;      // else the button stays lit, and its next press pauses

    double starts_after = 0;                                 // seconds from the opening
    int seats = 0;                                           // 0: by the room's rules
    std::function<int(int view_id)> GetRotationViewId = {};  // its seat panel; empty: that of its own number

    float name_font = 20, name_width = 100;
    bool scores_by_match = false;  // league coins at league tables, and large totals of rooms in 万
};

}  // namespace lumora
