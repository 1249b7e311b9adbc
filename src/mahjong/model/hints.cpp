/*
 * Searches the hint lists for what a discard leaves a player waiting for, and weighs, sorts and
 * filters those waits.
 */
#include "mahjong/model/hints.h"

#include "core/games/catalogue.h"

namespace lumora::mahjong {

// The pointer goes into the caller's list and lasts only while that list is unchanged.
const hu_hint* hint_for(const hu_hints& hints, int discard) {
    const auto found = std::ranges::find(hints, discard, &hu_hint::outCanHuCard);
    return found != hints.end() ? &*found : nullptr;
}

std::int64_t tiles_left(const waiting_tiles& awaited) {
    std::int64_t sum = 0;
    for (const waiting_tile& entry : awaited) sum += entry.value;
    return sum;
}

bool is_best(const hu_hint& one, const hu_hints& all) {
    const auto own = tiles_left(one.huCardMap);
    // Only strictly more beats it, so ties are all best: of 5, 5 and 3 tiles left, both fives are.
    return std::ranges::none_of(all, [&](const hu_hint& other) { return tiles_left(other.huCardMap) > own; });
}

waiting_tiles api_mahjong_sort_hu_card(waiting_tiles awaited) {
    std::ranges::sort(awaited, {}, &waiting_tile::key);
    return awaited;
}

bool isTingRemove(waiting_tile entry, bool drop_empty, int game_id) {
    // In the two-player games the suit alone decides, and drop_empty is not looked at.
    if (!gt::isP2MJ(game_id)) return !drop_empty || entry.value != 0;
    const int its_suit = mahjong_data_to_color(entry.key);
    return its_suit != suit::dots && its_suit != suit::bamboo;
}

}  // namespace lumora::mahjong
