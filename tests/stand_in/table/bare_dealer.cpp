/*
 * Plays rounds without cards. deal() pushes and records the table's snapshot with the banker, and
 * awaits a random seat if no client is there. take() accepts only WIN: it settles the scores,
 * pushes the result, makes the winner the banker and ends the round. The result therefore still
 * names the banker of the round that was played.
 */
#include "stand_in/table/table.h"

namespace lumora {

using nlohmann::json;

namespace {

class bare_dealer final : public dealer {
public:
    using dealer::dealer;

    void deal() override {
        json begun = table.snapshot();
        begun["zhuangPos"] = banker;
        table.push("SEND_CARDS", begun);
        table.record(begun);
        if (!table.has_client()) table.await({table.luck.below(table.seats())});
    }

    std::optional<refusal> take(int seat, const table_message& move) override {
        if (move.cmd != "WIN") return refusal{"DISCARD_ERROR", "这张桌子没有牌"};
        const int stake = table.rule("difen", 1);
        std::vector<std::int64_t> scores(table.seats(), -stake);
        // With a stake of 2 at 4 seats the winner gets 6 and the others lose 2 each, so the scores
        // add up to 0.
        scores[seat] = stake * (table.seats() - 1);
        table.settle(scores);
        push_result();
        banker = seat;
        table.end_round();
        return {};
    }

    table_message choose(int) const override { return {"WIN"}; }
    void show(json& snapshot, int) const override { snapshot["zhuangPos"] = banker; }
    void break_off() override { push_result(); }

private:
    void push_result() {
        json result = table.snapshot();
        result.update(
            {{"zhuangPos", banker}, {"isOver", table.is_last_round()}, {"time", table.time_text()}});
        table.push("SEND_ROUND_RECORD", result);
    }

    int banker = 0;
};

}  // namespace

std::unique_ptr<dealer> make_bare_dealer(stand_in_table& table) {
    return std::make_unique<bare_dealer>(table);
}

}  // namespace lumora
