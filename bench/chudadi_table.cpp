// The Chu Dadi table before the stand-in hall, whose own work runs in this thread and is counted too, unless
// a measurement says otherwise.
#include "chudadi/events.h"
#include "core/events.h"
#include "core/games/catalogue.h"
#include "measuring.h"
#include "stand_in/table/poker_cards.h"
#include "visit/scripted_client.h"

namespace lumora {
namespace {

double used() { return processor_seconds(CLOCK_THREAD_CPUTIME_ID); }

// Four seats have played, and the player, who holds all spades, is to follow.
struct chudadi_round : scripted_client {
    chudadi_round() : scripted_client({.package = LUMORA_PACKAGE}) {
        run("stack 0 34567d\nstack 1 34567c\nstack 2 34567h\nstack 3 3456789s 10JQKA2s\n"
            "table CDD seat 3\nbot all ready\nbot all wait\npress auto_bt_ready\n"
            "bot 0 move 34567d\nbot 1 move 34567c\nbot 2 move 34567h\ncheck\nwait 4");
    }
};

// From the moment at which the answer has stored the room, with no picture of the table loaded yet.
void chudadi_first_frame(benchmark::State& state) {
    for (auto _ : state) {
        scripted_client client({.package = LUMORA_PACKAGE});
        client.run("hall\nwait 1");
        stand_in_room& room = open_room(open_hall(client.who), {.gameId = GAME_IDS::CDD, .bots_come = false});
        send_client_to(open_hall(client.who), room);
        double answered = 0;
        const auto heard =
            events().listen(core_notify_ws_response_pb, [&] { answered = answered ? answered : used(); });
        log_in(client.who);
        client.who.wait_for("auto_bt_ready");
        run_live(0);
        state.SetIterationTime(used() - answered);
    }
    tell(state, "from the server's answer to the drawn table (at most 200 ms)");
}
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
    constexpr int seconds = 5;
    chudadi_round client;
    for (auto _ : state) {
        run_live(0.1);
        const auto before = the_screen().drawn().frames_drawn;
        run_live(seconds);
        tell(state, the_screen().drawn().draw_calls, " draw calls (at most 15), ",
             double(the_screen().drawn().frames_drawn - before) / seconds, " pictures a second");
    }
}
BENCHMARK(chudadi_waiting_for_a_play)->Iterations(1)->Unit(benchmark::kMillisecond);

}  // namespace
}  // namespace lumora
