// The round as the client may see it, in pushes and snapshots, and as the replay keeps it.
#include "stand_in/mahjong/mahjong_dealer.h"

namespace lumora::mahjong_rules {

using nlohmann::json;

namespace {

// The same shape as a real offer, keyed by operation::discard, for a seat on turn that has nothing
// else to decide.
constexpr const char* may_discard = R"([{"7":7}])";

// A kong lists each tile it could be made of, a chow each run around the offered card, and the
// other kinds just that card.
json options_of(const offer& offered, int kind) {
    json options = json::array();
    if (kind == operation::kong)
        for (int card : offered.kongs) options.push_back({{"card", card}});
    else if (kind == operation::chow)
        for (const tiles& run : offered.chows) options.push_back({{"card", offered.card}, {"cards", run}});
    else
        options.push_back({{"card", offered.card}});
    return options;
}

}  // namespace

tiles mahjong_dealer::hand_as_seen(int seat) const {
    // Hidden tiles become zeros, one for each, so the client still learns the size of the hand.
    return sees(seat) ? players[seat].hand : tiles(players[seat].hand.size(), 0);
}

// Gives JSON as text, one object for each meld under its operation number: a pung of 0x15 reads
// "3" with card 21. The type is left out for pungs and chows, and cards appears only with a chow.
// A seat without melds gives "[]".
std::string mahjong_dealer::melds_text(int seat) const {
    json all = json::array();
    for (const laid_meld& meld : players[seat].melds) {
        json one = {{"card", meld.card}, {"userId", table.user_at(meld.giver)}};
        if (meld.type != kong_type::none) one["type"] = meld.type;
        if (!meld.run.empty()) one["cards"] = meld.run;
        all.push_back(json::object({{std::to_string(meld.operation), one}}));
    }
    return all.dump();
}

std::string mahjong_dealer::offer_text(int seat) const {
    // The viewer's own seat is told its offer and nobody else's, even with open hands. The test
    // for a negative seat stands first because push_discard() hands in table.viewer() itself, and
    // players must not be indexed with -1.
    if (seat < 0 || seat != table.viewer()) return "";
    const offer& offered = players[seat].offered;
    if (!offered.is_open()) return stage == stages::turn && seat == turn ? may_discard : "";
    json all;
    // All choices share one object inside an array of one, so a pung and a win on 0x15 are two
    // keys beside each other, each with its own list.
    for (int kind : offered.operations()) all[std::to_string(kind)] = options_of(offered, kind);
    return json::array({all}).dump();
}

// Null for a hand that waits for nothing.
json mahjong_dealer::hint(int discard, const tiles& waiting, const tiles& held) const {
    // Starts as null and becomes an array with the first push_back(), so empty() covers both the
    // hand that waits for nothing and the untouched value. Tiles with none left unseen are listed
    // too, with the value 0.
    json winning;
    for (int tile : rules.waits(waiting)) winning.push_back({{"key", tile}, {"value", unseen(tile, held)}});
    return winning.empty() ? json() : json{{"outCanHuCard", discard}, {"huCardMap", winning}};
}

json mahjong_dealer::hints(int seat, const tiles& held) const {
    json all = json::array();
    if (seat != table.viewer()) return all;
    // The set tries each different tile once, however many copies are held. `held` still goes
    // along whole, because the tile to be thrown is not yet among the discards and unseen() must
    // count it.
    for (int out : std::set(held.begin(), held.end()))
        if (json one = hint(out, without(held, out), held); !one.empty()) all.push_back(std::move(one));
    return all;
}

// Between his turns: what his last discard has left him waiting for.
json mahjong_dealer::standing_hints(int seat) const {
    const player_tiles& player = players[seat];
    const bool is_told = seat == table.viewer() && player.last_discard;
    // The last discard serves as the key even after another seat has claimed it; 0 means that he
    // has not discarded yet.
    const json one = is_told ? hint(player.last_discard, player.hand, player.hand) : json();
    return one.empty() ? json::array() : json::array({one});
}

int mahjong_dealer::unseen(int tile, const tiles& held) const {
    // Four copies less those this seat can see: one in hand, one among the discards and the turned
    // fanCard leave 1. Other players' hands do not count, even when the viewer is shown them.
    auto seen = std::ranges::count(held, tile) + (tile == fanCard);
    for (const player_tiles& player : players) {
        seen += std::ranges::count(player.discards, tile);
        for (const laid_meld& meld : player.melds) seen += std::ranges::count(meld.all(), tile);
    }
    return 4 - int(seen);
}

// The caller chooses what is revealed: hand_as_seen() for pushes and snapshots, held() for results
// and the replay.
json mahjong_dealer::open_seat(int seat, const tiles& hand) const {
    return {{"remainCards", hand}, {"usedCards", players[seat].discards}, {"disAct", melds_text(seat)}};
}

void mahjong_dealer::show(json& snapshot, int viewer) const {
    snapshot["zhuangPos"] = banker;
    if (!table.running()) return;
    // The one who adds to a pung is already shown his next tile while others may rob the kong. It
    // is still in the wall, so it is peeked at from the front, and the number of remaining tiles
    // is lowered by one for him alone.
    const bool has_locked_draw = stage == stages::robbing && viewer == turn;
    snapshot.update({{"remainCardsNum", wall.size() - has_locked_draw},
                     {"nextDiscardPos", stage == stages::turn ? turn : -1},
                     {"discardPos", last.seat},
                     {"discard", last.card},
                     {"fanCard", fanCard},
                     {"laiCard", rules.first_ghost()},
                     {"piCard", rules.ghosts}});
    for (int seat = 0; seat < table.seats(); ++seat) {
        const player_tiles& player = players[seat];
        const bool is_to_discard = stage == stages::turn && seat == turn;
        json& user = snapshot["users"][seat];
        user.update(open_seat(seat, hand_as_seen(seat)));
        // On turn with nothing drawn means that he has claimed a tile and must now discard. The
        // same holds for a banker whose first draw is still to come, which push_deal() corrects.
        user["isPeng"] = is_to_discard && !player.drawn;
        user["cardGrab"] = has_locked_draw && seat == turn ? wall.front() : sees(seat) ? player.drawn : 0;
        if (player.drawn && !sees(seat)) user["remainCards"].push_back(0);  // a `cardGrab` of 0 would be none
        user[is_to_discard ? "drawAct" : "act"] = offer_text(seat);
        // On his turn a hint is worked out for each possible discard, from the hand with the drawn
        // tile. At other times there is only the one that his last discard left.
        user["huhintList"] = is_to_discard ? hints(seat, player.held()) : standing_hints(seat);
        if (player.declared && seat == viewer)
            user.update({{"hasBaoTing", true}, {"canUserCards", tiles{player.drawn}}});
    }
}

void mahjong_dealer::push_deal() {
    json dealt = table.snapshot_with_play();
    // A fourteenth tile that the client may see moves from cardGrab into the hand, so that the
    // deal shows fourteen together. A hidden one is already there as a back, and neither branch
    // applies.
    if (json& user = dealt["users"][banker]; user["cardGrab"] > 0)
        user["remainCards"].push_back(std::exchange(user["cardGrab"], 0));
    else if (!players[banker].drawn)  // his draw follows
        user.update({{"isPeng", false}, {"drawAct", ""}});
    table.push("SEND_CARDS", std::move(dealt));

    json room = table.snapshot();
    room.update({{"zhuangPos", banker},
                 {"fanCard", fanCard},
                 {"laiziCard", rules.first_ghost()},
                 {"piziCard", rules.ghosts}});
    for (int seat = 0; seat < table.seats(); ++seat) {
        // The replay gets real tiles for all seats, whoever is looking.
        room["users"][seat]["remainCards"] = players[seat].hand;
        if (players[seat].drawn) room["users"][seat]["cardGrab"] = players[seat].drawn;
    }
    table.record(std::move(room));
    record_step(step::deal, json::object());
}

// A locked draw is only shown: the tile stays in the wall until the kong stands.
void mahjong_dealer::push_draw(bool locked) {
    if (!table.has_client()) return;
    const player_tiles& player = players[turn];
    const int card = locked ? wall.front() : player.drawn;
    const bool is_declared = player.declared && !locked && turn == table.viewer();
    // With terse_draws a draw that opens no choice carries an empty act in place of the plain
    // permission to discard. An open offer is still told.
    const bool goes_unsaid = table.switched("terse_draws") && !player.offered.is_open();
    table.push("SEND_PAI_DRAW", {{"userId", table.user_at(turn)},
                                 {"nextDiscardPos", turn},
                                 {"card", sees(turn) ? card : 0},
                                 {"drawCardUserRemainCards", hand_as_seen(turn)},
                                 {"drawCardUserUsedCards", player.discards},
                                 {"drawCardUserDicAct", melds_text(turn)},
                                 {"remainCardsNum", wall.size() - locked},
                                 {"act", locked        ? may_discard
                                         : goes_unsaid ? ""
                                                       : offer_text(turn)},
                                 {"huhintList", hints(turn, with(player.hand, card))},
                                 {"hasBaoTing", is_declared},
                                 {"canUserCards", is_declared ? tiles{card} : tiles()},
                                 {"isActionLock", locked}});
}

void mahjong_dealer::push_discard(bool follows) {
    if (!table.has_client()) return;
    // The act is the viewer's offer on this tile, not one of the seat that discards. offer_text()
    // reads the stage as well, so offers and stage must be set before this is called.
    table.push("SEND_USER_DISCARD", {{"userId", table.user_at(turn)},
                                     {"card", last.card},
                                     {"disCardUserremainCards", hand_as_seen(turn)},
                                     {"disCardUserUsedCards", players[turn].discards},
                                     {"disCardUserdisAct", melds_text(turn)},
                                     {"act", offer_text(table.viewer())},
                                     {"taiZhuangNum", int(follows)}});
}

void mahjong_dealer::push_meld(int seat, const laid_meld& meld) {
    const bool is_kong = meld.operation == operation::kong, is_pung = meld.operation == operation::pung;
    // A kong added to a pung names no giver, though the meld remembers who gave the pung; the
    // robbing code needs that to restore it.
    const int giver = table.user_at(meld.type == kong_type::added ? -1 : meld.giver);
    const auto sets = std::ranges::count_if(players[seat].melds, &laid_meld::is_set);
    json told = open_seat(seat, hand_as_seen(seat));
    told.update({{"userId", table.user_at(seat)},
                 {"discardUserId", giver},
                 {"discard", meld.card},
                 {"type", meld.type},
                 {"nextDiscardPos", seat},
                 {"huhintList", is_kong ? json::array() : hints(seat, players[seat].hand)},
                 {"isLuoDi12Zhang", sets == 4 && meld.is_set() && meld.type != kong_type::added}});
    table.push(is_kong   ? "SEND_USER_GANGCARD"
               : is_pung ? "SEND_USER_PENGCARD"
                         : "SEND_USER_CHICARD",
               std::move(told));
    record_step(is_kong   ? step::kong
                : is_pung ? step::pung
                          : step::chow,
                {{"userId", table.user_at(seat)}, {"discardUserId", giver}, {"discard", meld.card}});
}

void mahjong_dealer::push_pass(int seat) {
    // The viewer hears of his own passes, except on auto with quiet_passes; passes_to_all
    // overrides that and tells of every seat's. The replay keeps the step either way.
    const bool is_told =
        seat == table.viewer() && !(table.seat(seat).isAuto && table.switched("quiet_passes"));
    if (is_told || table.switched("passes_to_all"))
        table.push("USER_PASSCARD",
                   {{"userId", table.user_at(seat)}, {"nextDiscardPos", stage == stages::turn ? seat : -1}});
    record_step(step::pass, {{"userId", table.user_at(seat)}}, false);
}

void mahjong_dealer::note_auto(int seat, bool on) {
    record_step(on ? step::auto_on : step::auto_off, {{"userId", table.user_at(seat)}}, false);
}

void mahjong_dealer::record_step(int act, json fields, bool with_seats) {
    fields["act"] = act;
    // The seats are added with their open hands. A step that brings its own users, as the result
    // does, must switch this off, or the seats would be appended to that list again.
    for (int seat = 0; with_seats && seat < table.seats(); ++seat)
        fields["users"].push_back(open_seat(seat, players[seat].held()));
    table.record(std::move(fields));
}

}  // namespace lumora::mahjong_rules
