// What a player would wait for: for each discard that leaves his hand one tile from a win, the tiles that
// win.
#pragma once

#include "mahjong/model/tile.h"

namespace lumora::mahjong {

struct waiting_tile {
    int key = face_down;  // the tile
    int value = 0;        // how many of it he has not seen
};
using waiting_tiles = std::vector<waiting_tile>;

struct hu_hint {
    int outCanHuCard = face_down;
    waiting_tiles huCardMap;
};
using hu_hints = std::vector<hu_hint>;

const hu_hint* hint_for(const hu_hints& hints, int discard);  // null when it leaves him waiting for nothing
std::int64_t tiles_left(const waiting_tiles& awaited);
bool is_best(const hu_hint& one, const hu_hints& all);  // no other discard leaves more tiles to win on

waiting_tiles api_mahjong_sort_hu_card(waiting_tiles awaited);

// Whether an entry is shown. The two-player games have neither dots nor bamboo.
bool isTingRemove(waiting_tile entry, bool drop_empty, int game_id);

}  // namespace lumora::mahjong
