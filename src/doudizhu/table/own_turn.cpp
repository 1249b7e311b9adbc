/*
 * Decides which menu the player gets and turns his presses into messages. offer() reads the round
 * and shows a menu for calling, leading or answering; an answer also fetches the hints through
 * which the tips button then steps. Played cards are only sent from here, and neither the round
 * nor the felt is changed.
 */
#include "doudizhu/table/own_turn.h"

#include "core/views/tell_player.h"
#include "doudizhu/rules/turn.h"
#include "table/seats/own_seat.h"

namespace lumora::ddz {

// The menu's callbacks hold this, so the object must stay where it was built.
own_turn::own_turn(node& root, const ddz_config& config, const round_state& round, const felt& cloth,
                   const carrier& sender)
    : config(config),
      round(round),
      cloth(cloth),
      sender(sender),
      selection(cloth.hand_box(place::own)),
      menu(root, config.menu, round,
           {.call = sender.request_user_callscore,
            .pass = [this](bool cannot_beat) { pass(cannot_beat); },
            .tips = [this] { select_card_tips(); },
            .play = [this] { play(); }}) {
    selection.register_handcard_touch();
}

void own_turn::offer() {
    // Comes before every early return, so an outdated menu and its hints go even when nothing new
    // is offered.
    withdraw();
    if (!round.my_turn() || in_trusteeship()) return;
    if (calling() && round.currBaseScore < highest_call) menu.show_bt_with_name(menu_name::bt_CallScoreMenu);
    if (!playing()) return;
    if (round.leads())
        menu.show_bt_with_name(menu_name::bt_OutCardMenu);
    else
        offer_answer();
}

void own_turn::offer_answer() {
    turn_choice choice = getTipsCard(round.my_hand(), round.out_card_datas, round.current_laizi_card);
    tips_cards = std::move(choice.tips_cards);
    menu.show_bt_with_name(choice.menu == turn_menu::play ? menu_name::bt_OperMenu : menu_name::bt_Cannot);
}

void own_turn::withdraw() {
    menu.remove_bt_with_name();
    tips_cards.clear();
    card_type_idx = 0;
}

void own_turn::follow_trusteeship() {
    // In trusteeship offer() only withdraws. A menu still shown afterwards is kept, and with it
    // the place in the hints.
    if (in_trusteeship() || !menu.shown()) offer();
}

void own_turn::select_card_tips() {
    if (tips_cards.empty()) return;
    const auto raised = cards_to_raise(tips_cards[card_type_idx], cloth.in_hand_order(round.my_hand()),
                                       round.current_laizi_card);
    selection.select_cards({raised.begin(), raised.end()});
    // Goes round: three hints are raised as 0, 1, 2, 0. The check for an empty list also keeps
    // this from dividing by zero.
    card_type_idx = (card_type_idx + 1) % tips_cards.size();
}

void own_turn::pass(bool cannot_beat) {
    selection.sit_dowmcards();
    sender.request_user_pass(cannot_beat);
}

void own_turn::play() {
    const card_bytes raised = selection.getSelectCards();
    if (raised.empty() && !config.sends_empty_play) return show_box("请先选择要出的牌！！！");
    sender.send_user_outcard(raised);
}

}  // namespace lumora::ddz
