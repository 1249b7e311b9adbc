/*
 * Builds the arrangement screen and brings its buttons, pictures and messages in line with the
 * cards. Hand and frames hold the state between them: a move changes both, then refresh() lays the
 * hand out anew, recomputes which types it still holds, sorts the rows and shows the verdict. When
 * only frames have changed, change_btn_state() and show_verdict() are enough. The hand reports its
 * gestures through callbacks set in opened(), and the finished rows leave through the sender.
 */
#include "doudizhu/dormant/formation_card.h"

#include "core/player/room_users.h"
#include "engine/scene/action.h"
#include "table/cards/card_sounds.h"
#include "table/events.h"

namespace lumora::ddz {

namespace {

constexpr int leave_count_down = 1;  // its `type`
constexpr int head_row_doubles = 2;  // `rateModel`
constexpr int combo_buttons = 5;
constexpr float special_gap = 20;

// By type; a high card has none.
constexpr std::array<const char*, cards_type::count> every_cards_type{nullptr,
                                                                      "game_bj/operate/im_type_1.png",
                                                                      "game_bj/operate/im_type_3.png",
                                                                      "game_bj/operate/im_type_2.png",
                                                                      "game_bj/operate/im_type_5.png",
                                                                      "game_bj/operate/im_type_4.png"};

std::string numbered(const char* name, int number) { return name + std::to_string(number); }

}  // namespace

formation_card::formation_card(card_bytes dealt, requests sender)
    : dealt(std::move(dealt)), sender(std::move(sender)) {
    is_frame_deal = false;
    load_card_sheets();
}

void formation_card::opened() {
    checkIpaScale();
    listen(ui_notify_close_frmation_card, [this] { remove(); });
    listen(ui_notify_update_count_down, [this](const count_down& left) {
        // The countdown of this type is kept off the clock.
        if (left.type == leave_count_down) return;
        set_text("naozhong_time", std::to_string(left.time));
        get("im_naozhong").set_visible(true);
    });

    // Frames and hand are both filled before refresh() at the end, which uses them without a
    // check.
    frames.emplace(get("im_oper_bg"));
    get("im_oper_bg").on_touch([this](const touch& what) { panel_touched(what); });
    hand.emplace(get("layer_card"), dealt,
                 nine_card_hand::gestures{
                     .pressed =
                         [this](bool held) {
                             // A held card counts as busy just like a flight, so show_busy()
                             // decides from both.
                             card_is_held = held;
                             show_busy();
                         },
                     .dragged = [this](vec2 at) { aim_at(frames->frame_at(at)); },
                     .dropped = [this](int card, vec2 at) { return exchange_move_card(card, at); }});
    wire_buttons();
    init_card_combo();
    refresh();
}

void formation_card::wire_buttons() {
    get("bt_qipai").set_visible(get_game_info().value("discard", 1) != 0);
    on_press("bt_qipai", sender.send_user_discard);
    on_press("bt_outCard", [this] { send_arrangement(); });
    on_press("bt_auto_peipai", [this] { on_select_combo(1); });
    // The empty handler makes a press do nothing on this node, which show_busy() shows during a
    // hold or a flight.
    on_press("auto_touched", [] {});
    for (int number = 1; number <= combo_buttons; ++number)
        on_press(numbered("bt_cardCombo", number), [this, number] { on_select_combo(number); });
    for (int type = cards_type::pair; type < cards_type::count; ++type)
        on_press(numbered("bt_cardType", type), [this, type] { select_card_type(type); });
    for (int way = 0; way < way_count; ++way)
        on_press(numbered("bt_cancle", way + 1), [this, way] {
            // Without this reset, on_select_combo() would take the recommendation as still lying
            // there and ignore a second press on it.
            card_combo_idx = 0;
            revoke_way_cards(way);
        });
    on_press("bt_cancelOutCard", [this] {
        card_combo_idx = 0;
        // The three flights start together and each lands on its own, with its own refresh.
        for (int way = 0; way < way_count; ++way) revoke_way_cards(way);
    });
}

// Their buttons stay hidden; the first is reached by `bt_auto_peipai`.
void formation_card::init_card_combo() {
    card_combo = calc_recommend_card_type(dealt, get_game_info().value("rateModel") == head_row_doubles);
    for (int number = 1; const arrangement& one : card_combo) {
        // Button names count from 1. The recommendations are capped at five, which matches
        // combo_buttons.
        node& shown = get(numbered("bt_cardCombo", number++));
        get(shown, "im_xitag").set_visible(one.special);
        for (int way = 0; way < way_count; ++way)
            if (const char* picture = every_cards_type[one.card_type[way]])
                get<image>(shown, numbered("im_cardType", way + 1)).show_picture(picture);
    }
}

// ---- after each change

void formation_card::refresh(bool sorted) {
    hand->refresh_hand_card();
    // A card lies either in the hand or in a frame, so an empty hand means nine filled frames. It
    // does not mean a legal arrangement.
    const bool complete = hand->cards().empty();
    get("bt_outCard").set_visible(complete);
    get("bt_cancelOutCard").set_visible(complete);
    get("card_typebt").set_visible(!complete);
    // The lists of types are about to be rebuilt, so the next press must start again at the first
    // entry.
    last_card_type_index = -1;
    change_btn_state(sorted);
    show_verdict();
}

void formation_card::change_btn_state(bool sorted) {
    // Only the cards still in the hand count here; those in frames no longer make a type button
    // available.
    card_type = calc_all_common_card_type(hand->cards());
    card_type_idx = 0;
    for (int type = cards_type::pair; type < cards_type::count; ++type)
        get<button>(numbered("bt_cardType", type)).set_enabled(!card_type[type].empty());
    for (int way = 0; way < way_count; ++way) {
        // Sorting replaces the card nodes. After a revoke it is left out, since other rows may
        // still have cards in flight.
        if (sorted) frames->sort_for_frame(way);
        get(numbered("bt_cancle", way + 1)).set_visible(frames->is_full(way));
    }
}

void formation_card::show_verdict() {
    node& line = get("special_types");
    line.remove_children();
    const auto rows = frames->finished();
    // With a frame still empty there is nothing to judge, and the line stays cleared.
    if (!rows) return;
    const verdict judged = calc_special_card_type_for_combination(*rows);
    if (!judged.is_legal) return Legitimacy_ani();

    // Starting one gap below zero cancels the gap before the first word. Two words 100 wide get x
    // 50 and 170, and the width ends at 220. With no word it stays at -20, which the max() below
    // turns into 0.
    float width = -special_gap;
    for (const int special : judged.sepcial_type) {
        auto& word = line.add<image>(numbered("game_res/game_old/game_bj/im_special_", special) + ".png");
        word.set_name(numbered("im_special_", special));
        word.set_x(width + special_gap + word.size().width / 2);
        width += special_gap + word.size().width;
    }
    line.set_size({std::max(width, 0.f), 0});
}

void formation_card::Legitimacy_ani() {
    node& text = get("label_misarranged");
    // While the text shows, its two seconds are already running, so a second sequence is not
    // started on top.
    if (text.visible()) return;
    text.set_visible(true);
    text.run(sequence(wait(2), hide()));
}

void formation_card::show_busy() { get("auto_touched").set_visible(card_is_held || flights > 0); }

// ---- presses

void formation_card::select_card_type(int type) {
    const auto& held = card_type[type];
    if (held.empty()) return;
    // A press on another type starts at its first entry, while repeated presses step through the
    // list and wrap round. With two pairs held, the presses raise pair 0, 1, 0 and so on.
    if (std::exchange(last_card_type_index, type) != type) card_type_idx = 0;
    hand->select(held[card_type_idx]);
    card_type_idx = (card_type_idx + 1) % held.size();
}

void formation_card::send_arrangement() {
    const auto rows = frames->finished();
    if (!rows) return;
    // The button shows for any complete layout, legal or not, so legality is tested again before
    // sending.
    if (!calc_special_card_type_for_combination(*rows).is_legal) return Legitimacy_ani();
    card_bytes all;
    // finished() has already put the rows in sending order; they are joined head, middle, tail
    // into nine bytes.
    for (const card_bytes& row : *rows) all.insert(all.end(), row.begin(), row.end());
    sender.send_user_showcard(all);
}

}  // namespace lumora::ddz
