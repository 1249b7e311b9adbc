// Where the hall takes a player who comes back to it: from a table into the club that he was last in, from a
// replay to the records in which he began it. All who know something of that say it here, and nobody else
// writes `last_agId` and `last_ruleId`.
#pragma once

namespace lumora {

// ---- from a table

void set_last_agId(int agId);  // the club whose table it is; 0: none
void set_last_ruleId(int ruleId);

// ---- which club the lobby of the clubs enters when it is opened

int last_club();               // that of his last table, else the one he looked into last; 0: none
void remember_club(int agId);  // he looks into it; known until another player logs in
void skip_club(int agId);      // it can't be entered; he may not even be a member
void clear_last_club();        // he is in none any more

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
