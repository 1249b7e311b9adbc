// The course of a round, taken up in the middle: on entering, and after every lost link.
#include "core/player/room_users.h"
#include "core/views/audio_manager.h"
#include "doudizhu/rules/plays.h"
#include "doudizhu/table/course.h"
#include "table/cards/trick.h"

namespace lumora::ddz {

namespace {

// Compares totals, not seats: three seats pass when their handCardsSize adds up to 3 *
// cards_dealt. An empty list passes too, as 0 equals 0.
bool all_are_dealt(const std::vector<seat_cards>& seats) {
    const auto add = [](std::int64_t sum, const seat_cards& seat) { return sum + seat.handCardsSize; };
    return std::accumulate(seats.begin(), seats.end(), std::int64_t{}, add) ==
           std::ssize(seats) * cards_dealt;
}

}  // namespace

void course::restore(round_snapshot snapshot) {
    keep_seated(snapshot.users);
    const int phase = g_table.GAME_STATE;
    if (round_runs()) g_audio->play_music();  // the last round has silenced it, and its deal was missed
    const bool has_landlord = phase == poker_state::game || (config.has_open_hands && choosing_open_hands());
    // With counts_dealt_cards set, the calls are taken up only once the hands add up to a full
    // deal. Until then this test fails and the later branches decide.
    if (calling() && (!config.counts_dealt_cards || all_are_dealt(snapshot.users)))
        restore_calls(snapshot);
    else if (has_landlord && is_table_seat(snapshot.zhuangPos))
        restore_play(snapshot);
    else if (table_is_idle() || phase == poker_state::invalid)
        clear_scene();
    else
        mine.offer();  // it tells nothing of the round, so the cards stay as they lie
}

void course::restore_calls(const round_snapshot& snapshot) {
    clear_scene();
    restore_scores(snapshot);
    send_card_directly(snapshot.users);
    // A stamp is drawn without its voice, since these calls are old. Negative entries and
    // highest_call itself get none, and the seat test ends the loop if the list is longer than the
    // table.
    if (config.felt.keeps_call_stamps)
        for (int seat = 0; is_table_seat(seat) && seat < std::ssize(snapshot.callScoreInfo); ++seat)
            if (const int call = snapshot.callScoreInfo[seat]; call >= 0 && call < highest_call)
                on_felt.play_buchu_ani(seat, call_stamp(call, false));
    give_turn(snapshot.curQDZPos);
}

// The landlord is named before the hands are laid, because felt reads round.landlord and the wild
// card while it draws them.
void course::restore_play(const round_snapshot& snapshot) {
    clear_scene();
    restore_scores(snapshot);
    name_landlord(snapshot.zhuangPos, snapshot.godCard, snapshot.leftCards);
    send_card_directly(snapshot.users);
    show_leftcard_tips();

    // is_of_trick reads last_oper_pos and out_card_datas, so both are set before the loop below.
    // When discardPos fits no seat, no play is drawn.
    round.last_oper_pos = snapshot.discardPos;
    const auto standing = std::ranges::find(snapshot.users, round.last_oper_pos, &seat_cards::position);
    if (standing != snapshot.users.end()) {
        round.out_card_datas = standing->changeCards;
        for (const seat_cards& seat : snapshot.users)
            if (is_of_trick(seat, snapshot.nextDiscardPos))
                on_felt.show_out_cards(seat.position, seat.changeCards);
        show_play(standing->position, standing->changeCards);
    }
    // Whoever is next has an empty box, even if the loop above has just drawn his earlier cards
    // there.
    if (is_table_seat(snapshot.nextDiscardPos)) on_felt.clear_out_cards(snapshot.nextDiscardPos);
    // While open hands are still being chosen the turn goes to the landlord, and nextDiscardPos is
    // not used for it.
    round.turn_waits = choosing_open_hands();
    give_turn(round.turn_waits ? snapshot.zhuangPos : snapshot.nextDiscardPos);
}

// Of the others only what the standing play has beaten.
bool course::is_of_trick(const seat_cards& seat, int next) const {
    const int seats = isSpecialMode() ? 2 : ddz_config::max_user_count;
    return !has_passed(seat.position, round.last_oper_pos, next, seats) &&
           api_compare_card(seat.changeCards, round.out_card_datas, round.current_laizi_card);
}

// For two, the pass count stands where the base score would, and currBaseScore is left alone.
// Otherwise a negative score becomes 0.
void course::restore_scores(const round_snapshot& snapshot) {
    if (isSpecialMode()) {
        round.pass_card_count = snapshot.passPaiCount;
        on_felt.show_base_score(snapshot.passPaiCount);
        on_felt.show_times(snapshot.beilv);
    } else {
        round.currBaseScore = std::max(snapshot.currBaseScore, 0);
        on_felt.show_base_score(round.currBaseScore);
        on_felt.show_times(snapshot.currTimes);
    }
}

void course::send_card_directly(const std::vector<seat_cards>& seats) {
    // Each seat is taken by value, as the next step may blank its cards and the snapshot is const.
    for (seat_cards seat : seats) {
        // Zeros make felt::show_hand_cards treat the hand as closed. handCardsSize is untouched,
        // so the count beside the back stays right.
        if (seat.position != g_room.my_seat_pos && !hands_may_open()) std::ranges::fill(seat.handCards, 0);
        round.hand_card_datas[seat.position] = seat;
        show_hand(seat.position);
    }
}

}  // namespace lumora::ddz
