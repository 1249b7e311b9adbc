// A tile is one number: the suit in its high four bits, the rank in its low four. 0 is a tile whose face is
// not known. Nothing in this folder knows a node or a picture.
#pragma once

namespace lumora::mahjong {

using tiles = std::vector<int>;

inline constexpr int face_down = 0;
inline constexpr int no_tile = -1;

namespace suit {
enum : int { none = -1, characters = 0, dots = 1, bamboo = 2, honours = 3 };
}

constexpr int mahjong_data_to_color(int code) { return (code & 0xF0) >> 4; }
constexpr int mahjong_data_to_value(int code) { return code & 0x0F; }

// One of the 34 faces.
constexpr bool is_tile(int code) {
    const int rank = mahjong_data_to_value(code);
    return code > 0 && code <= 0x37 && rank >= 1 && rank <= 9;
}

// 1 to 34: the tile's cell in a strip of pictures, and the number of its spoken name. 0, the back, for a code
// that is no tile.
constexpr int mahjong_data_to_index(int code) {
    return is_tile(code) ? mahjong_data_to_color(code) * 9 + mahjong_data_to_value(code) : 0;
}

// A server's list. What is no code keeps its place, face down.
tiles as_tiles(std::vector<int> told);

std::string mahjong_data_to_string(int code);  // for the log

bool holds(const tiles& list, int code);
bool take_one(tiles& list, int code);  // the first of that code; false when there is none

// What stands for any tile in a round.
struct wild_tiles {
    int fanCard = 0;  // turned up to decide the ghosts; 0: none was
    int laiCard = 0;
    tiles piCard = {};  // the ghosts; entries of 0 mean nothing

    bool is_ghost(int code) const { return code > 0 && holds(piCard, code); }
    tiles ghosts() const;
    int weight(int code) const;  // for sorting: ghosts, then the wild tile, then all others
};

// Ascending, with the tiles of the lacking suit at the end.
tiles mahjong_sort_card(tiles hand, int lacking_suit = suit::none);
tiles mahjong_sort_laizi_card(tiles hand, const wild_tiles& wild);

}  // namespace lumora::mahjong
