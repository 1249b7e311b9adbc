// The deal, and what a seat does on its own turn.
#include "core/wire/read_json.h"
#include "stand_in/mahjong/mahjong_dealer.h"

namespace lumora::mahjong_rules {

using nlohmann::json;

namespace {

constexpr int hand_size = 13;
constexpr double deal_seconds = 1;  // in which the client shows tiles and ghosts

// Needs the faces in `rules` and, for modes 3 and 4, a real fanCard. In mode 4 a fanCard of 9m
// gives 1m and 2m. The order counts, as lay_own_kong() tells the first ghost from the second.
tiles ghosts_by(const judge& rules, int guiMode, int fanCard) {
    switch (guiMode) {
        case 1: return {0x35};
        case 2: return {0x37};
        case 3: return {rules.tile_after(fanCard)};
        case 4: return {rules.tile_after(fanCard), rules.tile_after(rules.tile_after(fanCard))};
        default: return {};
    }
}

struct answer_kind {
    std::string_view cmd;
    int operation;
    const char* error;
};

constexpr answer_kind answers[] = {{"USER_PASSCARD", operation::pass, "PASS_ERROR"},
                                   {"USER_CHICARD", operation::chow, "CHIPAI_ERROR"},
                                   {"USER_PENGCARD", operation::pung, "PENGPAI_ERROR"},
                                   {"USER_GANGCARD", operation::kong, "GANGPAI_ERROR"},
                                   {"USER_HUCARD", operation::win, "HUPAI_ERROR"}};

// A run must match an offered one tile for tile, in the same order. A kong is picked by its card,
// since several may be open at once, and passing needs something to pass on.
bool allows(const offer& offered, int chosen, int card, const tiles& run) {
    switch (chosen) {
        case operation::chow: return card == offered.card && std::ranges::count(offered.chows, run) > 0;
        case operation::pung: return card == offered.card && offered.pung;
        case operation::kong: return std::ranges::count(offered.kongs, card) > 0;
        case operation::win: return offered.win;
        default: return offered.is_open();
    }
}

}  // namespace

// The ghosts are not set here: they can depend on the fanCard, so build_wall() chooses them anew
// each round.
mahjong_dealer::mahjong_dealer(stand_in_table& table)
    : dealer(table),
      rules{.faces = faces_of(table.room.gameId, table.rule("noFeng") == 1),
            .seven_pairs = table.rule("qiDui") > 0},
      totals(table.seats()) {}

void mahjong_dealer::deal() {
    banker = turn = read_int(table.room.switches, "banker", next_banker);
    stage = stages::turn;
    last = {};
    drew_for_kong = false;
    build_wall();
    const bool deals_fourteen = table.switched("fourteen");
    // With fourteen the banker's tile is taken before the push and travels with the deal, so no
    // draw is pushed or recorded. Otherwise the deal goes out with thirteen and draw() follows as
    // a step of its own.
    if (deals_fourteen) take_tile(banker);
    push_deal();
    if (!deals_fourteen) draw(banker);
    table.await({banker}, deal_seconds);
}

void mahjong_dealer::build_wall() {
    tiles all;
    for (int face : rules.faces) all.insert(all.end(), 4, face);
    card_pile pile = table.shuffle(std::move(all));
    players.assign(table.seats(), {});
    for (int seat = 0; seat < table.seats(); ++seat) players[seat].hand = pile.take(seat, hand_size);
    // The turned tile leaves the pile for good, so one copy of it can never be drawn; unseen()
    // allows for that.
    fanCard = table.rule("guiMode") >= 3 ? pile.take("fan", 1).front() : 0;
    rules.ghosts = ghosts_by(rules, table.rule("guiMode"), fanCard);
    const tiles at_the_end = pile.take("horses", kept_back());
    const tiles draws = pile.take_rest("draws");
    wall.assign(draws.begin(), draws.end());
    // Only the draws are cut, before the horses go on, so a short wall still has its full row of
    // horses. The length should not exceed the draws, since resize() fills up with zeros and 0
    // stands for no tile.
    if (const int length = read_int(table.room.switches, "wall"); length > 0) wall.resize(length);
    // Put on backwards because add_win() reads from the back: the first horse taken is the first
    // one turned.
    wall.insert(wall.end(), at_the_end.rbegin(), at_the_end.rend());
}

std::optional<refusal> mahjong_dealer::take(int seat, const table_message& move) {
    const int card = read_int(move.body, "card");
    // This command ends the round for the seat without consulting its offer.
    if (move.cmd == "WIN") return end_round(ending::self_drawn, {seat}), std::nullopt;
    if (move.cmd == "USER_DISCARD") return discard(seat, card);

    const auto kind = std::ranges::find(answers, move.cmd, &answer_kind::cmd);
    if (kind == std::end(answers)) return refusal{"BAOTING_ERROR"};
    const auto run = move.body.value("cards", tiles());
    // A refused answer leaves the offer open, so the seat can answer again. An accepted one clears
    // it before acting, which is what lets discard() through after a pass.
    if (!allows(players[seat].offered, kind->operation, card, run)) return refusal{kind->error};
    players[seat].offered = {};
    if (stage == stages::turn)
        answer_own_offer(seat, kind->operation, card);
    else
        answer_claim(seat, kind->operation, run);
    return {};
}

void mahjong_dealer::take_tile(int seat) {
    player_tiles& player = players[seat];
    // Whether he waits is judged on the hand before the draw. The offer comes last because it
    // needs the drawn tile and the length of the wall without it. The wall must not be empty.
    player.declared = table.switched("declared") && !rules.waits(player.hand).empty();
    player.drawn = wall.front();
    wall.pop_front();
    player.offered = offer_on_draw(seat);
}

void mahjong_dealer::draw(int seat, bool after_kong) {
    stage = stages::turn;
    // With 6 tiles kept back, 7 in the wall allow one more draw and 6 end the round.
    if (std::ssize(wall) <= kept_back()) return end_round(ending::exhausted, {});
    turn = seat;
    drew_for_kong = after_kong;
    take_tile(seat);
    push_draw(false);
    record_step(
        step::draw,
        {{"userId", table.user_at(seat)}, {"card", players[seat].drawn}, {"remainCardsNum", wall.size()}});
    if (const offer& offered = players[seat].offered; offered.is_open())
        record_step(step::draw_offer, {{"userId", table.user_at(seat)}, {"actArr", offered.operations()}},
                    false);
    table.await({seat});
}

offer mahjong_dealer::offer_on_draw(int seat) const {
    const player_tiles& player = players[seat];
    const tiles held = player.held();
    offer made{.card = player.drawn, .win = rules.wins(held)};
    if (std::ssize(wall) <= kept_back()) return made;  // no tile would follow a kong
    // A ghost can be laid singly, but only with ghost_kongs. Any other tile needs all four in hand
    // or a pung of its own to join, and the set keeps four copies from being offered four times.
    for (int tile : std::set(held.begin(), held.end())) {
        const bool extends_pung = std::ranges::any_of(
            player.melds, [&](auto& meld) { return meld.operation == operation::pung && meld.card == tile; });
        if (rules.is_ghost(tile) ? table.switched("ghost_kongs")
                                 : extends_pung || std::ranges::count(held, tile) == 4)
            made.kongs.push_back(tile);
    }
    return made;
}

void mahjong_dealer::answer_own_offer(int seat, int chosen, int card) {
    if (chosen == operation::win)
        return end_round(drew_for_kong ? ending::kong_draw : ending::self_drawn, {seat});
    if (chosen == operation::kong) return lay_own_kong(seat, card);
    push_pass(seat);
    // Passing does not end the turn: he keeps the drawn tile and still has to discard.
    table.await({seat});
}

void mahjong_dealer::lay_own_kong(int seat, int card) {
    player_tiles& player = players[seat];
    const auto pung = std::ranges::find_if(
        player.melds, [&](auto& meld) { return meld.operation == operation::pung && meld.card == card; });
    const int type = pung != player.melds.end() ? kong_type::added
                     : !rules.is_ghost(card)    ? kong_type::concealed
                     : card == rules.ghosts[0]  ? kong_type::ghost
                                                : kong_type::second_ghost;
    // An added kong changes the pung where it lies and so keeps its giver, while the other kinds
    // open a new meld.
    laid_meld& kong =
        type == kong_type::added ? *pung : player.melds.emplace_back(laid_meld{operation::kong, card});
    kong.operation = operation::kong;
    kong.type = type;
    // held() joins the drawn tile to the hand, so this must come before `drawn` is cleared. Of
    // fourteen tiles a concealed kong takes four and leaves ten; the other kinds take one.
    player.hand = without(player.held(), card, type == kong_type::concealed ? 4 : 1);
    player.drawn = 0;
    if (kong.is_set()) ++totals[seat][type == kong_type::added ? "huigangNum" : "angangNum"];
    push_meld(seat, kong);
    // Only an added kong can be robbed, so its replacement tile waits for the claims. The others
    // draw at once, and a win on that tile counts as kong_draw.
    if (type == kong_type::added)
        open_robbing(card);
    else
        draw(seat, true);
}

std::optional<refusal> mahjong_dealer::discard(int seat, int card) {
    player_tiles& player = players[seat];
    if (seat != turn) return refusal{"DISCARD_ERROR"};
    if (stage != stages::turn) return refusal{"WAITING_RESOPNSE"};
    // An open offer has to be passed first. The checks run in this order, so a seat out of turn
    // hears of that before anything about its tiles.
    if (player.offered.is_open()) return refusal{"USER_DISCARD_NOPASS"};
    if (std::ranges::count(player.held(), card) == 0) return refusal{"USER_NORHAVE_CARD"};
    if (player.declared && card != player.drawn) return refusal{"DISCARD_ERROR"};

    player.hand = without(player.held(), card);
    player.drawn = 0;
    player.declared = false;
    player.discards.push_back(player.last_discard = card);
    // Hand, discards and `last` are all brought up to date before the claims open, as the offers
    // and pushes that follow read them.
    last = {seat, card};
    open_claims();
    return {};
}

// All have now discarded once, and each the same tile.
bool mahjong_dealer::follows_banker() const {
    // Each list must be exactly one tile long, so this can hold only once the last seat has made
    // its first discard. A single meld anywhere rules it out.
    return table.rule("genZhuang") && std::ranges::all_of(players, [&](const player_tiles& player) {
               return player.melds.empty() && player.discards == tiles{last.card};
           });
}

// Looks at the hand without the drawn tile. After a claim, with a discard still due, the hand has
// one tile too many for waits() to find a win, so auto is not offered then.
bool mahjong_dealer::offers_auto(int seat) const { return !rules.waits(players[seat].hand).empty(); }

}  // namespace lumora::mahjong_rules
