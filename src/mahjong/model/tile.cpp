/*
 * Cleans, searches and orders plain lists of tile codes. The sorts get their list by value and
 * return it ordered, so the caller's own list stays as it was, while take_one changes the list it
 * is given. Both sorts shift the key of a whole group and leave the codes themselves alone.
 */
#include "mahjong/model/tile.h"

namespace lumora::mahjong {

namespace {

constexpr int largest_code = 0xFF;
// Larger than any code up to 255, so a shifted group cannot mix with the rest: with lacking suit
// 1, 0x11 sorts as 1017, behind 0x37, which is 55.
constexpr int beyond_all_codes = 1000;

}  // namespace

tiles as_tiles(std::vector<int> told) {
    std::ranges::replace_if(
        told, [](int code) { return code < 0 || code > largest_code; }, face_down);
    return told;
}

std::string mahjong_data_to_string(int code) {
    if (code < 0) return "空牌";
    return "color:" + std::to_string(mahjong_data_to_color(code)) +
           "value:" + std::to_string(mahjong_data_to_value(code));
}

bool holds(const tiles& list, int code) { return std::ranges::find(list, code) != list.end(); }

bool take_one(tiles& list, int code) {
    const auto found = std::ranges::find(list, code);
    if (found == list.end()) return false;
    list.erase(found);
    return true;
}

tiles wild_tiles::ghosts() const {
    tiles real = piCard;
    std::erase_if(real, [](int code) { return code <= 0; });
    return real;
}

int wild_tiles::weight(int code) const {
    // Tested first, so a ghost that is also laiCard counts as a ghost: 0x11 gives 17 - 2000 =
    // -1983, not -983.
    if (is_ghost(code)) return code - 2 * beyond_all_codes;
    return code == laiCard ? code - beyond_all_codes : code;
}

tiles mahjong_sort_card(tiles hand, int lacking_suit) {
    std::ranges::sort(hand, {}, [&](int code) {
        return mahjong_data_to_color(code) == lacking_suit ? code + beyond_all_codes : code;
    });
    return hand;
}

tiles mahjong_sort_laizi_card(tiles hand, const wild_tiles& wild) {
    std::ranges::sort(hand, {}, [&](int code) { return wild.weight(code); });
    return hand;
}

}  // namespace lumora::mahjong
