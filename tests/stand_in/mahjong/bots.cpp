// How a bot plays: it takes every win and kong, claims what brings it nearer to a win, and throws what it can
// best spare.
#include "stand_in/mahjong/mahjong_dealer.h"

namespace lumora::mahjong_rules {

namespace {

// How much company a tile has in the hand.
int worth(int tile, const tiles& held) {
    const bool is_honour = tile > 0x30;
    int sum = is_honour ? 0 : 1;
    for (int other : held)
        if (const int apart = std::abs(other - tile); apart == 0 || (apart <= 2 && !is_honour))
            sum += 3 - apart;
    return sum;
}

int spare_tile(const judge& rules, const tiles& held) {
    std::tuple<bool, int, int, int> best{true, 99, 0, 0};
    for (int tile : std::set(held.begin(), held.end()))
        best = std::min(best,
                        {rules.is_ghost(tile), rules.distance(without(held, tile)), worth(tile, held), tile});
    return std::get<3>(best);
}

bool helps(const judge& rules, const tiles& hand, const tiles& meld, int card) {
    tiles rest = with(hand, card);
    for (int tile : meld) rest = without(rest, tile);
    return rules.distance(without(rest, spare_tile(rules, rest))) < rules.distance(hand);
}

}  // namespace

table_message mahjong_dealer::choose(int seat) const {
    const player_tiles& player = players[seat];
    const offer& offered = player.offered;
    const int card = offered.card;
    if (offered.win) return {"USER_HUCARD"};
    if (!offered.kongs.empty()) return {"USER_GANGCARD", {{"card", offered.kongs.back()}}};
    if (offered.pung && helps(rules, player.hand, tiles(3, card), card))
        return {"USER_PENGCARD", {{"card", card}}};
    for (const tiles& run : offered.chows)
        if (helps(rules, player.hand, run, card)) return {"USER_CHICARD", {{"card", card}, {"cards", run}}};
    if (offered.is_open()) return {"USER_PASSCARD"};
    return {"USER_DISCARD", {{"card", player.declared ? player.drawn : spare_tile(rules, player.held())}}};
}

}  // namespace lumora::mahjong_rules
