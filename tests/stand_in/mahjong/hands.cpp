/*
 * Measures how far a mahjong hand is from a win. A tile is one int, suit in the high four bits and
 * rank in the low four, so 0x15 is 5p and 0x37 is 7z. distance() tallies the hand by suit and
 * rank, finds the fewest tiles that would complete it, and takes off the ghosts, since each fills
 * one gap. wins() and waits() build on that number, while the free functions list, name and edit
 * tiles in the same coding.
 */
#include "stand_in/mahjong/hands.h"

#include "core/games/catalogue.h"

namespace lumora::mahjong_rules {

namespace {

constexpr int characters = 0, honours = 3;
constexpr int first_wind = 0x31, last_wind = 0x34, last_dragon = 0x37;
constexpr std::string_view suit_letters = "mpsz";
constexpr int hopeless = 99;

// Plain arrays: bots ask this some thousand times a round.
struct tally {
    int of[4][12] = {};  // by suit and rank, with room for a run that looks past the nine
    int ghosts = 0;
};

tally count(const judge& rules, const tiles& hand) {
    tally all;
    for (int tile : hand) ++(rules.is_ghost(tile) ? all.ghosts : all.of[tile >> 4][tile & 0xF]);
    return all;
}

// The fewest tiles to add so that a suit falls into sets, and one pair if asked for. Its lowest tile is
// always bound first.
int lacking(int* ranks, int rank, bool has_runs, bool with_pair) {
    while (rank <= 9 && ranks[rank] == 0) ++rank;
    // An empty suit is finished, but a pair still owed costs two new tiles.
    if (rank > 9) return with_pair ? 2 : 0;
    int best = hopeless;
    const auto bind = [&](int same, int next, int after_next, int size) {
        // The gap in one group: 1m and 2m bound as a run of three give 3 - 1 - 1 = 1 tile to add.
        // A group that alone costs as much as the best split so far is not followed up.
        const int added = size - same - next - after_next;
        if (added >= best || ranks[rank] < same || ranks[rank + 1] < next || ranks[rank + 2] < after_next)
            return;
        ranks[rank] -= same, ranks[rank + 1] -= next, ranks[rank + 2] -= after_next;
        const int all = added + lacking(ranks, rank, has_runs, with_pair && size == 3);
        if (all < best) best = all;
        // The counts are put back because the next bind() tries another split of the same suit.
        ranks[rank] += same, ranks[rank + 1] += next, ranks[rank + 2] += after_next;
    };
    bind(3, 0, 0, 3);
    if (with_pair) bind(2, 0, 0, 2);
    if (has_runs) bind(1, 1, 1, 3), bind(1, 1, 0, 3), bind(1, 0, 1, 3);
    bind(2, 0, 0, 3);
    if (with_pair) bind(1, 0, 0, 2);
    bind(1, 0, 0, 3);
    return best;
}

int lacking_for_sets(tally all) {
    int sum = 0, for_pair = hopeless;
    for (int suit = characters; suit <= honours; ++suit) {
        const int sets = lacking(all.of[suit], 1, suit != honours, false);
        sum += sets;
        // The extra cost of taking the pair from this suit, which may be negative: 1m 1m lacks 1
        // as a set and 0 as a pair, so the sum 1 falls by 1 to 0.
        for_pair = std::min(for_pair, lacking(all.of[suit], 1, suit != honours, true) - sets);
    }
    return sum + for_pair;
}

int lacking_for_pairs(const tally& all) {
    int odd = 0;
    for (const auto& suit : all.of)
        for (int same : suit) odd += same % 2;
    return odd;
}

}  // namespace

tiles faces_of(int game_id, bool no_winds) {
    tiles faces;
    for (int tile = 1; tile <= last_dragon; ++tile) {
        const int suit = tile >> 4, rank = tile & 0xF;
        if (rank < 1 || rank > 9) continue;
        if (no_winds && tile >= first_wind && tile <= last_wind) continue;
        if (game_id == GAME_IDS::TDH100MJ && suit == characters) continue;
        if (gt::isP2MJ(game_id) && suit != characters && suit != honours) continue;
        faces.push_back(tile);
    }
    return faces;
}

tiles tiles_named(std::string_view word) {
    tiles named;
    std::size_t suited = 0;
    for (char letter : word) {
        if (letter >= '1' && letter <= '9') {
            named.push_back(letter - '0');
            continue;
        }
        const std::size_t suit = suit_letters.find(letter);
        if (suit == suit_letters.npos) return {};
        // A letter gives its suit to the digits still waiting for one: in "12m3p" the m takes 1
        // and 2, the p only the 3. Digits left without a letter, or an 8z, make the whole word
        // void.
        for (; suited < named.size(); ++suited)
            if ((named[suited] += int(suit) << 4) > last_dragon) return {};
    }
    return suited == named.size() ? named : tiles();
}

std::string name_of(const tiles& list) {
    std::string text;
    for (int tile : list) {
        if (!text.empty()) text += ' ';
        text += tile > 0 ? std::to_string(tile & 0xF) + suit_letters.at(tile >> 4) : "?";
    }
    return text;
}

tiles without(tiles list, int tile, int times) {
    for (; times > 0; --times)
        if (const auto found = std::ranges::find(list, tile); found != list.end()) list.erase(found);
    return list;
}

tiles with(tiles list, int tile) {
    list.push_back(tile);
    return list;
}

int judge::tile_after(int tile) const {
    const auto is_of_suit = [tile](int face) { return face >> 4 == tile >> 4; };
    const auto next = std::ranges::upper_bound(faces, tile);
    // Past the last face of a suit it starts at the first, so 9m leads to 1m and 7z to 1z, or to
    // 5z without winds. The tile's suit must be in the game.
    return next != faces.end() && is_of_suit(*next) ? *next : *std::ranges::find_if(faces, is_of_suit);
}

// The size test lets a distance below zero count: at 3n + 2 tiles the spare ghosts come in threes
// and form sets of their own.
bool judge::wins(const tiles& hand) const { return hand.size() % 3 == 2 && distance(hand) <= 0; }

bool judge::is_seven_pairs(const tiles& hand) const {
    const tally all = count(*this, hand);
    return seven_pairs && hand.size() == 14 && lacking_for_pairs(all) <= all.ghosts;
}

tiles judge::waits(const tiles& hand) const {
    tiles winning;
    // One tile lowers the distance by one at most, so a hand further off need not try the faces.
    if (distance(hand) <= 1)
        std::ranges::copy_if(faces, std::back_inserter(winning),
                             [&](int tile) { return wins(with(hand, tile)); });
    return winning;
}

int judge::distance(const tiles& hand) const {
    const tally all = count(*this, hand);
    const int for_pairs = seven_pairs && hand.size() >= 13 ? lacking_for_pairs(all) : hopeless;
    return std::min(lacking_for_sets(all), for_pairs) - all.ghosts;
}

}  // namespace lumora::mahjong_rules
