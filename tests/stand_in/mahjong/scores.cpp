// How a round ends: horses, scores and marks.
#include "core/wire/read_json.h"
#include "stand_in/mahjong/mahjong_dealer.h"

namespace lumora::mahjong_rules {

using nlohmann::json;

namespace {

// Turned on top of the usual horses when a winner holds no ghost and wuGui is 2.
constexpr int ghostless_horses = 2;

struct pattern {
    int newHuType;
    const char* name;
};
constexpr pattern self_drawn{1, "自摸"}, seven_pairs{2, "七对"}, one_suit{3, "清一色"}, no_ghost{5, "无鬼"},
    robbed_kong{7, "抢杠"}, kong_draw{8, "杠爆"};

bool is_own_tile(int how) { return how == ending::self_drawn || how == ending::kong_draw; }

bool hits(int horse) { return (horse & 0xF) % 4 == 1; }  // 1, 5 and 9

// A meld's card speaks for its whole meld, as a chow stays in one suit. Ghosts are skipped,
// honours beside a suit count as a second one, and honours alone do not qualify.
bool is_one_suit(const judge& rules, const player_tiles& player, tiles all) {
    for (const laid_meld& meld : player.melds) all.push_back(meld.card);
    std::set<int> suits;
    for (int tile : all)
        if (!rules.is_ghost(tile)) suits.insert(tile >> 4);
    return suits.size() == 1 && *suits.begin() != 3;
}

// A test's word holds over what the play gave; its `users` are by seat.
void dictate(json& result, const json& dictated) {
    for (const auto& [name, value] : dictated.items())
        if (name != "users") result[name] = value;
    // Rows are merged key by key, so a test may dictate one seat's score and leave the rest of the
    // row as played.
    const json& users = read_list(dictated, "users");
    for (std::size_t seat = 0; seat < users.size(); ++seat) result["users"].at(seat).update(users[seat]);
}

}  // namespace

int mahjong_dealer::horses() const {
    const int maMode = table.rule("maMode");
    return maMode >= 99 ? 1 : maMode;
}

// The most horses one win can turn. With a maMode of 4 and a wuGui of 2 it is 6, and draw() ends
// the round rather than go into these last tiles.
int mahjong_dealer::kept_back() const { return horses() + (table.rule("wuGui") == 2 ? ghostless_horses : 0); }

json mahjong_dealer::result(int how) const {
    json made = {{"huResult", how},
                 {"zhuangPos", banker},
                 {"currentRound", table.room.currentRound},
                 {"totalRound", table.room.totalRound},
                 {"gameInfo", table.room.gameInfo},
                 {"time", table.time_text()},
                 {"fanCard", fanCard},
                 {"laiziCard", rules.first_ghost()},
                 {"piziCard", rules.ghosts},
                 {"winners", json::array()},
                 {"mapai", json::array()},
                 {"discardUserId", -1}};
    for (int seat = 0; seat < table.seats(); ++seat) {
        json& user = made["users"].emplace_back(open_seat(seat, players[seat].held()));
        // Only a tally for add_win(); end_round() moves it into the list for settle() and drops it
        // from the row.
        user["currentScore"] = 0;
    }
    return made;
}

// The winner's own row, and what the others pay him.
void mahjong_dealer::add_win(json& result, int seat, int how, int card) {
    const player_tiles& player = players[seat];
    const tiles whole = with(player.hand, card);
    const bool is_ghostless =
        !rules.ghosts.empty() && std::ranges::none_of(whole, [&](int tile) { return rules.is_ghost(tile); });

    // Horses are read from the back of the wall, so a ghostless winner turns the same ones as the
    // others and then two more. That is why the longest row can stand for all winners.
    const tiles turned(wall.rbegin(), wall.rbegin() + (is_ghostless ? kept_back() : horses()));
    if (turned.size() > result["mapai"].size()) result["mapai"] = turned;
    tiles hit;
    std::ranges::copy_if(turned, std::back_inserter(hit), hits);

    json& user = result["users"][seat];
    std::string billing = is_own_tile(how) ? "" : "胡牌 ";
    // Marks add up: a win on the tile after a kong gets both 1 and 8. A win without marks has no
    // newHuType at all.
    for (const auto& [holds, mark] : {std::pair{is_own_tile(how), self_drawn},
                                      {rules.is_seven_pairs(whole), seven_pairs},
                                      {is_one_suit(rules, player, whole), one_suit},
                                      {is_ghostless, no_ghost},
                                      {how == ending::robbed_kong, robbed_kong},
                                      {how == ending::kong_draw, kong_draw}})
        if (holds) user["newHuType"].push_back(mark.newHuType), billing += std::string(mark.name) + " ";
    user.update({{"huType", int(!is_own_tile(how))},
                 {"zhongMapai", hit},
                 {"maNum", hit.size()},
                 {"billingDetails", billing + "中" + std::to_string(hit.size()) + "马"}});
    result["winners"].push_back(table.user_at(seat));
    totals[seat]["zhongMaNum"] += int(hit.size());
    totals[seat]["zimoNum"] += is_own_tile(how);

    // With a difen of 2 and 3 hits each payer gives 2 * (1 + 3) = 8, so a self-drawn win against
    // three others brings 24.
    const int due = table.rule("difen", 1) * (1 + int(hit.size()));
    const auto add_score = [&](json& to, int score) {
        // The sum is made on ints because += on a json value appends to an array. Adding also lets
        // one discarder pay several winners in turn.
        to["currentScore"] = to["currentScore"].get<int>() + score;
    };
    for (int payer : is_own_tile(how) ? seats_after(seat) : std::vector{turn})
        add_score(result["users"][payer], -due), add_score(user, due);
}

// The winning tile leaves the place where it lay, but for one that he has drawn: his hand counts it.
int mahjong_dealer::take_winning_tile(int how, int winner) {
    player_tiles& giver = players[turn];
    if (how == ending::on_discard) {
        giver.discards.pop_back();
    } else if (how == ending::robbed_kong) {
        laid_meld& kong = *std::ranges::find_if(
            giver.melds, [&](auto& meld) { return meld.type == kong_type::added && meld.card == last.card; });
        // The robbed kong goes back to the pung it grew from, with its giver, and the count that
        // lay_own_kong() made is taken back.
        kong = {operation::pung, kong.card, kong.giver};
        --totals[turn]["huigangNum"];
        ++totals[turn]["dianPaoNum"];
    } else {
        // A winner who has drawn nothing is credited with the next tile of the wall, which stays
        // there.
        return players[winner].drawn ? players[winner].drawn : wall.front();
    }
    return last.card;
}

void mahjong_dealer::end_round(int how, const std::vector<int>& winners) {
    // This must come before result(), which copies hands, discards and melds as they then are. It
    // runs once, even for several winners, since they share the tile.
    const int card = winners.empty() ? 0 : take_winning_tile(how, winners.front());
    json made = result(how);
    made["discard"] = card;
    if (how == ending::on_discard || how == ending::robbed_kong) {
        made["discardUserId"] = table.user_at(turn);
        made["users"][turn]["billingDetails"] = how == ending::on_discard ? "点炮" : "被抢杠";
    }
    for (int seat : winners) {
        add_win(made, seat, how, card);
        table.push("SEND_USER_HUCARD", {{"userId", table.user_at(seat)},
                                        {"discardUserId", made["discardUserId"]},
                                        {"huResult", how},
                                        {"discard", card}});
        record_step(step::win, {{"huUserId", table.user_at(seat)}}, false);
    }
    // The first winner deals next; a round without one leaves the banker in place.
    next_banker = winners.empty() ? banker : winners.front();

    dictate(made, read_object(table.room.switches, "result"));
    table.room.switches.erase("result");
    std::vector<std::int64_t> scores;
    // Read after dictate(), so that a dictated score is the one settled. The key is then erased,
    // or push_result() would lay it over the row that the table gives.
    for (json& user : made["users"]) scores.push_back(user["currentScore"]), user.erase("currentScore");
    table.settle(scores);
    push_result(std::move(made));
    table.end_round(is_own_tile(how) ? winners.front() : -1);
}

// Nothing is settled here, and a dictated result stays in the switches for a round that is played
// out.
void mahjong_dealer::break_off() { push_result(result(ending::dissolved)); }

void mahjong_dealer::push_result(json made) {
    for (int seat = 0; seat < table.seats(); ++seat) {
        // The table's row comes first and the round's fields go over it, so the round wins where
        // both have a key.
        json whole = table.user(seat);
        whole.update(made["users"][seat]);
        made["users"][seat] = std::move(whole);
    }
    table.push("SEND_ROUND_RECORD", made);
    record_step(step::result, std::move(made), false);
}

// The counts run over all rounds, as only the constructor sizes them and deal() leaves them alone.
void mahjong_dealer::add_totals(json& user, int seat) const {
    for (const auto& [name, count] : totals[seat]) user[name] = count;
}

}  // namespace lumora::mahjong_rules
