// A mahjong table as full as no stacked wall would make it.
#include "stand_in/mahjong/hands.h"
#include "visit/table/at_table.h"

namespace lumora {

namespace {

using mahjong_rules::tiles;
using nlohmann::json;

constexpr int table_snapshot = 2033;
// Codes of the first ghost in piCard and of the tile that seat 0 draws.
constexpr int ghost = 0x35, drawn = 0x05;
constexpr int ghost_kong = 4;

// So many of the 34 kinds, from that one on and round again.
tiles kinds(int first, int count) {
    static const tiles all = mahjong_rules::tiles_named("123456789m123456789p123456789s1234567z");
    tiles some;
    // Wraps at the end: kinds(32, 4) gives 6z, 7z, 1m, 2m. A count of 0 or less gives nothing.
    for (int i = 0; i < count; ++i) some.push_back(all[std::size_t(first + i) % all.size()]);
    return some;
}

json kongs_of(int seat, int count, int provider) {
    json melds = json::array();
    // The kongs of a seat start nine kinds after those of the seat before, so seat 1 begins at 1p.
    // Their types run 1, 2, 3 and again 1 as the list grows. As many ghost melds follow, of a type
    // above 3, which counts as flowers.
    for (const int card : kinds(9 * seat, count))
        melds.push_back({{"4", {{"card", card}, {"type", 1 + melds.size() % 3}, {"userId", provider}}}});
    for (int i = 0; i < count; ++i) melds.push_back({{"4", {{"card", ghost}, {"type", ghost_kong}}}});
    return melds;
}

// Kong and chow can be made in three ways.
json offer_of(int operations) {
    // The number is read digit by digit: 24 offers operations 2 and 4, each with 3m, 4m and 5m,
    // while another digit gets 3m alone.
    json offer = json::object();
    for (const char operation : std::to_string(operations))
        for (const int card : kinds(2, operation == '2' || operation == '4' ? 3 : 1))
            offer[std::string{operation}].push_back({{"card", card}, {"cards", {card, card + 1, card + 2}}});
    return json::array({offer});
}

// Whichever tile he discards, he waits.
json hints_of(tiles held, int awaited) {
    json waits = json::array(), hints = json::array();
    for (const int card : kinds(0, awaited)) waits.push_back({{"key", card}, {"value", (card + 1) % 4}});
    // The hand is a copy, so adding the drawn tile leaves the caller's as it was. Each tile then
    // gets the same list of waits, whose values vary from 0 to 3.
    held.push_back(drawn);
    for (const int card : held) hints.push_back({{"outCanHuCard", card}, {"huCardMap", waits}});
    return hints;
}

void crowd(visitor& who, std::span<const script_word> said) {
    json wish = json::object();
    for (const script_word& word : said) set_member(wish, word.text);
    const stand_in_table& table = clients_table(who);
    const int seats = wish.value("seats", 4), kongs = wish.value("kongs", 0), from = wish.value("from", 0);

    json users = json::array();
    for (int seat = 0; seat < seats; ++seat)
        users.push_back({{"userId", table.user_at(seat)},
                         {"position", seat},
                         {"nickname", seat == 1 ? "住在海边的阿海" : table.player_at(seat).nickname},
                         {"totalScore", wish.value("score", -123456)},
                         {"remainCards", kinds(9, 13 - 3 * kongs)},
                         {"disAct", kongs_of(seat, kongs, table.user_at((seat + 1) % seats))},
                         {"usedCards", kinds(8 * seat, wish.value("discards", 27))}});
    // Refers into users, so these changes have to be made before users is copied into the
    // snapshot.
    json& own = users[0];
    if (from == 0) own["cardGrab"] = drawn;
    // With `from` at 0 the seat has drawn and its offer is drawAct; otherwise it answers another's
    // discard through act.
    if (wish.contains("offer")) own[from == 0 ? "drawAct" : "act"] = offer_of(wish["offer"]);
    if (wish.contains("waits")) {
        own["huhintList"] = hints_of(own["remainCards"], wish["waits"]);
        // Makes the last tile he discarded one that the hints name, as hints_of() puts the drawn
        // tile among them.
        if (from != 0) own["usedCards"].back() = drawn;
    }

    // When seat 0 is to play, the last discard came from the seat before it, which is the last
    // one; otherwise from `from` itself.
    const int last = from == 0 ? seats - 1 : from;
    // peopleNum is a code and not a count: four seats give 1, three give 0 and two give 2.
    const json snapshot = {{"code", 200},
                           {"tableId", table.room.tableId},
                           {"gameId", table.room.gameId},
                           {"state", 2},
                           {"currentRound", 16},
                           {"totalRound", 16},
                           {"gameInfo",
                            {{"peopleNum", seats == 4   ? 1
                                           : seats == 3 ? 0
                                                        : 2}}},
                           {"zhuangPos", 1},
                           {"nextDiscardPos", from},
                           {"discardPos", last},
                           {"discard", users[last]["usedCards"].back()},
                           {"remainCardsNum", 108},
                           {"piCard", {ghost, ghost + 1}},
                           {"users", users}};
    open_hall(who).push_from_game(table_snapshot, snapshot);
    who.pass(0.5);
}

}  // namespace

const std::vector<visit_step>& mahjong_steps() {
    static const std::vector<visit_step> all = {
        {"crowd",
         "[KEY=N]...          pushes a full mahjong table: seats, discards, kongs, score, from, offer, waits",
         0, crowd},
    };
    return all;
}

}  // namespace lumora
