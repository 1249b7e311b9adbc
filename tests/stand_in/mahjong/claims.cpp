// What the others may do with a discard, or with a tile that is added to a pung.
#include "core/games/catalogue.h"
#include "stand_in/mahjong/mahjong_dealer.h"

namespace lumora::mahjong_rules {

using nlohmann::json;

tiles laid_meld::all() const {
    if (operation == operation::chow) return run;
    return tiles(!is_set() ? 1 : operation == operation::kong ? 4 : 3, card);
}

// Highest rank first: decide_claims reads the front as the most this seat could do. An offer with
// nothing in it gives an empty list, without even a pass.
std::vector<int> offer::operations() const {
    std::vector<int> all;
    if (win) all.push_back(operation::win);
    if (!kongs.empty()) all.push_back(operation::kong);
    if (pung) all.push_back(operation::pung);
    if (!chows.empty()) all.push_back(operation::chow);
    if (!all.empty()) all.push_back(operation::pass);
    return all;
}

// In order of play: at four seats, seat 2 gives 3, 0, 1, so the front is the one who draws next.
std::vector<int> mahjong_dealer::seats_after(int seat) const {
    std::vector<int> others;
    for (int step = 1; step < table.seats(); ++step) others.push_back((seat + step) % table.seats());
    return others;
}

// Nobody claims a ghost, and none helps to claim.
offer mahjong_dealer::offer_on_discard(int seat) const {
    const tiles& hand = players[seat].hand;
    const int card = last.card;
    if (rules.is_ghost(card)) return {};
    const auto same = std::ranges::count(hand, card);
    offer made{.card = card, .win = rules.wins(with(hand, card)), .pung = same >= 2};
    // A kong draws another tile, so it is offered only while the wall holds more than kept_back().
    if (same == 3 && std::ssize(wall) > kept_back()) made.kongs = {card};

    const bool has_chows = table.switched("chow") || gt::isP2MJ(table.room.gameId);
    // Only the seat right after the discarder may chow, and tiles above 0x30 are honours, which
    // form no runs.
    if (!has_chows || seat != seats_after(last.seat).front() || card > 0x30) return made;
    const auto helps = [&](int tile) {
        return tile == card || (std::ranges::count(hand, tile) > 0 && !rules.is_ghost(tile));
    };
    // For 5 the runs start at 3, 4 and 5. For 1 they would start at -1 and 0 too, but no hand
    // holds such tiles, so helps rejects them.
    for (int lowest = card - 2; lowest <= card; ++lowest)
        if (const tiles run{lowest, lowest + 1, lowest + 2}; std::ranges::all_of(run, helps))
            made.chows.push_back(run);
    return made;
}

void mahjong_dealer::open_claims() {
    stage = stages::claims;
    for (int seat : seats_after(turn)) players[seat].offered = offer_on_discard(seat);
    push_discard(follows_banker());
    record_step(step::discard, {{"discardUserId", table.user_at(turn)}, {"discard", last.card}});
    await_claims();
}

// A kong's push carries no offer: who can win on the tile is told of it as of a discard.
void mahjong_dealer::open_robbing(int card) {
    bool may_be_robbed = false;
    for (int seat : seats_after(turn)) {
        players[seat].offered = {.card = card, .win = rules.wins(with(players[seat].hand, card))};
        may_be_robbed |= players[seat].offered.win;
    }
    if (!may_be_robbed) return draw(turn, true);
    stage = stages::robbing;
    // While a kong may be robbed, last names the added tile and its owner, as it does after a
    // discard; decide_claims clears it when all have passed.
    last = {turn, card};
    if (table.viewer() == turn) push_draw(true);
    if (table.viewer() >= 0 && players[table.viewer()].offered.win) push_discard(false);
    await_claims();
}

void mahjong_dealer::await_claims() {
    std::vector<int> asked;
    json prompts = json::array();
    for (int seat : seats_after(turn)) {
        if (!players[seat].offered.is_open()) continue;
        asked.push_back(seat);
        prompts.push_back({{"userId", table.user_at(seat)}, {"actArr", players[seat].offered.operations()}});
    }
    // With nobody to ask no answer would come, so the decision is taken here and play moves on.
    if (asked.empty()) return decide_claims();
    record_step(step::discard_offer, {{"users", prompts}}, false);
    table.await(asked);
}

void mahjong_dealer::answer_claim(int seat, int chosen, const tiles& run) {
    players[seat].claim = chosen;
    players[seat].claimed_run = run;
    // A pass is shown at once, whereas another claim stays unseen until decide_claims settles it.
    if (chosen == operation::pass) push_pass(seat);
    decide_claims();
}

// The operations' numbers rise with their rank. Who could at most do less than was claimed is not waited for.
void mahjong_dealer::decide_claims() {
    const int best = std::ranges::max(players, {}, &player_tiles::claim).claim;
    // Equal rank is waited for as well: two seats may win on one discard, and the second must get
    // its say. A pung does not wait for a chow.
    for (const player_tiles& player : players)
        if (player.offered.is_open() && player.offered.operations().front() >= best) return;

    std::vector<int> claimants;
    // The claims and offers of the seats asked are cleared before play goes on, and claimants stay
    // in order of play.
    for (int seat : seats_after(turn)) {
        if (std::exchange(players[seat].claim, 0) == best) claimants.push_back(seat);
        players[seat].offered = {};
    }
    const bool is_robbing = stage == stages::robbing;
    if (best == operation::win)
        return end_round(is_robbing ? ending::robbed_kong : ending::on_discard, claimants);
    if (best > operation::pass) return lay_claim(claimants.front(), best);
    if (is_robbing) last = {};
    draw(is_robbing ? turn : seats_after(turn).front(), is_robbing);
}

void mahjong_dealer::lay_claim(int seat, int chosen) {
    player_tiles& player = players[seat];
    laid_meld& meld = player.melds.emplace_back(laid_meld{chosen, last.card, last.seat});
    if (chosen == operation::chow) meld.run = player.claimed_run;
    if (chosen == operation::kong) meld.type = kong_type::exposed, ++totals[seat]["minggangNum"];
    // The claimed tile comes from the table, so one copy is left out: a pung of 5 takes two from
    // the hand, a chow of 4, 5, 6 on 5 takes 4 and 6.
    for (int tile : without(meld.all(), last.card)) player.hand = without(player.hand, tile);
    players[last.seat].discards.pop_back();
    // Cleared only now, since the meld and the discards above still need its tile and seat.
    last = {};
    stage = stages::turn;
    turn = seat;
    push_meld(seat, meld);
    // A kong puts four tiles into one set and needs a draw before a throw; after a pung or chow
    // the seat throws straight away.
    if (chosen == operation::kong)
        draw(seat, true);
    else
        table.await({seat});
}

}  // namespace lumora::mahjong_rules
