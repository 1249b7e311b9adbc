// The table as a whole; round_moves.cpp has what each move does to it.
#include "mahjong/play/round_play.h"

#include "core/player/user_record.h"
#include "mahjong/events.h"
#include "mahjong/game_config.h"
#include "mahjong/shell/room_strip.h"

namespace lumora::mahjong {

namespace {

// A seat that has no panel becomes side::none, so callers can pass the outcome on without a check.
int position_of(int seat) { return panel_of_seat(seat).value_or(side::none); }

}  // namespace

// The hand is a member and is complete before this body runs, so the moves heard here find it
// ready.
round_play::round_play(table_parts& parts) : parts(parts) {
    table_screen& screen = parts.screen;
    screen.listen(ui_notify_user_fellcard, [this](draw_move& move) { user_fell_card_ack(move); });
    screen.listen(ui_notify_user_outcard, [this](discard_move& move) { user_out_card_ack(move); });
    screen.listen(ui_notify_show_op_tips, [this](discard_move& move) { user_operator_push(move); });
    screen.listen(ui_notify_operator_ack, [this](claim_move& move) { user_operator_ack(move); });
    screen.listen(ui_notify_guo_ack, [this](pass_move& move) { user_pass_ack(move); });
    screen.listen(ui_notify_update_count_down, [this](count_down& push) { update_count_down(push); });
}

// The two are set together because own_hand asks cur_out_card_user for the turn, while
// await_player and show_operator_tips ask the compass.
void round_play::give_turn(int position) {
    parts.cur_out_card_user = position;
    parts.compass.set_cur_dir(position);
}

void round_play::end_turns() {
    give_turn(side::none);
    hand.clear();
    // Clearing the hand does not lock the layout, so that is done here.
    hand.allow_discard(false);
    parts.menu.close();
    parts.hints.clear();
    parts.layout.isFirstShow = false;
}

void round_play::initGameView() {
    end_turns();
    // A reveal that is cut short counts as not seen. This must be asked before the cards of the
    // reveal are removed, and |= keeps a wish that is already there.
    parts.needFanGuiAniing |= parts.centre.is_revealing();
    parts.centre.removeAllFanAniCards();
    parts.layout.clear_card();
    parts.chips.clear();
    // Assigned in place: the menu and the hints hold references to this same object.
    parts.wild = {};
    win_is_called = false;
}

void round_play::render_game_start_scene(const snapshot& info, bool is_deal) {
    // Has to come first, since it resets isZhuangFirst and the wild tiles that are set next.
    initGameView();
    parts.wild = info.wild;
    hand.isZhuangFirst = is_deal;
    set_game_round(parts.screen, info.currentRound);
    if (info.remainCardsNum) set_remain_cards(parts.screen, *info.remainCardsNum);
    // The exchange is evaluated first, so the wish is spent on a deal too. Re-entering a round
    // whose reveal he has seen gives false on both sides, and nothing is animated.
    parts.centre.init_game_fanCards(info.wild, std::exchange(parts.needFanGuiAniing, false) || is_deal);
    parts.compass.set_east_dir(position_of(info.zhuangPos));
    // Precedes the drawing of the hands, because hand.restore asks whether he has the turn.
    give_turn(position_of(info.nextDiscardPos));

    // The banker's draw follows the deal at once, and drops in with it.
    parts.layout.isFirstShow = is_deal;
    parts.screen.delayViewFun("mahjong_delay_time", 0.1, [this] { parts.layout.isFirstShow = false; });
    render_users_card(info);
    show_operator_tips(info);
    parts.watch.startCheckLongTimeSeverBack(parts.await_player());
}

void round_play::render_users_card(const snapshot& info) {
    for (const seat_snapshot& seat : info.users)
        if (const auto position = panel_of_seat(seat.position)) render_seat(*position, seat);
    // The flag is set after every hand has been drawn, and only if there is a last discard whose
    // seat has a panel.
    const auto last = panel_of_seat(info.discardPos);
    if (last && info.discard > 0) parts.layout.refresh_out_card_flag(*last);
}

// Takes the seat by value, because setting a tile apart changes its cards.
void round_play::render_seat(int position, seat_snapshot seat) {
    seat_tiles& cards = seat.cards;
    // Covers a hand that must discard without a drawn tile. After a pung it is skipped; for the
    // player himself own_hand decides that case.
    if (cards.drawn == no_tile && !seat.isPeng && cards.has_one_too_many()) cards.set_last_apart();
    // A watcher gets the cards of each seat as they came, and no own_hand is filled for him.
    if (g_table.isLookIng)
        parts.layout.refresh_user_card(ming::live, position, cards);
    else if (position == side::bottom)
        hand.restore(seat);
    else
        parts.layout.refresh_user_card(ming::live, position, cards.hidden());
}

void round_play::show_operator_tips(const snapshot& info) {
    const seat_snapshot* mine = info.seat_of(get_my_id());
    if (!mine) return;
    const bool own_turn = parts.compass.isMyTurn();
    // In his own turn the strip is not filled, as he has yet to choose a discard.
    if (!own_turn) parts.hints.updateMyLastCard(info.hint_of(*mine));
    const int discarder = position_of(info.discardPos);
    // After his own discard, what he is offered in another's turn is a kong to rob, by whomever.
    const int other = discarder == side::bottom ? side::none : discarder;
    parts.menu.generate_menu(info.offer_to(*mine), own_turn ? side::bottom : other);
}

}  // namespace lumora::mahjong
