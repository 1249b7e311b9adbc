/*
 * Drives a round from the messages it is given: a deal lets the cards fly and then gives the
 * leader his turn, a move shows a play or a pass and hands the turn on, and the end stops the
 * clock and marks who went out. out_card_datas is handed to the help when the own turn begins, so
 * it has to be right before give_turn gets that far. dealing_to is filled only while a deal is
 * unfinished. A snapshot clears the scene and draws the round anew.
 */
#include "chudadi/table/round_course.h"

#include "chudadi/voices.h"
#include "core/player/room_users.h"
#include "table/cards/trick.h"
#include "table/events.h"

namespace lumora::cdd {

namespace {

constexpr const char* deal_delay = "send_card_delay";
constexpr double win_voice_after = 0.5;

bool isFangkuai3First() { return get_game_info().find("priority") == 0 && g_room.max_user_count == 4; }

// Of the others only what the standing play has beaten.
bool is_of_trick(const seat_cards& seat, const running_round& round, const card_bytes& to_beat) {
    return !has_passed(seat.position, round.discardPos, round.nextDiscardPos, g_room.max_user_count) &&
           CDD::follows(to_beat, seat.changeCards);
}

// A watcher has no own seat, and a negative seat doesn't match even if my_seat_pos is negative
// too.
bool is_own_seat(int seat) { return !g_table.isLookIng && seat >= 0 && seat == g_room.my_seat_pos; }

}  // namespace

// The help gets a callback into the menu, which is built after it, so the help must not call it
// from its own constructor.
round_course::round_course(table_screen& table)
    : table(table),
      held(table, table.get("layer_effect")),
      played(table, live_plays),
      clock(table),
      help(table, held, [this] { menu.checkOutBtnEnable(); }),
      menu(table, held, help) {}

// ---- the deal

void round_course::deal(const round_start& start) {
    // This empties dealing_to, so the leader has to be written after it.
    clear_scene();
    dealing_to = start.nextDiscardPos;
    table.delayViewFun(deal_delay, held.send_card(start.users), [this] { finish_deal(); });
}

// When its time has come, or at once when the round has gone on without waiting for it.
void round_course::finish_deal() {
    if (!dealing_to) return;
    // Emptied at once, so that a deal ends only once: the delayed call that comes after an early
    // finish finds nothing and returns.
    const int leader = *std::exchange(dealing_to, std::nullopt);
    held.lay_out_all();
    help.updateMyAllCardTips();
    api_play_cdd_start();
    give_turn(leader, true);
    if (!isFangkuai3First()) return;
    if (is_own_seat(leader)) help.raise_diamond_3();
    if (const auto panel = panel_of_seat(leader)) held.show_leader(*panel);
}

// ---- plays and passes

void round_course::take_turn(const turn_taken& move) {
    const auto panel = panel_of_user(move.userId);
    if (!panel) return;
    // A move can come while the cards still fly. The deal is ended first, or its delayed end would
    // give the turn to the leader again after this move.
    finish_deal();
    end_turn();
    if (move.changeCards.empty()) {
        played.play_buchu_ani(*panel);
        api_play_cdd_buchu(get_room_user_by_id(move.userId));
    } else {
        show_play(*panel, move);
    }

    const room_user* standing = get_room_user_by_id(move.lastPlayer);
    if (!standing && is_own_seat(move.nextPlayer)) out_card_datas.clear();
    // The turn leads when it comes back to the player whose play stands. If A played and the
    // others passed, the last pass names A as both lastPlayer and nextPlayer, and A leads. A's own
    // play never counts as this, since its userId is lastPlayer.
    give_turn(move.nextPlayer,
              standing && standing->position == move.nextPlayer && move.userId != move.lastPlayer);
}

void round_course::show_play(int panel, const turn_taken& move) {
    // Of another's hand a play never shows more than how many cards it has.
    held.show_hand_cards(panel, panel == own_panel ? move.handCards : card_bytes(move.handCards.size(), 0));
    if (panel == own_panel && !move.handCards.empty()) help.updateMyAllCardTips();
    // Kept in the order in which it was sent; the sorting below is for the eye only.
    out_card_datas = move.changeCards;
    played.show_out_cards(panel, CDD::sortHoldCardTiles(move.changeCards), true);
    play_type_voice(get_room_user_by_id(move.userId), move.changeCards);
}

void round_course::give_turn(int seat, bool leads) {
    // Who leads has nothing to beat. It is emptied before the panel is looked up, so it holds for
    // a seat without a panel too.
    if (leads) out_card_datas.clear();
    const auto panel = panel_of_seat(seat);
    if (!panel) return;
    played.clear(*panel);
    clock.turnTime(*panel);
    if (!is_own_seat(seat)) return;
    help.begin_turn(out_card_datas, held.isLastCard());
    menu.show_bt_with_name(leads ? menu_kind::bt_OutCardMenu : menu_kind::bt_OperMenu);
}

void round_course::end_turn() {
    clock.remove();
    menu.remove_bt_with_name();
    help.end_turn();
}

// ---- the end, and the way back into the middle

void round_course::end(const round_end& result) {
    finish_deal();
    end_turn();
    held.remove_warning_action();
    help.hide_type_buttons();

    const auto out =
        std::ranges::find_if(result.users, [](const auto& user) { return user.handCards.empty(); });
    // If everybody still holds cards, nobody went out, and there is neither badge nor voice.
    if (out == result.users.end()) return;
    held.showTuoshowView(panel_of_seat(out->position).value_or(0));
    // Keeps the id and looks the user up when the voice is due; if he is gone by then, nothing is
    // said.
    table.delayViewFun("round_final_voice", win_voice_after,
                       [user = out->userId] { api_play_ddz_end_voice(get_room_user_by_id(user)); });
}

void round_course::send_card_directly(const running_round& round) {
    const auto is_dealt = [](const seat_cards& user) { return !user.handCards.empty(); };
    if (std::ranges::none_of(round.users, is_dealt)) return;
    clear_scene();
    const auto to_beat = std::ranges::find(round.users, round.discardPos, &seat_cards::position);
    // Set before the loop, which measures the other seats' plays against it.
    if (to_beat != round.users.end()) out_card_datas = to_beat->changeCards;
    for (const seat_cards& user : round.users) {
        const auto panel = panel_of_seat(user.position);
        if (!panel) continue;
        held.show_hand_cards(*panel, user.handCards);
        if (user.position == round.discardPos || is_of_trick(user, round, out_card_datas))
            played.show_out_cards(*panel, CDD::sortHoldCardTiles(user.changeCards), false);
    }
    help.updateMyAllCardTips();
    // With nothing to beat, or with the turn back at the seat whose play stands, he leads.
    // give_turn then also clears that seat's box, drawn just above.
    give_turn(round.nextDiscardPos, out_card_datas.empty() || round.discardPos == round.nextDiscardPos);
    if (isFangkuai3First() && !g_table.isLookIng) help.raise_diamond_3();
}

void round_course::clear_scene() {
    dealing_to.reset();
    out_card_datas.clear();
    end_turn();
    clock.forget_turn();
    help.hide_type_buttons();
    held.remove_warning_action();
    held.clear();
    played.clear_all();
}

bool round_course::has_show_hand_card() const {
    return std::ranges::any_of(all_panels, [this](int panel) { return !held.of(panel).empty(); });
}

}  // namespace lumora::cdd
