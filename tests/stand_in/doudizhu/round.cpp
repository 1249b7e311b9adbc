/*
 * Carries a round through its stages: call settles who is landlord and how high, play and pass go
 * round the seats until a hand is low enough, and end_with books the result. Each move checks
 * stage and turn first and returns its refusal before it changes anything. What has to be beaten
 * follows from turn, standing and the cards that the standing seat shows.
 */
#include "stand_in/doudizhu/round.h"

#include "doudizhu/dormant/shown_play.h"
#include "doudizhu/messages/moves.h"
#include "stand_in/table/poker_cards.h"

namespace lumora {

namespace {

constexpr int top_call = 3, most_conceded = 4;

const refusal not_now{"USER_DISCARD_NO_PASS_ERROR", "还没轮到您出牌"};

}  // namespace

// ---- calls

std::optional<refusal> ddz_round::call(int from, int score) {
    if (stage != stages::calling || from != turn) return refusal{"USER_QDZ_ERROR_4", "还没轮到你抢地主"};
    if (score < 0 || score > (for_two() ? 1 : top_call)) return refusal{"USER_QDZ_ERROR_3", "请求的分数非法"};
    // Among three, a call has to top the highest so far: after a 2 there is 3, or 0 to decline.
    if (!for_two() && score > 0 && score <= highest_call)
        return refusal{"USER_QDZ_ERROR_2", "分数比当前底分还低"};

    seats[from].call = score;
    if (score > 0) {
        landlord = from;
        highest_call = score;
        // The first claim doubles nothing and each later one does, so four claims bring times to
        // 8.
        if (for_two() && ++conceded > 1) times *= 2;
    }
    turn = after(from);
    if (calls_are_over(score)) end_calls();
    return {};
}

bool ddz_round::calls_are_over(int score) const {
    const bool all_spoke = std::ranges::none_of(seats, [](const seat& one) { return one.call < 0; });
    if (!for_two()) return all_spoke || score == top_call;
    // Between two, a 0 ends the calls once both have spoken; else they go on to the fourth claim.
    return score == 0 ? all_spoke : conceded == most_conceded;
}

void ddz_round::end_calls() {
    stage = landlord < 0 ? stages::nobody_called : stages::playing;
    turn = landlord;
    if (landlord >= 0) seats[landlord].hand.insert(seats[landlord].hand.end(), bottom.begin(), bottom.end());
}

// ---- play

std::optional<refusal> ddz_round::play(int from, const card_bytes& cards) {
    if (stage != stages::playing || from != turn) return not_now;
    // Taken from a copy, so that a refusal further down leaves the hand whole.
    card_bytes rest = seats[from].hand;
    if (!take_cards(rest, cards)) return refusal{"USER_NOT_HAVE_CARD", "您没有这张牌"};
    const auto form = form_that_beats(cards);
    if (!form) return refusal{"DISCARD_ERROR", "出牌与规则不符，请重新选择"};

    const card_type type = api_get_type(*form, wild_card);
    // Has to come before the player's own cards are shown, or they would be cleared too.
    if (type == card_type::CT_MISSILE_CARD)
        for (seat& one : seats) one.shown.clear();
    seat& player = seats[from];
    player.hand = std::move(rest);
    player.shown = *form;
    ++player.plays;
    if (is_bomb(type)) count_bomb(player);
    standing = from;
    turn = after(from);
    // Between two, a farmer wins with as many cards left as there were claims: after three claims,
    // with 3. Among three, conceded stays 0.
    if (std::ssize(player.hand) <= (from == landlord ? 0 : conceded)) end_with(from);
    return {};
}

std::optional<card_bytes> ddz_round::form_that_beats(const card_bytes& cards) const {
    const card_bytes& hand = seats[turn].hand;
    // A hand of nothing but wild cards has them count as themselves.
    const bool only_themselves = count_wild(hand, wild_card) == std::ssize(hand);
    for (const shown_play& form : api_get_card_types(cards, wild_card)) {
        if (only_themselves && api_get_use_laizi_count(form.cards) > 0) break;
        if (leads() || api_compare_card(to_beat(), form.cards, wild_card)) return form.cards;
    }
    return {};
}

void ddz_round::count_bomb(seat& thrower) {
    ++thrower.bombs;
    int bombs = 0;
    for (const seat& one : seats) bombs += one.bombs;
    // With most_bombs at 3, a fourth bomb is counted but doubles nothing.
    if (bombs <= most_bombs) times *= 2;
}

std::optional<refusal> ddz_round::pass(int from) {
    if (stage != stages::playing || from != turn) return not_now;
    if (leads()) return refusal{"USER_DISCARD_NO_PASS_ERROR", "首家必须出牌"};
    seats[from].shown.clear();
    turn = after(from);
    return {};
}

void ddz_round::end_with(int winner) {
    stage = stages::over;
    turn = -1;
    landlord_won = winner == landlord;
    // Starts below zero by the landlord's plays, so that the sum over all seats leaves the
    // farmers' alone.
    int farmers_plays = -seats[landlord].plays;
    for (const seat& one : seats) farmers_plays += one.plays;
    if (landlord_won && farmers_plays == 0) springInfo = ddz::spring::of_landlord;
    if (!landlord_won && seats[landlord].plays == 1) springInfo = ddz::spring::of_farmers;
    if (springInfo) times *= 2;
}

}  // namespace lumora
