/*
 * Touches on the own hand, the type buttons and the hints end in one selection of raised cards,
 * and the owner hears of it through changed. The card data supplies the combinations and the cards
 * that can follow. A new hand has to go through updateMyAllCardTips, which sets the type buttons;
 * begin_turn takes the play to beat and greys the cards that can't follow, and end_turn lifts the
 * grey.
 */
#include "chudadi/table/hand_help.h"

#include "core/views/audio_manager.h"
#include "core/views/buttons.h"
#include "core/views/toast.h"
#include "engine/scene/touches.h"
#include "engine/screen.h"

namespace lumora::cdd {

using CDD::C_TYPES;
using CDD::SORT_TYPE;

namespace {

constexpr double double_tap_within = 0.5;
// Their values, 2 to 8, are the endings of the buttons' names; singles have no button.
constexpr std::array types_with_buttons{C_TYPES::emOnePair,      C_TYPES::emSantiao,   C_TYPES::emStraight,
                                        C_TYPES::emTonghua,      C_TYPES::emFullHouse, C_TYPES::emTieZhi,
                                        C_TYPES::emStraightFlush};

}  // namespace

hand_help::hand_help(table_screen& table, hands& held, std::function<void()> changed)
    : table(table), held(held), changed(std::move(changed)), selection(held.box(own_panel)), strip(table) {
    if (g_table.isLookIng) return;
    selection.register_handcard_touch([this](const touch& ended, bool beside) { hear_hand(ended, beside); });
    node& felt = table.get("auto_card_reset");
    hear_each_finger(felt);
    felt.on_touch([this](const touch& what) {
        if (what.phase == touch::ended && is_tap(the_screen().heard_finger().pressed_at, what.at))
            hear_free_tap();
    });
    initCardTypeTipsClick();
}

// ---- fingers

void hand_help::hear_hand(const touch& ended, bool beside) {
    if (!held.of(own_panel).empty()) strip.checkClickTips();
    // Told in whatever phase comes in, while the sound and the free tap wait for the finger to
    // lift.
    changed();
    if (ended.phase != touch::ended) return;
    g_audio->play_voice("game_common/audio/card_click.mp3", false);
    if (beside) hear_free_tap();  // the box reaches beyond a short hand
}

void hand_help::hear_free_tap() {
    const double now = the_clock().now(), began = the_screen().heard_finger().began;
    if (now - began > double_tap_within) return;  // a thumb that has only rested there
    const auto first = std::exchange(touch_click_time, now);
    // The second tap must begin after the first has ended, or two fingers lifted together would
    // count. With the first up at 10.0, one down at 10.2 and up at 10.3 makes a double tap; one
    // down at 9.9 is just a new first.
    if (!first || began < *first || now - *first > double_tap_within) return;
    // Without this a third quick tap would pair with the second.
    touch_click_time.reset();
    cardData.initTipsIndex();
    sit_dowmcards();
}

void hand_help::select_new_card_tips(const card_bytes& cards) {
    selection.select_cards(cards);
    changed();
}

// ---- type buttons and order

void hand_help::initCardTypeTipsClick() {
    for (const C_TYPES type : types_with_buttons)
        gt::addWidgetBtnTouchListener(type_button(type), [this, type] { raise_next_of(type); });
    gt::addWidgetBtnTouchListener(table.get("btn_sort"), [this] { switch_order(); });
}

button& hand_help::type_button(C_TYPES type) const {
    return table.get<button>("btn_tips_" + std::to_string(int(type)));
}

void hand_help::updateMyAllCardTips() {
    if (g_table.isLookIng) return;
    const auto& offered = cardData.setTipsData(held.of(own_panel));
    for (const C_TYPES type : types_with_buttons) type_button(type).set_enabled(offered.contains(type));
    table.show_part("panel_type_tips");
}

void hand_help::hide_type_buttons() { table.show_part("panel_type_tips", false); }

void hand_help::raise_next_of(C_TYPES type) {
    const auto cards = cardData.getNextTipsData(type);
    if (cards)
        strip.checkClickTips();
    else
        show_finish_tip("当前回合没有合适的牌型组合");
    // Without a combination an empty list goes in, which lowers the cards that stood.
    select_new_card_tips(cards.value_or(card_bytes()));
}

void hand_help::switch_order() {
    const bool by_colour = cardData.getSortType() == SORT_TYPE::NUMBER;
    cardData.setSortType(by_colour ? SORT_TYPE::COLOR : SORT_TYPE::NUMBER);
    table.get<image>("im_sort").show_picture(by_colour ? "cdd_btn_sort_color.png" : "cdd_btn_sort_num.png",
                                             true);
    // Lays the hand out again, so the grey is put on after it.
    held.set_order(cardData.getSortType());
    updateCanShowCardColor();
    changed();
}

// ---- the player's turn

void hand_help::begin_turn(const card_bytes& to_beat, bool next_has_one) {
    // Comes first, because the greying below reads the cards that this call works out.
    cardData.setCompareTipsData(to_beat, next_has_one);
    cardData.initTipsIndex();
    // An empty or unrecognised play is nothing to beat, and no card is greyed then.
    follows = CDD::getCardTypeByCards(to_beat) != C_TYPES::emUnkoun;
    updateCanShowCardColor();
}

void hand_help::end_turn() {
    strip.showFangkuai3Tips(false);
    // The flag falls before the repaint, which reads it; a turn with nothing to beat has no grey
    // to lift.
    if (std::exchange(follows, false)) updateCanShowCardColor();
}

void hand_help::updateCanShowCardColor() {
    for (zp_card* card : cards_in(held.box(own_panel)))
        card->set_gray(follows && !cardData.getAllCanOutCards().contains(card->get_data()));
}

void hand_help::raise_diamond_3() {
    if (std::ranges::count(held.of(own_panel), CDD::diamond_3) == 0) return;
    cardData.keep_tips_with(CDD::diamond_3);
    select_new_card_tips({CDD::diamond_3});
    strip.showFangkuai3Tips(true);
}

bool hand_help::raise_next_tip() {
    const auto cards = cardData.getNextCanOutCards();
    // Without a hint the selection is emptied, and the caller learns of it by the false returned.
    select_new_card_tips(cards.value_or(card_bytes()));
    if (cards) strip.checkClickTips();
    return cards.has_value();
}

}  // namespace lumora::cdd
