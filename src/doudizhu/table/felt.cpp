/*
 * Draws the state of a round into the boxes of a layout and changes nothing in that state. The
 * constructor looks up the boxes once and keeps them by place; callers speak of seats, and
 * place_of turns a seat into a place. Hands, wild card and landlord are read from the shared
 * round_state at the moment of drawing, so that state must be up to date before a method is
 * called. Plays, passes and calls share one box for each place, and a stamp replaces whatever lay
 * there.
 */
#include "doudizhu/table/felt.h"

#include "core/player/room_users.h"
#include "core/views/display_levels.h"
#include "doudizhu/table/effects.h"
#include "doudizhu/table/voices.h"
#include "doudizhu/table/window_fit.h"
#include "engine/scene/action.h"

namespace lumora::ddz {

namespace {

constexpr int effect_level = 3;
constexpr int open_row_length = 10;
constexpr float card_width = 150, small_card_width = 100;
constexpr float widest_hand = 1272;  // twenty cards close up by a hair, to stay in the window
constexpr float own_play_scale = 0.733f, far_scale = 0.666f, pile_scale = 0.533f, bottom_scale = 0.333f;
constexpr float below_dealt_row = 22;  // in the box of plays: for two, the hand lies over its upper half
constexpr const char* pass_stamp = "landloard_img_buchu.png";

template <class Node = node>
Node& needed(node& root, const std::string& name) {
    // Fails while the table is being built, with the name of the box, so that the references kept
    // later are never null.
    Node* found = root.find<Node>(name);
    if (!found) throw std::runtime_error("a card table without " + name);
    return *found;
}

void shrink_to_fit(node& branch) {
    // Stops at the first match: a box nested inside another would otherwise be shrunk twice.
    if (branch.name().starts_with("fit_")) return branch.set_scale(scale_to_fit());
    for (const auto& child : branch.children()) shrink_to_fit(*child);
}

// Over a corner of the card, which is given as shares of its size.
void mark_landlord(zp_card& card, const char* picture, vec2 corner, float scale) {
    auto& mark = card.add<image>(picture);
    mark.set_name("im_landlord_mark");
    // The picture is anchored at the same corner that it is placed on, so it lies inside the card:
    // {1, 1} puts its top right on the card's top right.
    mark.set_anchor(corner);
    mark.set_position(corner * vec2{card.size().width, card.size().height});
    mark.set_scale(scale);
}

int call_voice_of(int score, bool robs) {
    // With three the score itself is the voice. For two only zero or not matters, together with
    // whether somebody has called before.
    if (!isSpecialMode()) return score;
    if (score == 0) return robs ? call_voice::no_rob : call_voice::no_call;
    return robs ? call_voice::rob : call_voice::call;
}

}  // namespace

// A score outside 0 to highest_call gives the pass stamp. For two, 2 with robs is a rob and 0 with
// robs a refusal to rob, while 0 without robs falls through to the score picture that three
// players see for 0.
std::string call_stamp(int score, bool robs) {
    if (score < 0 || score > highest_call) return pass_stamp;
    if (isSpecialMode() && score > 0) return robs ? "im_qiangdizhu.png" : "im_jiaodizhu.png";
    if (isSpecialMode() && robs) return "landloard_btn_buqiang.png";
    return "landloard_img_score_" + std::to_string(score) + ".png";
}

felt::felt(node& root, const ddz_config& config, const ddz_felt_style& style, const round_state& round)
    : config(config),
      style(style),
      round(round),
      layer_base_card(needed(root, "layer_base_card")),
      label_bscore(needed<label>(root, "label_bscore")),
      label_times(needed<label>(root, "label_times")),
      behind_cards(needed(root, "layer_behind_cards")),
      effects(root.adopt(std::make_unique<node>(), effect_level)) {
    effects.set_name("layer_effect");
    // Places count from 1 and the array from 0. The count label alone may be missing and is then
    // null; any other missing box throws.
    for (int at = place::own; at <= place::left; ++at) {
        const std::string number = std::to_string(at);
        places[at - 1] = {&needed(root, "auto_card_pos" + number),
                          &needed(root, "auto_outcard_pos_" + number), &needed(root, "lamp_place_" + number),
                          root.find<label>("auto_card_num" + number)};
    }
    // Scaling comes first, because the next step measures the boxes as they lie in the window.
    shrink_to_fit(root);
    make_room_for_plays(needed(root, "im_mat"));
}

// The boxes at the sides end before the clock, and the mat lies under both.
void felt::make_room_for_plays(node& mat) {
    constexpr float half_a_clock = 52, border = 8;
    // Only the left box is measured, before any resizing, and the right one is taken to mirror it.
    // If it begins 440 left of the centre at scale 1, both boxes are at most 440 - 52 = 388 wide,
    // and the mat is 2 * (440 + 8) = 896.
    const rect left = play_box(place::left).window_bounds();
    const float to_middle = winWidth(0.5) - left.origin.x;
    for (node* box : {&play_box(place::left), &play_box(place::right)})
        box->set_size(
            {std::min(box->size().width, to_middle / scale_to_fit() - half_a_clock), box->size().height});
    mat.set_size({2 * (to_middle + border), left.size.height + 2 * border});
    mat.set_position({winWidth(0.5), left.origin.y + left.size.height / 2});
}

int felt::place_of(int seat) const {
    const int view = deskid_to_viewid(seat).value();
    // For two, a style may move the opponent from the left to the right, so his hand, plays and
    // lamp must all be found through this method.
    return view == place::left && style.opponent_at_right && isSpecialMode() ? place::right : view;
}

// ---- hands

card_bytes felt::in_hand_order(const card_bytes& cards) const {
    // Passing 0 sorts as if there were no wild card.
    return api_sort_handcard(cards, config.laizi_first ? round.current_laizi_card : 0);
}

row_shape felt::pile_shape(int at_place) const {
    return {.scale = pile_scale, .offset = {at_place == place::right ? 20.f : 0.f, 0}};
}

row_shape felt::hand_shape(int at_place) const {
    if (at_place == place::own)
        return {.step = 0.4f * card_width, .alignment = align::centre, .widest = spread(widest_hand)};

    // Here step is 0.5 * 100 * 0.666 = 33.3, so eight cards take 7 * 33.3 + 66.6 = 299.7. At the
    // right the row is set off so that its eighth card ends at the edge of the box.
    const float step = 0.5f * small_card_width * far_scale;
    const float box = hand_box(at_place).size().width;
    const float eight_cards = 7 * step + small_card_width * far_scale;
    return {.scale = far_scale,
            .step = step,
            .offset = {at_place == place::right ? box - eight_cards : -box / 2, style.open_hand_y},
            .viewid = small_cards,
            .row_length = open_row_length,
            .row_step = style.open_row_step};
}

bool felt::show_hand_cards(int seat) {
    const seat_cards& held = round.hand_card_datas.at(seat);
    const int at = place_of(seat);
    // One zero is enough to close the whole hand. An empty hand counts as open: nothing is laid
    // and its count is hidden.
    const bool closed = std::ranges::count(held.handCards, 0) > 0;
    if (label* count = count_label(at)) {
        count->set_text(std::to_string(held.handCardsSize));
        count->set_visible(closed);
    }
    if (closed) {
        lay_out_cards(hand_box(at), {0}, at == place::own ? hand_shape(at) : pile_shape(at));
        return false;
    }
    const auto cards =
        lay_out_cards(hand_box(at), in_hand_order(held.handCards), hand_shape(at), round.current_laizi_card);
    // The mark goes on the last card of the row, where no neighbour covers it, and an empty hand
    // has none to carry it.
    if (seat == round.landlord && !cards.empty() && (at == place::own || style.marks_open_hands))
        mark_landlord(*cards.back(), "icon_landlord_2.png", {1, 1}, at == place::own ? 0.66f : 0.4f);
    return true;
}

// ---- what was played and said

row_shape felt::play_shape(int at_place, int count) const {
    // Cards of the others step by 150 * 0.666 * 0.4 = 39.96; the own step follows the style. The
    // number of cards is needed to fit the row into its box.
    const bool own = at_place == place::own;
    const float scale = own ? own_play_scale : far_scale;
    const row_shape row{.scale = scale,
                        .step = card_width * scale * (own ? style.own_play_gap : 0.4f),
                        .alignment = own                        ? align::centre
                                     : at_place == place::right ? align::right
                                                                : align::left};
    return fitted(row, count, play_box(at_place).size());
}

void felt::show_out_cards(int seat, const card_bytes& cards) {
    const int at = place_of(seat);
    // Sorted without regard to the wild card, unlike a hand, though the wild card is still passed
    // on for drawing.
    const auto laid = lay_out_cards(play_box(at), api_sort_handcard(cards), play_shape(at, int(cards.size())),
                                    round.current_laizi_card);
    if (seat == round.landlord && !laid.empty())
        mark_landlord(*laid.back(), "icon_landlord_1.png", {1, 0}, 1);
}

void felt::announce_play(int seat, const card_bytes& cards) {
    const int at = place_of(seat);
    api_play_out_card_anmi(behind_cards, rank_play(cards, round.current_laizi_card), at, play_box(at));
    // The voice depends on the player, so a seat without a user gets the clip alone.
    if (const room_user* player = get_room_user_by_deskid(seat))
        api_play_ddz_voice(player->userId, cards, round.current_laizi_card);
}

void felt::clear_out_cards() {
    for (const boxes& at : places) clear_box(*at.play);
}

void felt::show_pass(int seat) {
    play_buchu_ani(seat, pass_stamp);
    if (const room_user* player = get_room_user_by_deskid(seat)) api_play_ddz_buchu(player->userId);
}

void felt::show_call(int seat, int score, bool robs) {
    // Unless the style keeps them, the stamps of all seats go, and only the latest call is seen.
    if (!style.keeps_call_stamps) clear_out_cards();
    node& word = play_buchu_ani(seat, call_stamp(score, robs));
    // Moved after the stamp's animation has begun, which does no harm since that changes only
    // opacity and size.
    if (isSpecialMode() && style.opponent_at_right && place_of(seat) == place::right)
        word.set_y(below_dealt_row);
    api_play_call_score_voice(seat, call_voice_of(score, robs));
}

node& felt::play_buchu_ani(int seat, const std::string& stamp) {
    node& box = play_box(place_of(seat));
    // Takes away cards as well as an older stamp. The node returned here is therefore good only
    // until the box is next cleared.
    clear_box(box);
    node& word = box.adopt(std::make_unique<image>(stamp), game_show_level("niuniu_ani").value());
    word.set_name("im_stamp");
    word.set_position({box.size().width / 2, box.size().height / 2});
    word.set_scale(0.4f);
    word.set_opacity(0);
    word.run(
        together(fade_to(style.stamp_fades, 255), scale_to(style.stamp_grows, 1.f).eased(ease::cubic_out)));
    return word;
}

// ---- the head of the table

void felt::show_base_card(const card_bytes& cards) {
    const int wild = round.current_laizi_card;
    // Zero means no wild card. Otherwise the bottom cards use the row that leaves room beside
    // them, and the wild card is added with the next index.
    const ddz_felt_style::row& row = wild ? style.bottom_beside_wild : style.bottom_cards;
    lay_out_cards(layer_base_card, cards, {.scale = bottom_scale, .step = row.step, .offset = row.first});
    if (!wild) return;
    zp_card& shown = add_card(layer_base_card, wild, int(cards.size()), large_cards, wild);
    shown.set_scale(bottom_scale);
    shown.set_position(style.wild_card);
}

void felt::show_base_score(int call) { label_bscore.set_text(std::to_string(base_score(config, call))); }

void felt::show_times(int times) { label_times.set_text(std::to_string(times)); }

// The wild card is read from the round again while the backs are drawn, so the state has to be
// reset before this call if it is to disappear.
void felt::clear() {
    for (const boxes& at : places) {
        clear_box(*at.hand);
        if (at.count) at.count->set_visible(false);
    }
    clear_out_cards();
    show_base_card();
    show_base_score(0);
    show_times(1);
}

}  // namespace lumora::ddz
