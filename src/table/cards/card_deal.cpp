/*
 * Creates all cards of the deal at once, face down at the pack, and gives each its own sequence:
 * wait for its turn, fly to its place, then take its scale and face. No timer runs beside them;
 * the order of the deal lies only in the waiting times.
 */
#include "table/cards/card_deal.h"

#include "core/views/screen_adapter.h"
#include "engine/scene/action.h"
#include "table/cards/card_sounds.h"

namespace lumora {

namespace {

constexpr double between_cards = 0.02, flight = 0.1;
constexpr int beats_a_round = 3;  // at any table: a fourth seat gets its card with the first seat's next
constexpr float scale_in_flight = 0.666f;

// Counted from 0: the second seat's card in the third round leaves at 0.02 * (2 * 3 + 1 + 1) =
// 0.16 seconds.
double leaves(int round, int seat) { return between_cards * (round * beats_a_round + seat + 1); }

action arrive(const dealt_seat& seat, int round) {
    const int face = round < std::ssize(seat.cards) ? seat.cards[round] : 0;
    // Holds copies, since it runs when the seat it was made from may be gone.
    return call_with([face, round, scale = seat.shape.scale, count = seat.count](node& card) {
        card.set_scale(scale);
        static_cast<zp_card&>(card).refresh_view(face);
        if (!count) return;
        count->set_text(std::to_string(round + 1));
        count->set_visible(true);
    });
}

}  // namespace

void deal_cards(const card_deal& deal) {
    const int seats = int(deal.seats.size());
    vec2 pack{winWidth(0.5f), winHeight(0.5f)};
    zp_card* last = nullptr;
    for (int round = 0; round < deal.cards_each; ++round)
        for (int turn = 0; turn < seats; ++turn) {
            const dealt_seat& seat = deal.seats[turn];
            // A seat without a box gets no cards, but its beat still passes and the pack doesn't
            // move on.
            if (!seat.box) continue;
            const vec2 place = place_in_row(seat.shape, seat.box->size().width, round, deal.cards_each);
            last = &add_card(*seat.box, 0, round);
            last->set_scale(scale_in_flight);
            // The pack is a point of the window, so each box needs it in its own coordinates.
            last->set_position(seat.box->from_window(pack));
            last->run(sequence(wait(leaves(round, turn)), move_to(flight, place), arrive(seat, round)));
            pack.x += deal.pack_step;
        }
    // With no card laid there is neither a sound nor a call of landed.
    if (!last) return;
    api_play_ddz_ddz_card_voice();
    // For 17 cards and three seats that is 0.02 * (16 * 3 + 2 + 1) + 0.1 = 1.12 seconds.
    if (deal.landed) last->after(last_card_leaves(deal.cards_each, seats) + flight, deal.landed);
}

double last_card_leaves(int cards_each, int seats) { return leaves(cards_each - 1, seats - 1); }

}  // namespace lumora
