// Where the hall takes a player who comes back to it: from a table into the club that he was last in, from a
// replay to the records in which he began it. All who know something of that say it here, and nobody else
// writes `last_agId` and `last_ruleId`.
#pragma once

namespace lumora {

// ---- from a table

void set_last_agId(int agId);  // by entering a club, or one of its tables; 0: no club
void set_last_ruleId(int ruleId);

// ---- the last of those clubs, which the clubs' lobby enters whenever it is opened

int last_club();         // 0: none
void skip_last_club();   // it can't be entered; the hall still leads back to the lobby
void clear_last_club();  // he is in no club any more

// ---- from a replay

struct replay_origin {
    int agId = 0;                           // whose records: a club's, or with 0 the lobby's
    std::string user_record_room_idx = {};  // the room whose rounds were open
    bool mine_see_other_record = false;     // it was asked for by its code
    std::any club_record_data = {};         // how the club's dialogs stood
};

void set_replay_origin(replay_origin origin);  // as the replay starts
// Once, for whoever opens those records again. A table on the way takes it too, and opens nothing.
std::optional<replay_origin> take_replay_origin();

// ---- for the hall

bool leads_back_to_club();
void forget_way_back();  // with each start and log-out

}  // namespace lumora
