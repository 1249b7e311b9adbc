// How long a player's hints take when his turn comes: under a millisecond for the slowest hand, so that no
// frame waits for them.
#include <random>

#include "doudizhu/rules/hand.h"
#include "doudizhu/rules/turn.h"
#include "measuring.h"

namespace lumora {
namespace {

constexpr int wild_card = 7;

// Twenty cards, with as many of the four wild ones as asked for.
card_bytes deal(int wild_cards, std::mt19937& random) {
    card_bytes others{small_joker, big_joker}, dealt;
    for (int face = 1; face <= 13; ++face)
        for (int suit = 0; suit < 4; ++suit)
            if (face != wild_card) others.push_back(suit * 16 + face);
    std::ranges::shuffle(others, random);
    for (int suit = 0; suit < wild_cards; ++suit) dealt.push_back(suit * 16 + wild_card);
    dealt.insert(dealt.end(), others.begin(), others.begin() + 20 - wild_cards);
    return dealt;
}

const std::vector<card_bytes>& plays() {
    static const std::vector<card_bytes> all = [] {
        std::vector<card_bytes> each;
        for (const char* play :
             {"3", "A", "3 3", "2 2", "3 3 3", "A A A 4", "3 3 3 4 4", "3 4 5 6 8 7", "10 J Q K A",
              "3 3 4 4 5 5", "3 3 3 4 4 4", "3 3 3 4 4 4 5 6", "3 3 3 4 4 4 5 5 6 6",
              "3 3 3 4 4 4 5 5 5 6 8 9", "3 3 3 3 4 5", "3 3 3 3 4 4 5 5", "3 3 3 3*", "3 3 3 3", "3 4"})
            each.push_back(hand(play));
        return each;
    }();
    return all;
}

double milliseconds(const card_bytes& hand, const card_bytes& play) {
    const auto start = std::chrono::steady_clock::now();
    benchmark::DoNotOptimize(getTipsCard(hand, play, wild_card));
    return std::chrono::duration<double, std::milli>(std::chrono::steady_clock::now() - start).count();
}

// The average over deals and plays; beside it the slowest of them, each at its best of three.
void hints_for_twenty_cards(benchmark::State& state) {
    std::mt19937 random;
    std::vector<card_bytes> hands(200);
    for (card_bytes& each : hands) each = deal(state.range(0), random);

    std::size_t turn = 0;
    for (auto _ : state) {
        benchmark::DoNotOptimize(
            getTipsCard(hands[turn % hands.size()], plays()[turn % plays().size()], wild_card));
        ++turn;
    }

    double slowest = 0;
    for (const card_bytes& each : hands)
        for (const card_bytes& play : plays())
            slowest = std::max(slowest, std::min({milliseconds(each, play), milliseconds(each, play),
                                                  milliseconds(each, play)}));
    tell(state, at_most(slowest, 1, "ms for the slowest"));
}
BENCHMARK(hints_for_twenty_cards)->ArgName("wild")->DenseRange(0, 4);

// Two wild cards and nothing that wins: every pair of ranks is tried for them.
void hints_without_an_answer(benchmark::State& state) {
    const card_bytes held = hand("7 7 3 4 5 6 8 9 10 J Q K A 2 joker"), play = hand("4 5 6 7 8 9 10 J Q K A");
    for (auto _ : state) benchmark::DoNotOptimize(getTipsCard(held, play, wild_card));
}
BENCHMARK(hints_without_an_answer);

}  // namespace
}  // namespace lumora
