/*
 * Offers the buttons for the own turn and sends what the player chooses. Showing the menu wipes
 * what the last turn remembered and moves the buttons into a fresh holder. A play that was sent is
 * remembered, and a message that opens afterwards marks it as refused.
 */
#include "chudadi/table/turn_menu.h"

#include "core/views/audio_manager.h"
#include "core/views/screen_adapter.h"
#include "core/views/tell_player.h"
#include "core/views/toast.h"
#include "table/seats/own_offer.h"
#include "table/seats/own_seat.h"

namespace lumora::cdd {

namespace {

constexpr int over_the_cards = 999;

}  // namespace

turn_menu::turn_menu(table_screen& table, hands& held, hand_help& help)
    : table(table), held(held), help(help) {
    table.on_press("bt_Pass", [this] { pass(pass_because::chosen); });
    table.on_press("bt_Tips", [this] {
        // When no tip can be raised, the same press passes.
        if (!this->help.raise_next_tip()) pass(pass_because::cannot_beat);
    });
    table.get<button>("bt_OutCard").on_click([this] { play(); });  // sounds only when it sends
    table.listen(ui_notify_open_msg_label, [this] {
        if (!last_card.empty()) refused_card = last_card;
    });
    if (is_ipa())
        for (const auto& control : table.get("layer_btn").children()) control->set_scale(0.8f);
}

void turn_menu::show_bt_with_name(menu_kind kind) {
    // Has to come before offered is set, which it resets.
    remove_bt_with_name();
    renew();
    offered = true;
    follow_trusteeship();
    table.get<button>("bt_Pass").set_enabled(kind == menu_kind::bt_OperMenu);
    checkOutBtnEnable();
    if (held.isLastCard()) show_one_card_tip();
}

void turn_menu::renew() {
    node& buttons = table.get("layer_btn");
    // The first time there is no holder yet, and the layout's own layer_btn gives parent and z
    // order.
    node& before = offer ? *offer : buttons;
    node& next = before.parent()->adopt(std::make_unique<own_offer<>>(), before.z_order());
    // The buttons move out before the old holder is removed, or they would go with it.
    next.adopt(buttons.take());
    if (offer) offer->remove();
    offer = next;
}

void turn_menu::follow_trusteeship() { table.show_part("layer_btn", offered && !in_trusteeship()); }

void turn_menu::remove_bt_with_name() {
    offered = false;
    table.show_part("layer_btn", false);
    if (one_card_tip) one_card_tip->remove();
    last_card.clear();
    refused_card.clear();
}

void turn_menu::checkOutBtnEnable() {
    table.get<button>("bt_OutCard").set_enabled(!help.getSelectCards().empty());
}

void turn_menu::play() {
    const card_bytes chosen = help.getSelectCards();
    if (chosen.empty()) return show_box("请先选择要出的牌！！！");
    // A refused selection is stopped here without a request; with one card more or less it differs
    // from refused_card and is sent.
    if (chosen == refused_card) return show_finish_tip("当前牌型不符合条件，请仔细检查一下~");
    if (!send_user_outcard(chosen)) return;
    // Only a play that went out may later count as refused.
    last_card = chosen;
    g_audio->play_effects();
}

void turn_menu::pass(pass_because why) {
    help.sit_dowmcards();
    // Once a pass is sent, a message that opens no longer concerns the earlier play.
    if (request_user_pass(why)) last_card.clear();
}

void turn_menu::show_one_card_tip() {
    node& box = held.box(own_panel);
    one_card_tip = box.adopt(std::make_unique<image>("cdd_one_card_tips.png"), over_the_cards);
    one_card_tip->set_name("cdd_one_card_tips");
    one_card_tip->set_position({box.size().width / 2, 20});
}

}  // namespace lumora::cdd
