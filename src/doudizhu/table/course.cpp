/*
 * Leads the table through a round, one handler for each step: deal, calls, landlord, plays and the
 * end. A handler writes what it is told into round first, then has the felt, the sweeps and the
 * lamps draw, since these and the player's own menu work from that shared state. Calls and plays
 * end in give_turn, which names the seat to act and lets mine offer its menu. While turn_waits is
 * set, the turn is held back by the deal or by a hand that may still be opened.
 */
#include "doudizhu/table/course.h"

#include "core/player/room_users.h"
#include "core/views/audio_manager.h"
#include "doudizhu/rules/plays.h"
#include "doudizhu/table/voices.h"
#include "table/events.h"

namespace lumora::ddz {

namespace {

constexpr int few_cards = 2;
constexpr double few_cards_told_after = 0.5;

// Gives -1 for a user who is not in the room, the same value that stands for no seat elsewhere
// here.
int seat_of(int userId) {
    const room_user* user = get_room_user_by_id(userId);
    return user ? user->position : -1;
}

card_bytes face_down(std::size_t count) { return card_bytes(count, 0); }

}  // namespace

void show_round_number(table_screen& table, int currentRound, int totalRound) {
    if (table.has("label_round_value"))
        table.set_text("label_round_value", std::to_string(currentRound) + "/" + std::to_string(totalRound));
}

course::course(table_screen& table, const ddz_config& config, const carrier& sender)
    : table(table),
      config(config),
      on_felt(table.root_node(), config, config.felt, round),
      mine(table.root_node(), config, round, on_felt, sender),
      dealer(table.root_node(), config, on_felt),
      sweeps(table.seats(), config.menu.own_clock),
      lamps(on_felt.layer_effect()) {
    on_felt.clear();
}

// ---- deal and calls

void course::game_start(const round_deal& deal) {
    // Has to come first: it resets round, and would wipe out whatever the deal had already put
    // there.
    clear_scene();
    g_audio->play_music();
    show_round_number(table, deal.currentRound, deal.totalRound);
    set_current_table_Banker(deal.zhuangPos);
    table.begin_round();

    // Of the others only the size counts, though a deal may name their cards.
    for (const seat_cards& seat : deal.users)
        round.hold(seat.position,
                   seat.position == g_room.my_seat_pos ? seat.handCards : face_down(cards_dealt));
    // Set directly and not through give_turn, which would offer the menu while the cards are still
    // being dealt.
    round.oper_pos = first_caller(deal);
    round.turn_waits = true;
    sweeps.add_head_ani(deal.zhuangPos);
    dealer.start(deal, [this] {
        // The exchange makes the offer happen once. If call_score ran during the deal, it has
        // cleared the flag and given the turn itself.
        if (std::exchange(round.turn_waits, false)) mine.offer();  // else a call has come meanwhile
    });
}

void course::call_score(const landlord_call& call) {
    // Shown before the count below is updated, so the words follow the state in which the call was
    // made: with a count of 0 it is a call, above that a rob.
    on_felt.show_call(call.position, call.score, round.pass_card_count > 0);
    if (isSpecialMode()) {
        round.pass_card_count = call.passPaiCount;
        on_felt.show_base_score(call.passPaiCount);
        // The same field, difen, carries the times in the special mode and the base score in the
        // other.
        on_felt.show_times(call.difen);
    } else {
        round.currBaseScore = call.difen;
        on_felt.show_base_score(call.difen);
    }
    round.turn_waits = false;
    give_turn(call.nextPosition);
}

void course::rob_landlord_end(const landlord_found& landlord) {
    dealer.cancel();
    on_felt.clear_out_cards();
    if (!isSpecialMode()) on_felt.show_base_score(landlord.difen);
    // Comes before the hands are drawn and the tips written, as show_leftcard_tips does nothing
    // until round.landlord is set.
    name_landlord(landlord.position, landlord.godCard, landlord.leftCards);

    const bool is_me = landlord.position == g_room.my_seat_pos;
    round.hold(landlord.position, is_me ? landlord.lordHandCards : face_down(cards_dealt + bottom_cards));
    for (const auto& [seat, held] : round.hand_card_datas) show_hand(seat);
    show_leftcard_tips();

    // No play is left to beat, so the landlord leads.
    round.last_oper_pos = -1;
    round.out_card_datas.clear();
    // Must be set before give_turn, which calls mine.offer(). open_card clears it and gives the
    // turn to the same seat again.
    round.turn_waits = hands_may_open();
    give_turn(landlord.position);
}

bool course::hands_may_open() const { return config.has_open_hands && get_game_info().value("showAll") == 1; }

// Without showAll the hand stays as it was, but the turn goes on all the same.
void course::open_card(const open_hand& shown) {
    if (shown.showAll) {
        round.hold(shown.position, shown.cards);
        show_hand(shown.position);
    }
    round.turn_waits = false;
    give_turn(round.oper_pos);
}

// ---- play

void course::play_card(const turn_taken& turn) {
    // The message mixes two kinds of number: userId and lastPlayer are users and go through
    // seat_of, nextPlayer is a seat already.
    const int seat = seat_of(turn.userId);
    if (turn.currTimes) on_felt.show_times(*turn.currTimes);
    take_rest_of_hand(turn, seat);
    show_leftcard_tips();

    if (turn.changeCards.empty()) {
        // A pass leaves out_card_datas as it is, so the next player still answers the earlier
        // play.
        on_felt.show_pass(seat);
    } else {
        round.out_card_datas = turn.changeCards;
        round.last_oper_pos = seat;
        show_play(seat, turn.changeCards);
        on_felt.announce_play(seat, turn.changeCards);
    }
    // Overrides the seat noted above; 0 means that no player was named and keeps it.
    if (turn.lastPlayer) round.last_oper_pos = seat_of(turn.lastPlayer);
    if (turn.nextPlayer >= 0 && turn.nextPlayer != seat)  // after a rocket its player may lead at once
        on_felt.clear_out_cards(turn.nextPlayer);
    round.turn_waits = false;
    give_turn(turn.nextPlayer);
}

// An open hand closes here.
void course::take_rest_of_hand(const turn_taken& turn, int seat) {
    // An empty hand counts only together with played cards, when the last of them has just gone.
    // With a pass it is ignored, or the seat would drop to no cards.
    if (!turn.handCards || (turn.handCards->empty() && turn.changeCards.empty())) return;
    round.hold(seat, seat == g_room.my_seat_pos ? *turn.handCards : face_down(turn.handCards->size()));
    show_hand(seat);
    // User and count are copied, so the voice tells what was left at this play even if the hand
    // changes within the delay.
    if (const int left = round.cards_held(seat); left > 0 && left <= few_cards)
        table.after(few_cards_told_after, [who = turn.userId, left] { api_play_ddz_baojing(who, left); });
}

// The rocket has the table to itself.
void course::show_play(int seat, const card_bytes& cards) {
    // The felt is cleared before the rocket is shown, or the rocket would go with the rest.
    if (api_get_type(cards, round.current_laizi_card) == card_type::CT_MISSILE_CARD)
        on_felt.clear_out_cards();
    on_felt.show_out_cards(seat, cards);
}

// ---- the end

void course::stop_play() {
    // Cancelled before anything else, so that a deal still running does not offer a turn after the
    // stop.
    dealer.cancel();
    round.current_laizi_card = 0;
    give_turn(-1);
    lamps.remove_warning_action();
    table.set_text("left_card_tips", "");
}

// Opens the hands of the others and gives the own seat its closing voice, by whether the score is
// above zero. A player with no cards left keeps his last play in view.
void course::play_game_pushcard_look(const round_outcome& result) {
    for (const player_result& player : result.users) {
        if (player.position == g_room.my_seat_pos) {
            api_play_ddz_end_voice(player.currentScore > 0);
            continue;
        }
        round.hold(player.position, player.handCards);
        on_felt.show_hand_cards(player.position);
        if (!player.handCards.empty())
            on_felt.clear_out_cards(player.position);  // the hand lies over that place
    }
}

void course::clear_scene() {
    stop_play();
    round = {};
    on_felt.clear();
    show_landlord_icon(-1);
}

// ---- what several of them draw

void course::give_turn(int seat) {
    // Set ahead of the sweep and the offer; -1 takes the turn from everybody.
    round.oper_pos = seat;
    sweeps.add_head_ani(seat);
    mine.offer();
}

void course::name_landlord(int seat, int wild_card, const card_bytes& bottom) {
    set_current_table_Banker(round.landlord = seat);
    round.current_laizi_card = wild_card;
    on_felt.show_base_card(bottom);
    show_landlord_icon(seat);
}

void course::show_landlord_icon(int seat) {
    table.seats().show_mark("im_banker", panel_of_seat(seat).value_or(0));
}

void course::show_hand(int seat) {
    // The call must stay on the left of the condition, because it also draws the hand, the
    // player's own included.
    const bool open = on_felt.show_hand_cards(seat) && seat != g_room.my_seat_pos;
    const int held = round.cards_held(seat), at = on_felt.place_of(seat);
    // Cards conceded raise the limit: with 3 conceded, the lamp comes on at 2 + 3 = 5 cards or
    // fewer. An open hand or an empty one gets none.
    if (!open && held > 0 && held <= few_cards + round.cards_conceded(seat))
        lamps.play_warning_action(at, on_felt.lamp_at(panel_of_seat(seat).value_or(at)));
}

void course::show_leftcard_tips() {
    if (!isSpecialMode() || round.landlord < 0) return;
    // With two seats, 0 and 1, the other one is 1 minus the landlord's.
    const int farmer = 1 - round.landlord;
    // The farmer wins with as many cards left as pass_card_count says: holding 17 with a count of
    // 3, he has 14 to play. The floor of 0 keeps a negative number off the table.
    const int to_play = std::max(round.cards_held(farmer) - round.pass_card_count, 0);
    table.set_text("left_card_tips", (farmer == g_room.my_seat_pos ? "再出" : "对家再出") +
                                         std::to_string(to_play) + "张牌获胜");
}

}  // namespace lumora::ddz
