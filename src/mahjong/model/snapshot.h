// All tiles of a table at one moment. A deal, the answer to an entry or re-entry in either carrier, and the
// opening of a replay all become one of these, and a table is drawn from nothing else.
#pragma once

#include "mahjong/model/hints.h"
#include "mahjong/model/operations.h"

namespace lumora {
struct room_info;
}

namespace lumora::mahjong {

// What lies at one seat.
struct seat_tiles {
    melds down = {};
    tiles hand = {};      // without the drawn tile
    int drawn = no_tile;  // stands apart from the hand
    tiles discards = {};  // the oldest first

    bool has_one_too_many() const { return hand.size() % 3 == 2; }
    bool has_one_to_discard() const { return drawn != no_tile || has_one_too_many(); }
    void set_apart(int code);  // drawn, or won on; it may have been counted into the hand as well
    void set_last_apart();     // the hand's last tile takes the drawn one's place
    seat_tiles sorted(const wild_tiles& wild) const;
    seat_tiles hidden() const;  // as the others see it
};

struct seat_snapshot {
    int userId = 0;
    int position = -1;
    seat_tiles cards;
    bool isPeng = false;  // has just claimed a tile, and so has drawn none
    op_tips drawAct;      // offered on his own draw
    op_tips act;          // on a discard
    hu_hints huhintList;
    bool hasBaoTing = false;  // has declared ready, and may discard only the first of these:
    tiles canUserCards;
};

struct snapshot {
    int state = 0;
    int currentRound = 0;
    std::optional<int> remainCardsNum;
    int zhuangPos = -1;
    int nextDiscardPos = -1;  // -1 while a discard may still be claimed
    int discardPos = -1;      // who made the last discard
    int discard = no_tile;
    wild_tiles wild;
    std::vector<seat_snapshot> users;

    const seat_snapshot* seat_of(int userId) const;
    op_tips offer_to(const seat_snapshot& seat) const;  // what he has still to answer

    // Between his turns: what he has left himself waiting for, by his last discard. Null for nothing.
    const hu_hint* hint_of(const seat_snapshot& seat) const;
};

// Each throws `unreadable`. JSON is an answer of the game server, or the room record of a replay.
snapshot snapshot_from_json(const nlohmann::json& table);
seat_tiles seat_tiles_from_json(const nlohmann::json& user);  // none stands apart

// Of the stored room, whichever way it came.
snapshot snapshot_of(const room_info& room);

}  // namespace lumora::mahjong
