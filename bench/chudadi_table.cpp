// The Chu Dadi table before the stand-in hall, whose own work runs in this thread and is counted too, unless
// a measurement says otherwise.
#include "card_table.h"
#include "chudadi/events.h"
#include "core/games/catalogue.h"
#include "stand_in/table/poker_cards.h"

namespace lumora {
namespace {

// Four seats have played, and the player, who holds all spades, is to follow.
struct chudadi_round : scripted_client {
    chudadi_round() : scripted_client({.package = LUMORA_PACKAGE}) {
        run("stack 0 34567d\nstack 1 34567c\nstack 2 34567h\nstack 3 3456789s 10JQKA2s\n"
            "table CDD seat 3\nbot all ready\nbot all wait\npress auto_bt_ready\n"
            "bot 0 move 34567d\nbot 1 move 34567c\nbot 2 move 34567h\ncheck\nwait 4");
    }
};

void chudadi_first_frame(benchmark::State& state) { measure_first_frame(state, GAME_IDS::CDD); }
BENCHMARK(chudadi_first_frame)->UseManualTime()->Iterations(3)->Unit(benchmark::kMillisecond);

// The own play, which lays out and searches the whole hand, then the one that he must follow; no drawing.
void chudadi_play_pushes(benchmark::State& state) {
    chudadi_round client;
    const int me = client.table().user_at(3), before = client.table().user_at(2);
    const cdd::turn_taken own{me, 0, me, cards_named("3d"), cards_named("3456789JQKA210s")};
    const cdd::turn_taken to_follow{before, 3, before, cards_named("34568h"), card_bytes(8, 0)};
    for (auto _ : state) {
        const double start = used();
        events().raise(cdd::ui_notify_scene_user_play_card, cdd::turn_taken(own));
        events().raise(cdd::ui_notify_scene_user_play_card, cdd::turn_taken(to_follow));
        state.SetIterationTime(used() - start);
        client.who.pass(0.05);
    }
    tell(state, "two pushes, with 13 cards of one suit (at most 2 ms each)");
}
BENCHMARK(chudadi_play_pushes)->UseManualTime()->Iterations(100)->Unit(benchmark::kMillisecond);

void chudadi_waiting_for_a_play(benchmark::State& state) {
    chudadi_round client;
    client.who.find("label_delay_time")->set_visible(false);  // the link's delay has a second of its own
    measure_waiting(state);
}
BENCHMARK(chudadi_waiting_for_a_play)->Iterations(1)->Unit(benchmark::kMillisecond);

}  // namespace
}  // namespace lumora
