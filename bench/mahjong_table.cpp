// The mahjong table with four seats and 21 discards each. The stand-in hall lets the player in; the pushes
// that are measured are made here, and come as bytes.
#include "core/games/catalogue.h"
#include "proto/mahjong.pb.h"
#include "session/messages/game_messages.h"
#include "with_hall.h"

namespace lumora {
namespace {

using proto::mahjong::Request;
using proto::mahjong::Response;

constexpr int seats = 4, discards_each = 21;
constexpr const char* one_pung = R"([{"3":{"card":49,"userId":1001}}])";
// Ten tiles, which with the three of one_pung make the thirteen of a hand between turns.
const std::vector<int> own_hand{1, 2, 3, 4, 5, 0x17, 0x18, 0x19, 0x35, 0x35};

template <class List>
void fill_hand(List& hand, int seat) {
    // Only seat 0 is told its tiles. The others get as many zeros, so their hands have the right
    // length but no faces.
    for (const int code : own_hand) hand.Add(seat == 0 ? code : 0);
}

template <class List>
void fill_discards(List& discards, int count) {
    // Goes through the three suits in turn with a rising rank, and repeats after nine: 0 gives 1,
    // 1 gives 18, 2 gives 35, and 9 gives 1 again.
    for (int i = 0; i < count; ++i) discards.Add(i % 3 * 16 + i % 9 + 1);
}

// From the bytes to the nodes.
cost deliver(const Response& said) {
    // Packing the message is the server's work and stays outside the cost; reading it and all that
    // the listeners do inside raise are counted. The event carries a pointer to the local message,
    // which is valid only during that call.
    const std::string bytes = said.SerializeAsString();
    return cost_of([&] {
        const auto message = read_game_message(bytes);
        events().raise(core_notify_ws_response_pb, {bytes, &message.value()});
    });
}

struct late_round : measured_client {
    late_round() : measured_client("hall") {
        run("table HZGMJ\nbot all ready\nbot all wait\npress auto_bt_ready\nwait 2");
        deliver(snapshot());
        run("see auto_outcard_4/out_21\nwait 3");
    }

    Response snapshot() {
        Response said;
        said.set_cmd(Request::USER_RECONNECT);
        auto& room = *said.mutable_userreconnectresponse();
        room.set_gameid(GAME_IDS::HZGMJ);
        room.set_state(2);
        // Game info, user ids and names come from the real table in the hall, so that the made-up
        // state fits the players whom the client already knows.
        room.set_gameinfo(table().room.gameInfo.dump());
        room.set_discardpos(3);
        room.set_discard(1);
        room.add_picard(0x35);
        for (int seat = 0; seat < seats; ++seat) {
            auto& user = *room.add_users();
            user.set_userid(table().user_at(seat));
            user.set_nickname(table().player_at(seat).nickname);
            user.set_position(seat);
            user.set_disact(one_pung);
            user.set_cardgrab(seat == 0 ? 9 : 0);
            fill_hand(*user.mutable_remaincards(), seat);
            fill_discards(*user.mutable_usedcards(), discards_each);
        }
        return said;
    }

    // What a seat's draw looks like to the player at seat 0: his own tile and choices are given,
    // while for the others the tile is 0 and the choices are empty.
    Response draw(int seat) {
        Response said;
        said.set_cmd(Request::SEND_PAI_DRAW);
        auto& push = *said.mutable_senddrawcardsresponse();
        push.set_userid(table().user_at(seat));
        push.set_card(seat == 0 ? 9 : 0);
        push.set_act(seat == 0 ? R"([{"7":7}])" : "");
        push.set_drawcarduserdicact(one_pung);
        fill_hand(*push.mutable_drawcarduserremaincards(), seat);
        fill_discards(*push.mutable_drawcarduserusedcards(), discards_each);
        return said;
    }

    Response discard(int seat) {
        Response said;
        said.set_cmd(Request::SEND_USER_DISCARD);
        auto& push = *said.mutable_senduserdiscardresponse();
        push.set_userid(table().user_at(seat));
        push.set_discarduserdisact(one_pung);
        fill_hand(*push.mutable_discarduserremaincards(), seat);
        fill_discards(*push.mutable_discarduserusedcards(), discards_each + 1);
        // Read back from the list, so this must follow fill_discards. Of the 22 discards the new
        // one has index 21, which gives tile 4, and so the pushed tile and the end of the list
        // agree.
        push.set_card(push.discarduserusedcards(discards_each));
        return said;
    }
};

// Once round the table, from the same 21 discards each time.
void measure_pushes(benchmark::State& state, Response (late_round::*move)(int)) {
    late_round client;
    measure(state, "from bytes to nodes", 1, [&] {
        client.who.pass(0.05);
        // Puts the table back to the common state; its cost is dropped. The four moves are then
        // added up and divided by the seats, so the result is the average push and a dear one at a
        // single seat is spread over four.
        deliver(client.snapshot());
        cost took;
        for (int seat = 0; seat < seats; ++seat) took = took + deliver((client.*move)(seat));
        return took / seats;
    });
}

void mahjong_draw_push(benchmark::State& state) { measure_pushes(state, &late_round::draw); }
MEASURED(mahjong_draw_push, 50);

void mahjong_discard_push(benchmark::State& state) { measure_pushes(state, &late_round::discard); }
MEASURED(mahjong_discard_push, 50);

void mahjong_rebuild(benchmark::State& state) {
    late_round client;
    // Here the snapshot itself is what counts: it comes to a table that already stands, with all
    // four hands, melds and rows of discards in one message.
    measure(state, "from bytes to nodes", 30, [&] {
        client.who.pass(0.05);
        return deliver(client.snapshot());
    });
}
MEASURED(mahjong_rebuild, 50);

// A watcher comes to a round that runs.
void mahjong_first_frame(benchmark::State& state) {
    measure_first_frame(state, "table HZGMJ watching\nsee auto_handcard_1/hand_1", 300);
}
MEASURED(mahjong_first_frame, 3);

// The wind blinks, the pointer bobs, two ghosts glow and the clock counts.
void mahjong_while_the_player_thinks(benchmark::State& state) {
    // The constructor ends with a wait of 3, so the movements of the rebuilt table have had time
    // to finish before the counting starts.
    late_round client;
    const left_alone table(state, 5);
    tell(state, draw_calls(), ", ", table.pace(30), ", ", table.load(25));
}
MEASURED(mahjong_while_the_player_thinks, 1);

}  // namespace
}  // namespace lumora
