/*
 * Hands are kept per panel in the order they came and drawn from there: the own one open and
 * sorted, the others as a pile with a count while they are face down. send_card deals a round and
 * tells how long that takes; show_hand_cards replaces one hand, and clear empties them. A hand
 * down to its last card sets off the warning lamp, unless it is another player's and lies open.
 */
#include "chudadi/table/hands.h"

#include "core/player/room_users.h"
#include "core/views/screen_adapter.h"
#include "engine/scene/action.h"
#include "table/cards/card_deal.h"
#include "table/table_state.h"

namespace lumora::cdd {

using CDD::every_card_num;

namespace {

constexpr float screen_margin = 12;
constexpr double rest_after_deal = 0.4;
constexpr row_shape pile{.scale = 0.35f, .viewid = small_cards};

// The step is a share of the card's width, wider for short hands: 0.6 for nine cards, 0.55 for
// thirteen. Where is_ipa() holds it is 0.45 for both.
row_shape own_row(std::size_t cards) {
    const float spacing = is_ipa() ? 0.45f : cards < 10 ? 0.6f : 0.55f;
    return {
        .step = card_width * spacing, .alignment = align::centre, .widest = winWidth() - 2 * screen_margin};
}

}  // namespace

hands::hands(node& table, node& layer_effect) : table(table), lamps(layer_effect, "cdd_baodan.png") {}

double hands::send_card(const std::vector<seat_cards>& users) {
    card_deal deal{every_card_num};
    for (const seat_cards& user : users) {
        const auto panel = panel_of_seat(user.position);
        if (!panel) continue;
        hand_card_datas[*panel] = user.handCards;
        if (*panel == own_panel)
            deal.seats.push_back({box(own_panel), user.handCards, own_row(every_card_num)});
        else
            deal.seats.push_back({box(*panel), user.handCards, pile, count(*panel)});
    }
    deal_cards(deal);
    // Counted for full hands of thirteen, whatever was passed in.
    return last_card_leaves(every_card_num, int(users.size())) + rest_after_deal;
}

void hands::lay_out_all() {
    for (const int panel : all_panels) show_hand_cards(panel, of(panel));
}

// Taken by value, because lay_out_all and set_order pass in the very hand that is overwritten
// here.
void hands::show_hand_cards(int panel, card_bytes cards) {
    hand_card_datas[panel] = std::move(cards);
    if (panel != own_panel) return show_others_hand(panel);
    lay_out_cards(box(panel), CDD::sortHoldCardTiles(of(panel), order), own_row(of(panel).size()));
    if (of(panel).size() == 1) play_warning_action(panel);
}

void hands::show_others_hand(int panel) {
    const card_bytes& cards = of(panel);
    // A 0 in front marks a hidden hand: one back stands for the pile and the count tells the rest.
    // Known cards are laid open without a count.
    const bool face_down = !cards.empty() && cards.front() == 0;
    lay_out_cards(box(panel), face_down ? card_bytes{0} : CDD::sortHoldCardTiles(cards, order), pile);
    count(panel).set_text(std::to_string(cards.size()));
    count(panel).set_visible(face_down);
    if (face_down && cards.size() == 1) play_warning_action(panel);
}

void hands::set_order(CDD::SORT_TYPE by) {
    order = by;
    show_hand_cards(own_panel, of(own_panel));
}

bool hands::isLastCard() const {
    // Seats wrap around: at a table of four, seat 3 is followed by seat 0.
    const auto next = panel_of_seat((g_room.my_seat_pos + 1) % g_room.max_user_count);
    return next && of(*next).size() == 1;
}

void hands::play_warning_action(int panel) {
    lamps.play_warning_action(panel, seat_node(table, "lamp_place_", panel).to_window({}));
}

void hands::showTuoshowView(int went_out) {
    for (const int panel : all_panels) {
        node& badge = seat_node(table, "img_tuoshou_", panel);
        // A shrink still running from an earlier call would work against the new scale.
        badge.stop_actions();
        badge.set_visible(panel == went_out);
        if (panel != went_out) continue;
        badge.set_scale(1.5f);
        badge.run(scale_to(0.2, 1));
    }
}

void hands::show_leader(int panel) {
    // The mark removes itself after its slide, so it may be gone by now.
    if (leader_mark) leader_mark->remove();
    zp_card& mark = add_card(portrait(panel), CDD::diamond_3);
    mark.set_name("leader_mark");
    mark.set_scale(0.5f);
    mark.set_position({25, panel == top_panel ? -80.f : 80.f});
    mark.run(sequence(wait(0.1), move_to(0.5, {25, 0}), remove_self()));
    leader_mark = mark;
}

void hands::clear() {
    hand_card_datas = {};
    lay_out_all();
    showTuoshowView(0);
    if (leader_mark) leader_mark->remove();
}

}  // namespace lumora::cdd
