// From the first ready to the final result.
#include <numeric>

#include "stand_in/hall.h"
#include "stand_in/table/table.h"

namespace lumora {

using nlohmann::json;

namespace {

constexpr double matching_seconds = 2;  // for the opening of a coin match
constexpr int first_playback_code = 100001;
constexpr int bankrupt = 2;

// What a coin table has still to say when the client plays at the next one.
struct last_words {
    int gameId = 0;
    json final_result = {};
};

// Counts all rounds kept so far: after rooms of 4 and 1 rounds the next code is 100006. Codes stay
// unique as long as no record is removed, and the code must be taken before its round is added.
int next_playback_code(const stand_in_hall& hall) {
    int code = first_playback_code;
    for (const kept_room& room : hall.records) code += int(room.rounds.size());
    return code;
}

}  // namespace

// Takes the fee and marks the seat ready. Asking again when ready costs nothing and only repeats
// the announcement. The last player to get ready starts the round from within this call.
std::optional<refusal> stand_in_table::get_ready(int which) {
    if (phase == phases::starting) return {};  // the deal answers it
    if (running()) return refusal{"USER_REARY_ERROR", "游戏已经开始"};
    if (which == viewer() && switched("refuses_ready"))
        return refuse_once("refuses_ready", "USER_REARY_ERROR");
    auto& coin = player_at(which).coin;
    if (!seat(which).ready) {
        // The limit is checked before the fee is taken, so a refused player keeps all his coins.
        if (coin < rule("minCoinLimit")) return refusal{"ENOUGH_ERROR", "金币不足"};
        coin -= rule("revenue");
        seat(which).ready = true;
    }
    push("SEND_USER_READY",
         {{"userId", user_at(which)}, {"state", 1}, {"coin", coin}, {"zhuangPos", -1}, {"users", users()}});
    if (std::ranges::all_of(places, &table_seat::ready)) start();
    return {};
}

// A coin match with a client waits two seconds before the deal; all other rounds begin at once.
// The clock that would make everybody ready is stopped first, since it has nothing left to do.
void stand_in_table::start() {
    phase = phases::starting;
    later.cancel(ready_clock);
    if (ways.announces_start) push("SEND_GAME_READY_START");
    if (!is_coin_match() || !line) return begin_round();
    after(matching_seconds, [this] { begin_round(); });
    if (!switched("calls_off")) return;
    // Halfway through the matching time a player other than the client leaves. leave() reads the
    // switch to call off the start, so the switch may be erased only afterwards; then the next
    // start goes through.
    after(matching_seconds / 2, [this] {
        const int leaver = viewer() == 0 ? seats() - 1 : 0;
        leave(leaver);
        hold(leaver, false);  // and the next one may come
        room.switches.erase("calls_off");
    });
}

// Drops the pending deal. A round counts only once begin_round() has run, so currentRound tells
// whether the table goes back to waiting or to the pause between rounds.
void stand_in_table::call_off() {
    for (auto delay : std::exchange(round_delays, {})) later.cancel(delay);
    phase = room.currentRound > 0 ? phases::between : phases::waiting;
}

void stand_in_table::begin_round() {
    phase = phases::playing;
    ++room.currentRound;
    // Ready is cleared without put_back(), so from here on the fee is spent.
    for (table_seat& place : places) place.ready = false, place.currentScore = 0, place.fengding = 0;
    // Must come before the deal, which belongs to the new record.
    forget_record();
    repeat_last_words();
    cards->deal();
    changed();
}

// Skips get_ready(), so the first round costs no fee and asks for no minimum of coins.
void stand_in_table::start_with_bots() {
    while (room.seated() < seats()) seat_bot();
    begin_round();
}

void stand_in_table::play_out() {
    // Set before anything happens, because it keeps the hall's callbacks and the client's round
    // count out of a room played in advance.
    plays_out = true;
    room.bots_come = true;
    start_with_bots();
    later.run_out();
    if (!is_over()) throw std::logic_error("the bots of room " + std::to_string(room.tableId) + " got stuck");
}

card_pile stand_in_table::shuffle(std::vector<int> all) {
    // The stacked cards are handed over and emptied, so they shape one deal only.
    return {std::move(all), std::exchange(room.stacked, {}), luck};
}

void stand_in_table::record(json element) { content.push_back(std::move(element)); }

void stand_in_table::forget_record() { content = json::array(); }

// Delays made here belong to the round: stop_play() and call_off() cancel them all. What must
// outlive a round goes to the clock directly.
void stand_in_table::after(double seconds, std::function<void()> call) {
    round_delays.push_back(later.after(seconds, std::move(call)));
}

// Books the result of a round. The scores come by seat and must cancel out; cap_losses() keeps
// that true for coins. Play is stopped before any score is written.
void stand_in_table::settle(std::vector<std::int64_t> scores) {
    if (std::ssize(scores) != seats() || std::reduce(scores.begin(), scores.end()) != 0)
        throw std::logic_error("the scores of a round must add up to zero");
    stop_play();
    if (is_coin_match()) cap_losses(scores);
    for (int which = 0; which < seats(); ++which) {
        seat(which).currentScore = scores[which];
        seat(which).totalScore += scores[which];
        if (is_coin_match()) player_at(which).coin += scores[which];
    }
}

// What a loser can't pay, the winners go without, the greatest first.
void stand_in_table::cap_losses(std::vector<std::int64_t>& scores) {
    // With coins of 100, 5000, 5000 and scores of -300, 200, 100, the loser pays only 100. The
    // missing 200 is taken from the greatest gain, which leaves -100, 0, 100.
    std::int64_t unpaid = 0;
    for (int which = 0; which < seats(); ++which) {
        const std::int64_t left = player_at(which).coin + scores[which];
        if (left >= 0) continue;
        scores[which] -= left;
        unpaid -= left;
        seat(which).fengding = bankrupt;
    }
    // Ends because the scores add up to zero: the gains together are at least as large as what is
    // unpaid.
    while (unpaid > 0) {
        auto& gain = *std::ranges::max_element(scores);
        const std::int64_t forgone = std::min(gain, unpaid);
        gain -= forgone;
        unpaid -= forgone;
    }
}

void stand_in_table::stop_play() {
    await({});
    for (auto delay : std::exchange(round_delays, {})) later.cancel(delay);
    phase = phases::between;
    for (int which = 0; which < seats(); ++which)
        if (switched("quiet_auto_end") && !switched("omits_defaults"))
            seat(which).isAuto = false;  // the result says so
        else if (seat(which).isAuto)
            set_auto(which, false);
}

// The round is recorded first, since the final result and the closing of the table build on it.
// Then the room is paid for, the client's round is counted, and the table finishes, closes or
// waits for the next round.
void stand_in_table::end_round(int self_drawn_by) {
    keep_round();
    // The price is set to zero as it is taken, so the owner pays once, after the first round.
    if (room.price) hall.players.at(room.owner).diamond -= std::exchange(room.price, 0);
    if (const int mine = room.seat_of(hall.my_id); mine >= 0 && !plays_out)
        hall.round_played(is_coin_match(), mine == self_drawn_by);
    if (is_last_round()) return finish();
    if (is_coin_match() && switched("game_over_for_coins")) push("SEND_GAME_OVER", final_result());
    if (is_coin_match() && switched("late_game_over"))
        hall.ledger<last_words>() = {room.gameId, final_result()};
    // A coin table without a client has nobody to go on for.
    if (is_coin_match() && (!line || switched("hangs_up"))) return close();
    changed();
    stir_bots();
    if (const int seconds = rule("autoReady"); seconds > 0)
        ready_clock = later.after(seconds, [this] {
            // The last one to get ready may begin the round, and then the loop must stop.
            for (int which = 0; which < seats() && !in_round(); ++which)
                if (user_at(which) && !seat(which).ready) get_ready(which);
        });
}

void stand_in_table::keep_round() {
    const auto now = std::int64_t(the_world().wall());
    // The first round at these seats opens the record and later ones add to it. The pointer is
    // held between rounds, so hall.records must not move its elements when it grows.
    if (!kept)
        kept = &hall.records.emplace_back(kept_room{.seq = int(hall.records.size()) + 1,
                                                    .tableId = room.tableId,
                                                    .gameId = room.gameId,
                                                    .agId = room.agId,
                                                    .ruleId = room.ruleId,
                                                    .owner = room.owner,
                                                    .matchType = rule("matchType"),
                                                    .gameInfo = room.gameInfo,
                                                    .time = now});
    kept_round round{
        room.currentRound, next_playback_code(hall), now, {}, std::exchange(content, json::array())};
    for (const table_seat& place : places) round.scores.push_back(place.currentScore);
    kept->rounds.push_back(std::move(round));
    // Overwritten after each round, so the list shows the latest totals.
    kept->users = users();
    if (hall.on_round_kept && !plays_out) hall.on_round_kept(*kept);
}

json stand_in_table::final_result() const {
    json result = snapshot();
    result["time"] = time_text();
    for (json& player : result["users"]) cards->add_totals(player, player["position"]);
    return result;
}

void stand_in_table::repeat_last_words() {
    auto& [game, result] = hall.ledger<last_words>();
    // The result waits in the ledger until a table of the same game has a client. It is taken out
    // there, so it is told once.
    if (!line || game != room.gameId) return;
    after(1, [this, late = std::exchange(result, {})] {
        if (!late.is_null()) push("SEND_GAME_OVER", late);
    });
}

void stand_in_table::finish() {
    // A vote still open is ended before the final result goes out.
    if (votes()) end_vote(0, 0);
    push("SEND_GAME_OVER", final_result());
    // There is no record when the room ends before its first round.
    if (kept) kept->dissolved = dissolved;
    close();
}

}  // namespace lumora
