// A finger across a full hand: it only tints and raises what lies there.
#include "measuring.h"
#include "table/cards/card_selection.h"

namespace lumora {
namespace {

void swipe_over_twenty_cards(benchmark::State& state) {
    bench_scene stage;
    auto& box = stage.scene().add<node>();
    const card_bytes twenty{3, 4, 5, 6, 7, 8, 9, 10, 11, 12, 13, 1, 19, 20, 21, 22, 23, 24, 25, 26};
    const auto laid = lay_out_cards(box, twenty, {.step = 50});
    // Handles to the first twenty cards, taken before any move, so that a card that is later
    // destroyed or moved to another parent no longer counts as kept.
    const std::vector<handle<zp_card>> before(laid.begin(), laid.end());
    card_selection hand(box);

    for (auto _ : state) {
        for (float x = 0; x < 1100; x += 10) hand.move_select_card({x, 100});
        hand.on_select({1100, 100});
        hand.sit_dowmcards();
    }
    // Counted once after all the rounds, so nodes left behind by any of them add up: 20 children
    // of which 20 are kept give 0.
    const auto kept =
        std::ranges::count_if(before, [&](const auto& card) { return card && card->parent() == &box; });
    tell(state, at_most(double(std::ssize(box.children()) - kept), 0, "nodes made in 110 moves"));
}
BENCHMARK(swipe_over_twenty_cards)->Unit(benchmark::kMicrosecond);

}  // namespace
}  // namespace lumora
