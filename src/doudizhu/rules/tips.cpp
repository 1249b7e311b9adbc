#include "doudizhu/rules/tips.h"

namespace lumora {

namespace {

// Every so many neighbours of the list, put together.
std::vector<card_bytes> neighbours(const std::vector<card_bytes>& groups, std::size_t count) {
    std::vector<card_bytes> found;
    for (std::size_t first = 0; first + count <= groups.size(); ++first) {
        card_bytes& together = found.emplace_back();
        for (std::size_t at = first; at < first + count; ++at)
            together.insert(together.end(), groups[at].begin(), groups[at].end());
    }
    return found;
}

class tips_search {
public:
    tips_search(const card_bytes& hand, const card_bytes& played, int wild_card, int substitutes)
        : sorted(api_sort_handcard(hand)),
          held(api_analyse_card_data(sorted)),
          out(rank_play(played, wild_card)),
          wild_card(wild_card),
          substitutes(substitutes) {}

    std::vector<card_bytes> all_tips() {
        same_type();
        for (const card_bytes& four : held.fours) offer(four);
        if (has_rocket()) offer({big_joker, small_joker});
        return std::move(tips);
    }

private:
    void same_type();
    void singles();
    void pairs();
    void straights();
    void pair_runs();
    void triples(int carried);
    void fours(int carried);

    void carry(const card_bytes& main, int places, std::size_t size);
    std::vector<card_bytes> wings(const card_bytes& main, std::size_t size, bool every_card) const;
    void offer(const card_bytes& play);

    bool wild(const card_bytes& group) const { return is_wild(group.front(), wild_card); }
    bool has_rocket() const {
        return sorted.size() > 1 && sorted[0] == big_joker && sorted[1] == small_joker;
    }

    const card_bytes sorted;
    const card_groups held;
    const ranked_play out;
    const int wild_card, substitutes;
    std::vector<card_bytes> tips;
};

void tips_search::same_type() {
    using enum card_type;
    switch (out.type) {
        case CT_SINGLE: return singles();
        case CT_DOUBLE: return pairs();
        case CT_SINGLE_LINE: return straights();
        case CT_DOUBLE_LINE: return pair_runs();
        case CT_THREE:
        case CT_THREE_LINE: return triples(0);
        case CT_THREE_LINE_TAKE_ONE: return triples(1);
        case CT_THREE_LINE_TAKE_TWO: return triples(2);
        case CT_FOUR_LINE_TAKE_ONE: return fours(1);
        case CT_FOUR_LINE_TAKE_TWO: return fours(2);
        default: return;  // bombs are offered against everything
    }
}

// A four stays together: it is a bomb. The rocket is torn last.
void tips_search::singles() {
    for (const auto* groups : {&held.singles, &held.pairs, &held.triples})
        for (const card_bytes& group : *groups)
            if (!wild(group) && !(has_rocket() && is_joker(group.front()))) offer({group.front()});
    if (has_rocket())
        for (const int joker : {small_joker, big_joker}) offer({joker});
}

void tips_search::pairs() {
    for (const card_bytes& pair : held.pairs)
        if (!wild(pair)) offer(pair);
    for (const card_bytes& triple : held.triples) offer({triple[0], triple[1]});
}

// Offered once for each card that it can begin with.
void tips_search::straights() {
    for (auto start = sorted.rbegin(); start != sorted.rend(); ++start) {
        card_bytes run{*start};
        for (auto next = start; next != sorted.rend() && std::ssize(run) < out.cards; ++next) {
            const int step = GetLogicValue(*next) - GetLogicValue(run.back());
            if (step > 1) break;
            if (step == 1) run.push_back(*next);
        }
        if (std::ssize(run) == out.cards) offer(run);
    }
}

void tips_search::pair_runs() {
    std::vector<card_bytes> pairs = held.pairs;
    for (const card_bytes& triple : held.triples) pairs.push_back({triple[1], triple[2]});
    std::ranges::sort(pairs, {}, [](const card_bytes& pair) { return GetLogicValue(pair.front()); });
    for (const card_bytes& run : neighbours(pairs, out.cards / 2)) offer(run);
}

// Triples and planes, with so many cards carried for each triple. A substitute may complete a pair that is
// carried, but alone it is no card to carry. Wild cards only lead a plane that has wings.
void tips_search::triples(int carried) {
    const auto in_triples = [&](int sum, const card_bytes& triple) {
        return sum + api_get_use_laizi_count(triple);
    };
    if (carried < 2 &&
        std::accumulate(held.triples.begin(), held.triples.end(), 0, in_triples) != substitutes)
        return;

    const int length = out.cards / (3 + carried);
    for (const card_bytes& main : neighbours(held.triples, length)) {
        if (wild(main) && (length == 1 || carried == 0)) continue;
        const ranked_play bare = rank_play(main, wild_card);
        const bool in_a_row = bare.type == card_type::CT_THREE || bare.type == card_type::CT_THREE_LINE;
        if (!in_a_row || bare.value <= out.value) continue;
        if (carried)
            carry(main, length, carried);
        else
            offer(main);
    }
}

void tips_search::fours(int carried) {
    for (const card_bytes& four : held.fours) carry(four, 2, carried);
}

// All places but the last keep their first wing, the last one goes through the others. Where several are
// carried, the first that misses the asked substitutes ends it, which keeps the list short.
void tips_search::carry(const card_bytes& main, int places, std::size_t size) {
    const std::size_t full = main.size() + places * size;
    card_bytes play = main;
    for (const card_bytes& wing : wings(main, size, places > 1)) {
        play.insert(play.end(), wing.begin(), wing.end());
        if (play.size() < full) continue;
        if (places > 1 && api_get_use_laizi_count(play) != substitutes) return;
        offer(play);
        play.resize(full - size);
    }
}

// What can be carried: real singles or pairs before others are torn for it.
std::vector<card_bytes> tips_search::wings(const card_bytes& main, std::size_t size, bool every_card) const {
    std::vector<card_bytes> found;
    for (const auto* groups : {&held.singles, &held.pairs, &held.triples})
        for (const card_bytes& group : *groups) {
            if (wild(group) || std::ranges::count(main, group.front())) continue;
            const std::size_t last = every_card ? group.size() : size;
            for (std::size_t end = size; end <= last && end <= group.size(); end += size)
                found.emplace_back(group.begin() + end - size, group.begin() + end);
        }
    return found;
}

// Judged as a whole: wings can turn a plane into another play. Wild cards alone are themselves, but two of
// them are any pair.
void tips_search::offer(const card_bytes& play) {
    const int used = api_get_use_laizi_count(play);
    const bool all_wild = api_get_laizi_count(play, wild_card) == std::ssize(play);
    if (used != substitutes || (used > 0 && all_wild && play.size() != 2)) return;
    if (refuse_play(out, rank_play(play, wild_card)) == play_refusal::none) tips.push_back(play);
}

}  // namespace

std::vector<card_bytes> api_get_tips_cards(const card_bytes& hand, const card_bytes& played, int wild_card,
                                           int useLaiZiCount) {
    if (played.empty()) return {};
    return tips_search(hand, played, wild_card, useLaiZiCount).all_tips();
}

}  // namespace lumora
