// The Chu Dadi table before the stand-in hall.
#include "chudadi/events.h"
#include "stand_in/table/poker_cards.h"
#include "with_hall.h"

namespace lumora {
namespace {

// Four seats have played, and the player, who holds all spades, is to follow.
struct chudadi_round : measured_client {
    chudadi_round() : measured_client("hall") {
        run("stack 0 34567d\nstack 1 34567c\nstack 2 34567h\nstack 3 3456789s 10JQKA2s\n"
            "table CDD seat 3\nbot all ready\nbot all wait\npress auto_bt_ready\n"
            "bot 0 move 34567d\nbot 1 move 34567c\nbot 2 move 34567h\ncheck\nwait 4");
    }
};

void chudadi_first_frame(benchmark::State& state) {
    measure_first_frame(state, "table CDD alone\nsee auto_bt_invite", 200);
}
MEASURED(chudadi_first_frame, 3);

// The own play, which lays out and searches the whole hand, then the one that he must follow; no drawing.
void chudadi_play_pushes(benchmark::State& state) {
    chudadi_round client;
    const int me = client.table().user_at(3), before = client.table().user_at(2);
    const cdd::turn_taken own{me, 0, me, cards_named("3d"), cards_named("3456789JQKA210s")};
    const cdd::turn_taken to_follow{before, 3, before, cards_named("34568h"), card_bytes(8, 0)};
    measure(state, "two pushes together, with 13 cards of one suit", 2, [&] {
        client.who.pass(0.05);
        return cost_of([&] {
            events().raise(cdd::ui_notify_scene_user_play_card, cdd::turn_taken(own));
            events().raise(cdd::ui_notify_scene_user_play_card, cdd::turn_taken(to_follow));
        });
    });
}
MEASURED(chudadi_play_pushes, 100);

// Each second the countdown changes its number.
void chudadi_waiting_for_a_play(benchmark::State& state) {
    chudadi_round client;
    client.who.find("label_delay_time")->set_visible(false);  // the link's delay has a second of its own
    const left_alone table(state, 5);
    tell(state, draw_calls(), ", ", table.pace(1));
}
MEASURED(chudadi_waiting_for_a_play, 1);

}  // namespace
}  // namespace lumora
