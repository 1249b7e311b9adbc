// What can be done with tiles: the melds that lie before a seat, and what the server offers a player. Both
// travel as JSON, mostly inside a text.
#pragma once

#include "mahjong/model/tile.h"

namespace lumora::mahjong {

namespace operatortype {
enum : int {
    guo = 1,  // pass
    chi = 2,
    peng = 3,
    gang = 4,
    hu = 5,
    qianggan = 6,
    chupai = 7,  // discard
    autochu = 8,
    ming = 8,  // reveal

    // Kongs by their kind: the `type` that travels is 10 less.
    huigang = 11,   // added to a pung
    minggang = 12,  // exposed
    angang = 13,    // concealed
    pigang = 14,    // a ghost, laid out alone
    laigang = 15,   // a wild tile, laid out alone
};
}

constexpr int kong_kind(int type) { return type >= 1 && type <= 5 ? type + 10 : operatortype::gang; }

struct meld {
    int kind = operatortype::peng;  // chi, peng or a kind of kong; anything else shows as three tiles
    int card = face_down;
    int userId = -1;   // who gave the tile
    tiles cards = {};  // of a chow

    bool has_top_tile() const { return kind >= operatortype::huigang && kind <= operatortype::angang; }
    bool is_flower() const { return kind == operatortype::pigang || kind == operatortype::laigang; }
};
using melds = std::vector<meld>;

// One way to do an operation.
struct option {
    int card = face_down;
    tiles cards = {};  // of a chow

    friend bool operator==(const option&, const option&) = default;
};

struct op_tips {
    std::vector<int> type;  // the operations, each once, in the order of their buttons
    std::map<int, std::vector<option>> data;

    bool is_tips() const { return !type.empty(); }
    bool offers(int operation) const { return data.contains(operation); }
};

// Thrown where a text or list is not what it should be; who reads a push or a step drops it whole. Readers
// fill their records member by member: GCC 12 may free a member twice when a braced initializer throws.
struct unreadable : std::runtime_error {
    using std::runtime_error::runtime_error;
};

// Each from the list, or from its text. Nothing and the empty text are an empty list.
melds read_melds(const nlohmann::json& disAct);
op_tips mahjong_generate_tips(const nlohmann::json& act);

// A replay keeps only the operations' numbers.
op_tips mahjong_generate_record_tips(const std::vector<int>& actArr);

// The list of numbers under that key.
std::vector<int> read_numbers(const nlohmann::json& from, std::string_view key);
tiles read_tiles(const nlohmann::json& from, std::string_view key);  // the same, as_tiles

}  // namespace lumora::mahjong
