#include "stand_in/doudizhu/dealer.h"

#include "core/wire/read_json.h"
#include "doudizhu/messages/moves.h"
#include "stand_in/doudizhu/round.h"
#include "stand_in/hall.h"
#include "stand_in/table/poker_cards.h"
#include "stand_in/table/table.h"
#include "table/cards/poker_state.h"
#include "table/cards/recorded_hands.h"

namespace lumora {

using nlohmann::json;

namespace {

// Three hands of 17 and a bottom of 3 make 54 cards; with two seats only 37 are dealt. The random
// wild card is drawn from as many values as there are ranks.
constexpr int hand_size = 17, bottom_size = 3, ranks = 13;
constexpr double deal_seconds = 2.2, choice_seconds = 4;

// Sums over all rounds of the room. As maxScore starts at 0, a seat that never rises above that
// keeps 0.
struct seat_totals {
    std::int64_t maxScore = 0;
    int totalBomb = 0, victoryCount = 0, failureCount = 0;
};

class doudizhu_dealer final : public dealer {
public:
    explicit doudizhu_dealer(stand_in_table& table) : dealer(table), totals(table.seats()) {}

    void deal() override;
    std::optional<refusal> take(int seat, const table_message& move) override;
    table_message choose(int seat) const override;
    void show(json& snapshot, int viewer) const override;
    void break_off() override { push_result(); }
    void add_totals(json& user, int seat) const override;
    void note_auto(int seat, bool on) override;

private:
    using stages = ddz_round::stages;

    void shuffle();
    void push_deal();
    void called(int seat, int score);
    void name_landlord();
    void begin_play();
    void open_a_bots_hand();
    void played(int seat, const card_bytes& cards);
    void passed(int seat, bool cannot_beat);
    void end();
    std::vector<std::int64_t> scores();
    void push_result();

    void note(ddz_step kind, json step = json::object());
    // For two, the base is the multiplier that robbing has built up, such as 8 after four calls;
    // otherwise it is the highest call.
    int difen() const { return round.for_two() ? round.times : round.highest_call; }
    card_bytes hand_for(int viewer, int seat) const;
    json with_all_hands(json users) const;

    ddz_round round;
    // Sized once, when the dealer is built, and left alone by shuffle, so that it adds up from
    // round to round.
    std::vector<seat_totals> totals;
    bool choosing = false;   // whether to show one's hand, between calls and play
    int opened = -1;         // the seat that has shown its hand in this round,
    bool lies_open = false;  // until its next play
};

// ---- the deal

void doudizhu_dealer::deal() {
    // The order counts: the message must show the hands that shuffle has just made, and the old
    // record must go before the full snapshot becomes the first entry of the new one. After a
    // round that nobody called, this also drops the calls noted so far.
    shuffle();
    push_deal();
    json room = table.snapshot();
    room["users"] = with_all_hands(room["users"]);
    if (table.is_coin_match())  // replays read only `totalScore`
        for (json& user : room["users"]) user["totalScore"] = user["coin"];
    table.forget_record();
    table.record(std::move(room));
    note(ddz_step::sendcard);
    table.await({round.turn}, deal_seconds);
}

void doudizhu_dealer::shuffle() {
    card_pile pile = table.shuffle(pack_of_cards(true));
    // A new ddz_round clears calls, bombs and landlord in one go, so a field added there needs no
    // reset here. A maxBomb of 0 lets 3 bombs count, one of 2 lets 5.
    round = {.most_bombs = 3 + table.rule("maxBomb")};
    for (int seat = 0; seat < table.seats(); ++seat) round.seats.push_back({pile.take(seat, hand_size)});
    round.bottom = pile.take("bottom", bottom_size);
    // The random seat is drawn even if "first" is set, since arguments are evaluated before the
    // call; so the switch does not shift the draws that follow. The same holds for "wild" below.
    round.turn = read_int(table.room.switches, "first", table.luck.below(table.seats()));
    if (table.rule("hasLaizi"))
        round.wild_card = read_int(table.room.switches, "wild", 1 + table.luck.below(ranks));
    opened = -1;
    choosing = lies_open = false;
}

void doudizhu_dealer::push_deal() {
    json dealt = table.snapshot();
    show(dealt, table.viewer());
    // During the calls show gives no zhuangPos; here it carries the seat that calls first.
    dealt["zhuangPos"] = round.turn;
    if (round.for_two()) {
        // One random card of the first caller is named along with its place in the hand, even
        // where the hand itself goes out as backs.
        const int place = table.luck.below(hand_size);
        dealt.update({{"piaoPai", round.seats[round.turn].hand[place]}, {"piaoPaiPosition", place}});
    }
    table.push("SEND_CARDS", std::move(dealt));
    // Only the message is sent; neither the round nor the record learns of it.
    if (table.switched("stray_auto") && !table.is_coin_match())
        table.push("SEND_AUTO_STATE", {{"userId", table.hall.my_id}, {"isAuto", true}});
}

// ---- moves

std::optional<refusal> doudizhu_dealer::take(int seat, const table_message& move) {
    const int score = read_int(move.body, "score");
    // Comes before the command is looked at, so that no move of any kind gets through until
    // begin_play has cleared the flag.
    if (choosing) return refusal{"WAITING_RESPONSE", "等待其他玩家响应"};
    if (move.cmd == "USER_QDZ") {
        if (auto refused = round.call(seat, score)) return refused;
        called(seat, score);
    } else if (move.cmd == "DIS_CARD") {
        const card_bytes cards = read_cards(move.body, "outCard");
        if (auto refused = round.play(seat, cards)) return refused;
        played(seat, cards);
    } else if (move.cmd == "PASS_PAI") {
        if (auto refused = round.pass(seat)) return refused;
        // A score of 1 says that the player has nothing to beat the play with, rather than that he
        // declines to; choose sends it for bots.
        passed(seat, score == 1);
    } else {
        return refusal{"USER_MP_ERROR", "当前游戏模式不支持明牌"};
    }
    return {};
}

// The seat is not needed, as the bots' functions look at round.turn. The answer has the same form
// as a player's message, so take can handle both alike.
table_message doudizhu_dealer::choose(int) const {
    if (round.stage == stages::calling) return {"USER_QDZ", {{"score", bots_call(round)}}};
    const card_bytes cards = bots_play(round);
    if (cards.empty()) return {"PASS_PAI", {{"score", 1}}};
    return {"DIS_CARD", {{"outCard", cards}}};
}

void doudizhu_dealer::called(int seat, int score) {
    // The round has already accepted the call, so the figures sent are those after it.
    table.push("SEND_USER_QDZ", {{"round", table.room.currentRound},
                                 {"position", seat},
                                 {"score", score},
                                 {"difen", difen()},
                                 {"passPaiCount", round.conceded},
                                 {"nextPosition", round.after(seat)}});
    note(ddz_step::roblord, {{"userId", table.user_at(seat)}, {"score", score}});
    // The last call is pushed before this, so the viewer sees it ahead of the new cards. The
    // number of the round stays the same.
    if (round.stage == stages::nobody_called) return deal();
    if (round.stage == stages::playing)
        name_landlord();
    else
        table.await({round.turn});
}

void doudizhu_dealer::name_landlord() {
    // Both the message and the recorded step start from these fields. They differ in the
    // landlord's hand: the message has it as the viewer may see it, the record always in full.
    const json found{{"godCard", round.wild_card}, {"leftCards", round.bottom}};
    json told = found, step = found;
    told.update({{"round", table.room.currentRound},
                 {"position", round.landlord},
                 {"difen", difen()},
                 {"lordHandCards", hand_for(table.viewer(), round.landlord)}});
    step.update({{"zhuangPos", round.landlord}, {"handCards", round.seats[round.landlord].hand}});
    table.push("SEND_USER_QDZ2", std::move(told));
    note(ddz_step::surelord, std::move(step));
    choosing = table.rule("showAll") == 1 && table.switched("slow_choice");
    if (!choosing) return begin_play();
    // Nobody is awaited during the choice, and take refuses whatever comes. The delayed call uses
    // this dealer, which therefore has to live until then.
    table.await({});
    table.after(choice_seconds, [this] { begin_play(); });
}

void doudizhu_dealer::begin_play() {
    choosing = false;
    if (table.rule("showAll") == 1) open_a_bots_hand();
    table.await({round.turn});
}

void doudizhu_dealer::open_a_bots_hand() {
    // The seat after the viewer's opens its hand, so it is never the viewer's own. A viewer below
    // 0 counts as seat 0 here.
    opened = round.after(std::max(table.viewer(), 0));
    lies_open = true;
    table.push("SEND_USER_MP2",
               {{"start", 1}, {"showAll", 1}, {"position", opened}, {"cards", round.seats[opened].hand}});
    note(ddz_step::showall, {{"userId", table.user_at(opened)}});
}

void doudizhu_dealer::played(int seat, const card_bytes& cards) {
    // Cleared before the pushes, so a snapshot made from now on no longer marks the hand as open.
    // The seat stays in opened for the result.
    if (seat == opened) lies_open = false;
    table.push("SEND_DIS_CARD", {{"userId", table.user_at(seat)},
                                 {"handCards", hand_for(table.viewer(), seat)},
                                 {"outCards", cards},
                                 {"changeCards", round.to_beat()},
                                 {"nextPlayer", round.turn},
                                 {"lastPlayer", table.user_at(seat)},
                                 {"currTimes", round.times}});
    json hands = json::array();
    // Bare positions are enough, since with_all_hands looks up each hand by that field alone.
    for (int each = 0; each < table.seats(); ++each) hands.push_back({{"position", each}});
    note(ddz_step::outcard, {{"outCardsUserId", table.user_at(seat)},
                             {"outCards", cards},
                             {"changeCards", round.to_beat()},
                             {"users", with_all_hands(std::move(hands))},
                             {"curTimes", round.times},
                             {"sringInfo", round.springInfo}});
    if (round.stage == stages::over)
        end();
    else
        table.await({round.turn});
}

void doudizhu_dealer::passed(int seat, bool cannot_beat) {
    const json who{{"userId", table.user_at(seat)}};
    json told = who;
    // After a pass lastPlayer is the one whose play still stands, not the one who passed; in
    // played it is the seat that has just laid cards.
    told.update({{"nextPlayer", round.turn}, {"lastPlayer", table.user_at(round.standing)}});
    table.push("SEND_PASS_PAI", std::move(told));
    // Coin matches record a plain pass in either case.
    note(cannot_beat && !table.is_coin_match() ? ddz_step::yaobuqi : ddz_step::pass, who);
    table.await({round.turn});
}

// ---- the end

void doudizhu_dealer::end() {
    // Settling comes first, because the totals read currentScore and the result takes a snapshot.
    // The last step is noted before end_round, so that it still belongs to this round's record.
    table.settle(scores());
    for (int seat = 0; seat < table.seats(); ++seat) {
        seat_totals& sum = totals[seat];
        sum.maxScore = std::max(sum.maxScore, table.seat(seat).currentScore);
        sum.totalBomb += round.seats[seat].bombs;
        // A seat wins if being the landlord agrees with the landlord's winning. If seat 1 is a
        // landlord who lost, seat 1 gets a failure (true against false) and the others a victory
        // (false against false).
        ++((seat == round.landlord) == round.landlord_won ? sum.victoryCount : sum.failureCount);
    }
    push_result();
    note(ddz_step::gameend, {{"curTimes", round.times}, {"springInfo", round.springInfo}});
    table.end_round();
}

// Nobody wins more coins than he holds; that nobody loses more is the table's care.
std::vector<std::int64_t> doudizhu_dealer::scores() {
    const int farmers = table.seats() - 1;
    std::vector<std::int64_t> gains(table.seats());
    for (int farmer = 0; farmer < table.seats(); ++farmer) {
        if (farmer == round.landlord) continue;
        const int winner = round.landlord_won ? round.landlord : farmer;
        std::int64_t amount = std::int64_t{round.worth()} * table.rule("difen", 1);
        // A winning landlord's coins are split into one limit for each farmer, rounded down, so
        // that the sum stays within what he holds. With 1000 coins and two farmers, an amount of
        // 600 is cut to 500 from each. A winning farmer has a limit of his own. Every gain is
        // matched by an equal loss, so the scores add up to zero.
        const std::int64_t most = table.player_at(winner).coin / (round.landlord_won ? farmers : 1);
        if (table.is_coin_match() && amount > most) {
            amount = most;
            table.seat(winner).fengding = ddz::fengding::capped;
        }
        gains[winner] += amount;
        gains[round.landlord_won ? farmer : round.landlord] -= amount;
    }
    return gains;
}

void doudizhu_dealer::push_result() {
    json result = table.snapshot();
    result["users"] = with_all_hands(result["users"]);
    // Marks the seat even after it has played, unlike show, which does so only while the hand lies
    // open.
    if (opened >= 0) result["users"][opened]["showAll"] = 1;
    // A round may be broken off during the calls; there is no landlord then, and zhuangPos is -1.
    result.update({{"winners", int(round.landlord_won)},
                   {"zhuangPos", round.stage == stages::calling ? -1 : round.landlord},
                   {"springInfo", round.springInfo},
                   {"currBaseScore", round.for_two() ? round.conceded : round.highest_call},
                   {"currTimes", round.times},
                   {"isOver", table.is_last_round()},
                   {"time", table.time_text()}});
    table.push("SEND_PUSH_ROUND_RESULT", std::move(result));
}

void doudizhu_dealer::add_totals(json& user, int seat) const {
    const seat_totals& sum = totals[seat];
    user.update({{"maxScore", sum.maxScore},
                 {"totalBomb", sum.totalBomb},
                 {"victoryCount", sum.victoryCount},
                 {"failureCount", sum.failureCount}});
}

// ---- what is shown and kept

void doudizhu_dealer::show(json& snapshot, int viewer) const {
    if (!table.running()) return;
    for (int seat = 0; seat < table.seats(); ++seat) {
        snapshot["users"][seat].update({{"handCards", hand_for(viewer, seat)},
                                        {"handCardsSize", round.seats[seat].hand.size()},
                                        {"changeCards", round.seats[seat].shown},
                                        {"showAll", int(seat == opened && lies_open)}});
        // Overwrites what was set just above: a single 0 in place of the hand, and no size.
        if (seat != viewer && table.switched("short_hands") && table.is_coin_match())
            snapshot["users"][seat].update({{"handCards", card_bytes{0}}, {"handCardsSize", nullptr}});
        snapshot["callScoreInfo"].push_back(round.seats[seat].call);
    }
    if (round.for_two())
        snapshot.update({{"passPaiCount", round.conceded}, {"beilv", round.times}});
    else
        snapshot.update({{"currBaseScore", round.highest_call}, {"currTimes", round.times}});

    // Returns early, so that landlord, bottom and wild card stay out of the snapshot until the
    // calls are over.
    if (round.stage == stages::calling)
        return snapshot.update({{"state", poker_state::callscore}, {"curQDZPos", round.turn}});
    snapshot.update({{"zhuangPos", round.landlord},
                     {"leftCards", round.bottom},
                     {"godCard", round.wild_card},
                     {"discardPos", round.standing},
                     {"nextDiscardPos", round.turn}});
    // Replaces the nextDiscardPos set just before, as nobody may play yet.
    if (choosing) snapshot.update({{"state", poker_state::opencard}, {"nextDiscardPos", -1}});
}

card_bytes doudizhu_dealer::hand_for(int viewer, int seat) const {
    const bool named = table.switched("open_deal") && table.rule("showAll") != 1;
    // The condition is the whole of "viewer == seat || named". Backs keep the number of cards: a
    // closed hand of 17 becomes 17 zeros.
    return viewer == seat || named ? round.seats[seat].hand : backs_of(round.seats[seat].hand);
}

json doudizhu_dealer::with_all_hands(json users) const {
    // Goes by the position field, not by the place in the array, so each user must have one. The
    // users come in as a copy.
    for (json& user : users) user["handCards"] = round.seats.at(user["position"]).hand;
    return users;
}

// Each edition numbers the steps its own way, and records only those that it has.
void doudizhu_dealer::note(ddz_step kind, json step) {
    const auto kinds = (table.is_coin_match() ? ddz_coin_match : ddz_room_card).record_operatortype;
    const auto known = std::ranges::find(kinds, kind);
    if (known == kinds.end()) return;
    // The act is the step's place in the edition's list, so reordering that list changes what is
    // recorded. A kind that is not in it has been dropped above without a word.
    step["act"] = known - kinds.begin();
    table.record(std::move(step));
}

void doudizhu_dealer::note_auto(int seat, bool on) {
    note(on ? ddz_step::trusteeship : ddz_step::cancel_auto, {{"userId", table.user_at(seat)}});
}

}  // namespace

std::unique_ptr<dealer> make_doudizhu_dealer(stand_in_table& table) {
    return std::make_unique<doudizhu_dealer>(table);
}

}  // namespace lumora
