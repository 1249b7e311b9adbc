// The pictures of tiles. Each seat sees hand, discards and melds from its own side, so there are twelve
// kinds; each kind is a strip of 35 equal cells, the back first, in the skin and face design that the player
// chose.
#pragma once

#include "engine/drawing/geometry.h"

namespace lumora::mahjong {

// A hand's kind is the draw position of its seat; that of its discards is 4 more, of its melds 8.
enum class mj_type_id {
    HandCard = 1,
    RHandCard,
    THandCard,
    LHandCard,
    MeOutCard,
    ROutCard,
    TOutCard,
    LOutCard,
    MeOprateCard,
    RightOprateCard,
    UpOprateCard,
    LeftOprateCard,
    EndOutCard,
};

// `is_ming`: open hands lie on the table, and look like the melds of their seat.
enum class ming { live, open };

constexpr mj_type_id viewid_to_handcard_id(int position) { return mj_type_id(position); }
constexpr mj_type_id viewid_to_outcard_id(int position) { return mj_type_id(position + 4); }
constexpr mj_type_id viewid_to_opcard_id(int position) { return mj_type_id(position + 8); }

std::string get_cur_mj_res_by_ming(ming is_ming, mj_type_id kind);
extent get_cur_mj_size_by_ming(ming is_ming, mj_type_id kind);
inline extent get_mj_size_by_id(mj_type_id kind) { return get_cur_mj_size_by_ming(ming::live, kind); }

// Whether the cells have faces at all: the standing tiles of the other seats are seen from behind.
bool shows_faces(ming is_ming, mj_type_id kind);

// Where a mark lies on a tile.
struct mark_place {
    vec2 anchor;
    vec2 at;
    float rotation = 0;
    float scale = 1;
};
std::optional<mark_place> laiziCard_config(mj_type_id kind, ming is_ming);  // melds carry none
mark_place tingCard_config(ming is_ming);  // the arrow of a tile in the own hand

}  // namespace lumora::mahjong
