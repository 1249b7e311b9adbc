/*
 * Builds the picture of a table from JSON, and tells from that picture alone what a player may
 * still answer and what he waits for. The table's fields are read first, then each seat, where the
 * hand must be complete before a drawn tile is set apart from it. Offers and hints are stored as
 * they came, even when they no longer apply; offer_to and hint_of choose among them later by
 * positions and tiles.
 */
#include "mahjong/model/snapshot.h"

#include "core/player/table_phase.h"
#include "core/wire/read_json.h"

namespace lumora::mahjong {

using nlohmann::json;

namespace {

// The result is a reference, so a missing key needs a null that outlives the call. The readers of
// melds and offers take that null as an empty list.
const json& member(const json& from, const char* key) {
    static const json none;
    return has(from, key) ? from.at(key) : none;
}

hu_hints hints_from_json(const json& user) {
    hu_hints hints;
    for (const json& one : read_list(user, "huhintList")) {
        // The reference holds while the tiles are filled in, because no other hint is added until
        // the next turn of the loop.
        hu_hint& hint = hints.emplace_back(hu_hint{read_int(one, "outCanHuCard"), {}});
        for (const json& entry : read_list(one, "huCardMap"))
            hint.huCardMap.push_back({read_int(entry, "key"), read_int(entry, "value")});
    }
    return hints;
}

seat_snapshot seat_from_json(const json& user) {
    seat_snapshot seat;
    seat.userId = read_int(user, "userId");
    seat.position = read_int(user, "position", -1);
    seat.cards = seat_tiles_from_json(user);
    // 0 or less means that no tile was drawn. This must follow the reading of the cards, since
    // set_apart looks at the size of the hand.
    if (const int cardGrab = read_int(user, "cardGrab"); cardGrab > 0) seat.cards.set_apart(cardGrab);
    seat.isPeng = read_bool(user, "isPeng");
    seat.drawAct = mahjong_generate_tips(member(user, "drawAct"));
    seat.act = mahjong_generate_tips(member(user, "act"));
    seat.huhintList = hints_from_json(user);
    seat.hasBaoTing = read_bool(user, "hasBaoTing");
    seat.canUserCards = read_tiles(user, "canUserCards");
    return seat;
}

// Replays and round results spell two of the three otherwise.
wild_tiles wild_from_json(const json& table) {
    wild_tiles wild;
    wild.fanCard = read_int(table, "fanCard");
    wild.laiCard = read_int(table, has(table, "laiCard") ? "laiCard" : "laiziCard");
    wild.piCard = read_tiles(table, has(table, "piCard") ? "piCard" : "piziCard");
    return wild;
}

}  // namespace

void seat_tiles::set_apart(int code) {
    drawn = code;
    // Melds take tiles by threes, so the size shows whether the drawn tile was counted in: 14 % 3
    // is 2, and one copy is taken out; 13 % 3 is 1, and the hand stays as it is.
    if (has_one_too_many()) take_one(hand, code);
}

void seat_tiles::set_last_apart() {
    // With an empty hand, drawn keeps its value.
    if (hand.empty()) return;
    drawn = hand.back();
    hand.pop_back();
}

seat_tiles seat_tiles::sorted(const wild_tiles& wild) const {
    return {down, mahjong_sort_laizi_card(hand, wild), drawn, discards};
}

seat_tiles seat_tiles::hidden() const {
    // The number of tiles survives, their codes don't. The minimum turns a drawn code above
    // face_down into face_down and leaves a lower value alone.
    return {down, tiles(hand.size(), face_down), std::min(drawn, face_down), discards};
}

const seat_snapshot* snapshot::seat_of(int userId) const {
    const auto found = std::ranges::find(users, userId, &seat_snapshot::userId);
    return found != users.end() ? &*found : nullptr;
}

// The last discard stays named while the next player has drawn, so it alone doesn't tell which offer is open.
op_tips snapshot::offer_to(const seat_snapshot& seat) const {
    // Nobody has discarded yet, so only an offer on a draw can be open.
    if (discardPos < 0) return seat.drawAct;
    // When it is his turn and he has claimed nothing, he has drawn. Even then an open offer in act
    // goes first, and drawAct counts only when act is empty.
    const bool has_drawn = nextDiscardPos == seat.position && !seat.isPeng;
    return has_drawn && !seat.act.is_tips() ? seat.drawAct : seat.act;
}

// Another may have claimed that discard, so it need not be the one that lies there last. Of all that he could
// have discarded then, he holds all but what he did; if he had two of it, others show whether it went.
const hu_hint* snapshot::hint_of(const seat_snapshot& seat) const {
    const auto& [down, hand, drawn, discards] = seat.cards;
    // With hints for discarding 5 and 9 and only 9 still in the hand, 5 is what he discarded.
    for (const hu_hint& hint : seat.huhintList)
        if (!holds(hand, hint.outCanHuCard)) return &hint;
    // Every candidate is still in the hand, so he held a second copy of what he discarded; his
    // latest discard is tried first.
    if (!discards.empty())
        if (const hu_hint* hint = hint_for(seat.huhintList, discards.back())) return hint;
    // Otherwise the discard may lie in a meld: one whose tile came from him and has a hint names
    // it.
    for (const seat_snapshot& other : users)
        for (const meld& one : other.cards.down)
            if (const hu_hint* hint = hint_for(seat.huhintList, one.card); hint && one.userId == seat.userId)
                return hint;
    return nullptr;
}

seat_tiles seat_tiles_from_json(const json& user) {
    seat_tiles cards;
    cards.down = read_melds(member(user, "disAct"));
    cards.hand = read_tiles(user, "remainCards");
    cards.discards = read_tiles(user, "usedCards");
    return cards;
}

snapshot snapshot_from_json(const json& table) {
    snapshot made;
    made.state = read_phase(table);
    made.currentRound = read_int(table, "currentRound");
    // Optional, so that a table which doesn't tell the number isn't taken for one with 0 tiles
    // left.
    made.remainCardsNum = find_int(table, "remainCardsNum");
    made.zhuangPos = read_int(table, "zhuangPos", -1);
    made.nextDiscardPos = read_int(table, "nextDiscardPos", -1);
    made.discardPos = read_int(table, "discardPos", -1);
    made.discard = read_int(table, "discard", no_tile);
    made.wild = wild_from_json(table);
    // One unreadable seat throws out of the whole function, so no half-filled table is returned.
    for (const json& user : read_list(table, "users")) made.users.push_back(seat_from_json(user));
    return made;
}

}  // namespace lumora::mahjong
