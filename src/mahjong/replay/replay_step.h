// One entry of a mahjong recording, read and checked against the recorded room before anything is drawn from
// it.
#pragma once

#include "mahjong/model/results.h"

namespace lumora::mahjong {

namespace record_operatortype {
enum : int {
    fapai = 0,  // deal
    mopai = 1,  // draw
    chupai = 2,
    chi = 3,
    peng = 4,
    gang = 5,
    hu = 6,
    mopaitip = 7,   // what a draw offers
    chupaitip = 8,  // and a discard
    guo = 9,
    lack = 10,
    auto_on = 12,
    cancel_auto = 13,
    buy_horse = 14,
    round_report = 20,
};
}

struct replay_prompt {
    int seat = -1;
    op_tips offered;
};

struct replay_step {
    int act = record_operatortype::fapai;
    int actor = -1;     // a seat; none for an operation that only ends the prompts
    int provider = -1;  // the seat whose discard was taken
    bool names_provider = false;
    int card = no_tile;  // stands apart from the actor's hand
    int discard = no_tile;
    std::optional<int> remainCardsNum;
    std::vector<seat_tiles> seats;  // all of them as the step leaves them, a drawn tile in the hand; or none
    std::vector<replay_prompt> prompts;
    std::optional<round_record> report;

    seat_tiles shown_tiles(int seat) const;  // the actor's drawn tile apart from his hand
};

// Throws `unreadable`, also for a step by somebody who has no seat in the stored room.
replay_step read_replay_step(const nlohmann::json& entry);

// An offer, a pass or a win tells of no tiles. This is the step that has laid them as they are at that entry
// of the recording, with what is left in the wall then; one without seats means the opening table. Entries
// count from 1, the room.
replay_step recorded_table(int entry);

}  // namespace lumora::mahjong
