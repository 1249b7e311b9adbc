// The vote on dissolving a room. Bots agree, and so does who stays silent.
#include "core/games/catalogue.h"
#include "stand_in/table/table.h"

namespace lumora {

namespace {
constexpr int agrees = 1;
constexpr int by_vote = 1, failed = 2, by_club = 4;  // `res`
}  // namespace

std::optional<refusal> stand_in_table::apply(int which) {
    if (votes()) return refusal{"DISMISS_TABLE_ERROR", "已经有人申请解散"};
    if (is_coin_match()) return refusal{"DISMISS_TABLE_ERROR", "金币场不能解散"};
    // From here on votes() is true, since it only looks for an applicant above 0.
    vote.applicant = user_at(which);
    vote.since = std::int64_t(the_world().wall() * 1000);
    // Runs out only if nobody has refused and somebody is silent, and then counts as consent.
    vote.limit = later.after(vote_seconds, [this] { dissolve(by_vote); });
    // The applicant's own vote is given, so with three players two more are needed.
    seat(which).agree = agrees;
    push("SEND_APPLY_DISMISS", announced_vote());
    stir_voters();
    return {};
}

nlohmann::json stand_in_table::announced_vote() const {
    return {{"userId", vote.applicant},
            {"applicant", vote.applicant},
            {"agree", agrees},
            {"applyTime", vote_seconds},
            {"startApplyTime", vote.since}};
}

std::optional<refusal> stand_in_table::answer_vote(int which, int agree) {
    // A seat votes once: what it has answered stays until the vote ends.
    if (!votes() || seat(which).agree) return refusal{"AGREE_DISMISS_TABLE_ERROR", "现在不能表决"};
    seat(which).agree = agree;
    push("SEND_AGREE_DISMISS", {{"userId", user_at(which)}, {"applicant", vote.applicant}, {"agree", agree}});
    // One refusal ends the vote at once. Consent is counted against those who sit, not against all
    // seats, so a free seat does not hold it up.
    if (agree != agrees)
        end_vote(failed, user_at(which));
    else if (std::ranges::count(places, agrees, &table_seat::agree) == room.seated())
        dissolve(by_vote);
    return {};
}

void stand_in_table::stir_voters() {
    // There is one planned bot vote at a time, however often this is called.
    later.cancel(vote.next_voter);
    if (!votes()) return;
    vote.next_voter = later.after(room.pace, [this] {
        for (int which = 0; which < seats(); ++which)
            if (acts_alone(which) && !seat(which).agree) {
                // One bot answers, then the next is planned a pace later. If this answer has ended
                // the vote, the call below finds none and the chain stops.
                answer_vote(which, agrees);
                return stir_voters();
            }
    });
}

void stand_in_table::end_vote(int res, int refuser) {
    // Sent before the vote is cleared, while the applicant is still known.
    push("SEND_DISMISS_RESULT", {{"applicant", vote.applicant}, {"res", res}, {"notAgreeUserId", refuser}});
    later.cancel(vote.limit);
    // The announcement is built now for the same reason, and sent a second after the vote has
    // ended.
    if (switched("repeats_vote"))
        later.after(1, [this, again = announced_vote()] { push("SEND_APPLY_DISMISS", again); });
    vote = {};
    // Otherwise the old answers would bar these seats from the next vote.
    for (table_seat& place : places) place.agree = 0;
}

// Only mahjong's servers tell who has done it.
void stand_in_table::dissolve_by_club() { dissolve(gt::isMjGame(room.gameId) ? by_club : by_vote); }

void stand_in_table::dissolve(int res) {
    end_vote(res, 0);
    // Must be set before finish(), so that is_last_round() holds even if rounds remain.
    dissolved = true;
    // With no round begun, or a seat free, there is nothing to settle and no final result.
    if (room.currentRound == 0 || room.seated() < seats()) return close();
    // Asked before settle(), after which the round no longer runs.
    const bool was_running = running();
    // A zero for each seat: the broken round leaves totals and coins as they were.
    settle(std::vector<std::int64_t>(seats()));
    cards->break_off();
    // Between two rounds the last one has ended already and must not be kept a second time.
    if (was_running) keep_round();
    if (is_coin_match())
        close();
    else
        finish();
}

}  // namespace lumora
