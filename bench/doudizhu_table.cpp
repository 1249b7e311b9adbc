// The Dou Dizhu table before the stand-in hall.
#include "doudizhu/events.h"
#include "stand_in/table/poker_cards.h"
#include "table/cards/card_rows.h"
#include "with_hall.h"

namespace lumora {
namespace {

// The player is the landlord, with twenty cards of which two are wild.
struct doudizhu_round : measured_client {
    doudizhu_round() : measured_client("hall") {
        run("stack 0 33 44 55 6 77 8 9 10 JJ QQ K\nstack bottom A 22\n"
            "table DDZ hasLaizi=1 with first=0 with wild=7\nwait 2\nbot all wait\npress auto_bt_start\n"
            "move call 3\ncheck\nwait 2");
    }

    // As if that seat had played, and held so many cards after it.
    void push(int seat, const char* play, card_bytes left, int next) {
        const int user = table().user_at(seat);
        events().raise(ddz::ui_notify_scene_user_play_card,
                       {user, std::move(left), cards_named(play), next, user, 2});
    }

    card_bytes my_hand() { return table().snapshot_with_play()["users"][0]["handCards"]; }
};

void doudizhu_first_frame(benchmark::State& state) {
    measure_first_frame(state, "table DDZ alone\nsee auto_bt_invite", 200);
}
MEASURED(doudizhu_first_frame, 3);

// The own play lays twenty cards out; the other one asks for hints that only both wild cards can give.
void doudizhu_play_pushes(benchmark::State& state) {
    doudizhu_round client;
    const card_bytes hand = client.my_hand();
    measure(state, "two pushes together, with redraw and hints", 2, [&] {
        const cost took = cost_of([&] {
            client.push(0, "3", hand, 1);
            client.push(2, "88991010JJ", card_bytes(9, 0), 0);
        });
        client.run("see bt_Tips\nwait 0.05");
        return took;
    });
}
MEASURED(doudizhu_play_pushes, 100);

// A play before each seat, with wild cards, the menu, the sweep and a lamp, which may take 30 pictures a
// second.
void doudizhu_waiting_for_a_play(benchmark::State& state) {
    doudizhu_round client;
    client.push(1, "34567s", card_bytes(2, 0), 2);
    client.push(2, "45678h", card_bytes(12, 0), 0);
    lay_out_cards(client.who.wait_for("auto_outcard_pos_1"), cards_named("34567c"), {.step = 50},
                  7);  // a turn clears it
    client.run("see bt_Tips play_warning_action2 im_turn_sweep\ngone shunzi");
    const left_alone table(state, 5);
    tell(state, draw_calls(), ", ", table.pace(30), ", ", table.load(25));
}
MEASURED(doudizhu_waiting_for_a_play, 1);

}  // namespace
}  // namespace lumora
