/*
 * Plays rounds of Chu Dadi at one table. deal() hands out the cards and settles who opens; take()
 * checks a move and then passes the turn or ends the round; choose() picks a move from the same
 * state. Two fields steer a round: on_turn is the one seat that may move, standing the seat whose
 * cards must be beaten, and when they are equal that seat leads afresh. Plays are recorded with
 * all hands open, but pushed with only the viewer's own hand open.
 */
#include "stand_in/chudadi/dealer.h"

#include "chudadi/rules/cards.h"
#include "stand_in/chudadi/choice.h"
#include "stand_in/chudadi/scoring.h"
#include "stand_in/table/poker_cards.h"
#include "stand_in/table/table.h"
#include "table/cards/poker_state.h"
#include "table/cards/recorded_hands.h"

namespace lumora {

using nlohmann::json;

namespace {

using CDD::diamond_3;

constexpr double deal_seconds = 1.3;
enum act { sendcard = 0, outcard = 4, pass = 5, yaobuqi = 6, gameend = 7 };

class chudadi_dealer final : public dealer {
public:
    // The totals are sized once and deal() leaves them alone, so they add up over all rounds of
    // this dealer.
    explicit chudadi_dealer(stand_in_table& table) : dealer(table), totals(table.seats()) {}

    // The hands must be filled before holder_of() can look for diamond_3. Where that card does not
    // decide, the last winner opens, which is seat 0 in the first round.
    void deal() override {
        card_pile pile = table.shuffle(pack_of_cards(false));
        hands.clear();
        for (int seat = 0; seat < table.seats(); ++seat)
            hands.push_back(pile.take(seat, CDD::every_card_num));
        played.assign(table.seats(), {});
        standing = careless = -1;
        on_turn = leader = diamond_3_leads() ? holder_of(diamond_3) : last_winner;

        table.push("SEND_CARDS", table.snapshot_with_play());
        table.record(with_open_hands(table.snapshot()));
        table.record({{"act", sendcard}, {"userId", table.user_at(leader)}});
        table.await({leader}, deal_seconds);
    }

    // An empty result means that the move was accepted. Between rounds on_turn is -1, so no seat
    // gets past the first check.
    std::optional<refusal> take(int seat, const table_message& move) override {
        if (seat != on_turn) return refusal{"USER_DISCARD_NO_PASS_ERROR"};
        if (move.cmd == "PASS_PAI") return take_pass(move.body.value("score", 0));
        if (move.cmd == "DIS_CARD") return take_play(read_cards(move.body, "outCard"));
        return refusal{"DISCARD_ERROR"};
    }

    // With nothing to beat it asks for a lead, which must contain diamond_3 while that is still
    // due. An empty choice becomes a pass with score 1, which take_pass() records as yaobuqi.
    table_message choose(int seat) const override {
        const card_bytes cards = leads() ? cdd_lead(hands[seat], must_show() ? diamond_3 : 0, next_has_one())
                                         : cdd_first_hint(hands[seat], to_beat(), next_has_one());
        if (cards.empty()) return {"PASS_PAI", {{"score", 1}}};
        return {"DIS_CARD", {{"outCard", cards}}};
    }

    // Adds the round to a snapshot as `viewer` may see it: his own cards, and backs for the other
    // hands. discardPos is -1 until somebody has played.
    void show(json& snapshot, int viewer) const override {
        if (!table.running()) return;
        snapshot.update({{"zhuangPos", leader}, {"discardPos", standing}, {"nextDiscardPos", on_turn}});
        if (standing < 0 && table.switched("dealt_state")) snapshot["state"] = poker_state::callscore;
        for (int seat = 0; seat < table.seats(); ++seat)
            snapshot["users"][seat].update(
                {{"handCards", seen_by(viewer, seat)}, {"changeCards", played[seat]}});
    }

    // Sends a result with empty bills, no winner and nobody liable, and leaves scores and totals
    // as they were. push_result() sets on_turn to -1, so a second call does nothing.
    void break_off() override {
        if (on_turn >= 0) push_result(std::vector<cdd_bill>(table.seats()), -1, -1);
    }

    void add_totals(json& user, int seat) const override {
        user.update({{"victoryCount", totals[seat].victoryCount}, {"lumpSum", totals[seat].lumpSum}});
    }

private:
    // ---- how things stand

    bool diamond_3_leads() const { return table.seats() == 4 && table.rule("priority") == 0; }
    // Holds for the first play of a round only: any accepted play sets standing, and a pass cannot
    // come first.
    bool must_show() const { return standing < 0 && diamond_3_leads(); }
    // If seat 2 plays and seats 3, 0 and 1 pass, the turn is back at 2, which equals standing:
    // nobody has beaten the play, and seat 2 may lead anything.
    bool leads() const { return standing < 0 || standing == on_turn; }
    // Empty cards stand for a free lead. leads() has to be asked first, since standing may be -1
    // and pass_turn() clears the standing play once the turn has come round to its owner.
    card_bytes to_beat() const { return leads() ? card_bytes() : played[standing]; }
    int next_seat() const { return (on_turn + 1) % table.seats(); }
    bool next_has_one() const { return hands[next_seat()].size() == 1; }
    card_bytes seen_by(int viewer, int seat) const {
        return viewer == seat ? hands[seat] : backs_of(hands[seat]);
    }

    // When nobody holds the card, the result is one past the last seat.
    int holder_of(int card) const {
        const auto holds = [&](const card_bytes& hand) { return std::ranges::count(hand, card) > 0; };
        return int(std::ranges::find_if(hands, holds) - hands.begin());
    }

    // Works on its own copy of the room. The hand is found by the user's position, so the order of
    // `users` does not matter.
    json with_open_hands(json room) const {
        for (json& user : room["users"])
            user["handCards"] = CDD::sortHoldCardTiles(hands[user["position"].get<int>()]);
        return room;
    }

    // ---- moves

    std::optional<refusal> take_pass(int cannot_beat) {
        // Whoever leads has to play, or the round could go round for ever without a card on the
        // table.
        if (leads()) return refusal{"USER_DISCARD_NO_PASS_ERROR"};
        // With chuFa at 1 a pass is refused as long as the hint finds a play. The false keeps the
        // next seat's number of cards out of this decision.
        if (table.rule("chuFa") == 1 && !cdd_first_hint(hands[on_turn], to_beat(), false).empty())
            return refusal{"DISCARD_ERROR_YC"};
        // Liability lasts for one move only. If seat 1 plays a low single before seat 2, and seat
        // 2 passes, seat 1 no longer pays when seat 3 goes out.
        careless = -1;
        const int user = table.user_at(on_turn);
        table.record({{"act", cannot_beat ? yaobuqi : pass}, {"userId", user}});
        // Sent before pass_turn(), because next_seat() counts from on_turn. nextPlayer is a seat,
        // whereas userId and lastPlayer are user ids.
        table.push("SEND_PASS_PAI",
                   {{"userId", user}, {"nextPlayer", next_seat()}, {"lastPlayer", table.user_at(standing)}});
        pass_turn();
        return {};
    }

    // All checks come before the first change, and the cards are taken from a copy of the hand, so
    // a refused play leaves the round untouched. The order of the checks decides which refusal is
    // given when several apply.
    std::optional<refusal> take_play(const card_bytes& cards) {
        card_bytes rest = hands[on_turn];
        if (!take_cards(rest, cards)) return refusal{"USER_NOT_HAVE_CARD"};
        if (!cdd_may_follow(cards, to_beat())) return refusal{"DISCARD_ERROR"};
        if (must_show() && !std::ranges::count(cards, diamond_3)) return refusal{"DISCARD_ERROR_F3"};

        // Compares with the front of the sorted hand, its highest card. It must read the hand
        // before the played card is taken out.
        const bool held_back = cards.size() == 1 && cards[0] != CDD::sortHoldCardTiles(hands[on_turn])[0];
        // Fetches the seat that the previous move made liable and stores the verdict on this move
        // in one step. The old value counts if this play empties the hand; the new one waits for
        // the next seat's move.
        const int liable = std::exchange(careless, held_back && next_has_one() ? on_turn : -1);
        hands[on_turn] = rest;
        played[standing = on_turn] = cards;
        // Has to run while on_turn is still the player and his cards are in `played`.
        tell_of_play();
        if (rest.empty())
            end_round(liable);
        else
            pass_turn();
        return {};
    }

    void tell_of_play() {
        const int user = table.user_at(on_turn);
        const card_bytes& cards = played[on_turn];
        json step{{"act", outcard}, {"outCardsUserId", user}, {"changeCards", cards}, {"outCards", cards}};
        for (int seat = 0; seat < table.seats(); ++seat)
            step["users"].push_back({{"position", seat}, {"handCards", hands[seat]}});
        table.record(std::move(step));
        table.push("SEND_DIS_CARD", {{"userId", user},
                                     {"handCards", seen_by(table.viewer(), on_turn)},
                                     {"outCards", cards},
                                     {"changeCards", cards},
                                     {"nextPlayer", hands[on_turn].empty() ? -1 : next_seat()},
                                     {"lastPlayer", user}});
    }

    // Clears what the next seat played a turn ago, so `played` shows only the current trick's
    // latest cards.
    void pass_turn() {
        on_turn = next_seat();
        played[on_turn].clear();
        table.await({on_turn});
    }

    // ---- the result

    void end_round(int liable) {
        const game_rules rules(table.room.gameInfo);
        // on_turn is still the seat that went out. It is kept as last_winner for the next deal,
        // since push_result() resets on_turn.
        const int winner = last_winner = on_turn;
        std::vector<cdd_bill> bills;
        for (int seat = 0; seat < table.seats(); ++seat) {
            const cdd_bill& bill = bills.emplace_back(bill_for(hands[seat], rules));
            // Factors 1 to 4 are counted in places 0 to 3: a loser with factor 3 adds one to
            // lumpSum[2]. at() throws for a factor outside that range.
            ++(seat == winner ? totals[seat].victoryCount : totals[seat].lumpSum.at(bill.by_count - 1));
        }
        table.settle(cdd_scores(bills, winner, liable, rules));
        push_result(bills, winner, liable);
        table.end_round();
    }

    void push_result(const std::vector<cdd_bill>& bills, int winner, int liable) {
        // From here on take() refuses every seat and break_off() has nothing left to end.
        on_turn = -1;
        json result = with_open_hands(table.snapshot());
        result.update({{"zhuangPos", leader},
                       {"winners", table.user_at(winner)},
                       {"isOver", table.is_last_round()},
                       {"time", table.time_text()}});
        // Bills are in seat order, so each is fetched by the user's position. With liable at -1
        // isChengBao is false for everybody.
        for (json& user : result["users"]) {
            const int seat = user["position"];
            user.update({{"billingDetails", bills[seat].billingDetails}, {"isChengBao", seat == liable}});
        }
        table.record({{"act", gameend}, {"userId", table.user_at(winner)}});
        table.push("SEND_PUSH_ROUND_RESULT", std::move(result));
    }

    struct counts {
        int victoryCount = 0;
        std::array<int, 4> lumpSum{};  // rounds lost, by the factor for the number of cards left
    };

    // Both by seat; `played` holds a seat's last play until its next turn, and is empty if it has
    // none.
    std::vector<card_bytes> hands, played;
    std::vector<counts> totals;
    int leader = 0, last_winner = 0;
    int on_turn = -1;   // none between rounds
    int standing = -1;  // whose play is to be beaten
    int careless = -1;  // has just played a single below his highest before a seat with one card
};

}  // namespace

std::unique_ptr<dealer> make_chudadi_dealer(stand_in_table& table) {
    return std::make_unique<chudadi_dealer>(table);
}

}  // namespace lumora
