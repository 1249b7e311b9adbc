// How the cards of the arrangement screen get into the frames and out of them: dragged, or flying.
#include "doudizhu/dormant/formation_card.h"
#include "engine/scene/action.h"

namespace lumora::ddz {

namespace {

constexpr double flight_in = 0.15, flight_back = 0.1;
constexpr int above_frames = 4;

// Window coordinates are the common ground between hand, frames and root, which each have their
// own space.
vec2 middle_of(const node& one) { return one.to_window({one.size().width / 2, one.size().height / 2}); }

}  // namespace

// ---- dragging

void formation_card::aim_at(const node* frame) {
    frames->mark(frame);
    // The row buttons stay off while a frame is aimed at or a frame's card is lifted. To turn them
    // on again, move_frame_card must be cleared before aim_at(nullptr) is called.
    for (int way = 1; way <= way_count; ++way)
        get<button>("bt_cancle" + std::to_string(way)).set_enabled(!frame && !move_frame_card);
}

bool formation_card::exchange_move_card(int card, vec2 at) {
    aim_at(nullptr);
    node* target = frames->frame_at(at);
    // False tells the hand that nothing took the card, and it shows the card again.
    if (!target) return false;
    card_combo_idx = 0;
    // A card already in the frame changes places with the dropped one. An empty frame gives 0,
    // which add() ignores.
    hand->add(card_frames::take(*target));
    hand->remove(card);
    card_frames::put(*target, card);
    refresh();
    auto_fly_to_way();
    return true;
}

void formation_card::panel_touched(const touch& what) {
    node* under = frames->frame_at(what.at);
    if (what.phase == touch::began) {
        // The frame is remembered even when empty, because a tap on it sends the raised cards to
        // its row.
        src_frame = under;
        zp_card* card = under ? card_frames::card_in(*under) : nullptr;
        if (!card) return;
        // The card is only hidden; the frame still holds it until the finger lifts, and a copy
        // follows the finger.
        card->set_visible(false);
        move_frame_card = lift_card(root_node(), card->get_data(), middle_of(*card), above_frames, 0.6f, 1);
        aim_at(under);
    } else if (what.phase == touch::moved) {
        if (!move_frame_card) return;
        move_frame_card->set_position(what.at);
        aim_at(under);
    } else if (const handle<> source = std::exchange(src_frame, {})) {
        if (move_frame_card) exchange_frame_card(*source, under);
        aim_at(nullptr);
        // A cancelled touch still settles the lifted card above, but sends no raised cards to the
        // row.
        if (what.phase == touch::ended) selectCardToFrame(frames->way_of(*source));
    }
}

void formation_card::exchange_frame_card(node& source, node* target) {
    std::exchange(move_frame_card, {})->remove();
    card_combo_idx = 0;
    // Dropped where it came from, the card was never taken out, so showing it again is enough.
    if (target == &source) return card_frames::card_in(source)->set_visible(true);
    const int card = card_frames::take(source);
    if (!target) {
        hand->add(card);
        return refresh();
    }
    // The source was emptied above, so this covers both cases: a card in the target comes back
    // here, and an empty target gives 0, which put() skips.
    card_frames::put(source, card_frames::take(*target));
    card_frames::put(*target, card);
    // The hand has not changed, so no full refresh is needed, but both rows may have to be sorted
    // and judged again.
    change_btn_state(true);
    show_verdict();
}

// ---- flying

void formation_card::selectCardToFrame(int way) {
    if (!frames->is_full(way) && !hand->selected().empty())
        cards_fly_to_frames(hand->selected(), way, [this] { auto_fly_to_way(); });
}

void formation_card::auto_fly_to_way() {
    std::vector<int> open_rows;
    for (int way = 0; way < way_count; ++way)
        if (!frames->is_full(way)) open_rows.push_back(way);
    // With two rows full, at most three cards are left and they can only go into the third row, so
    // they fly there by themselves.
    if (open_rows.size() == 1) cards_fly_to_frames(hand->cards(), open_rows.front());
}

void formation_card::cards_fly_to_frames(const card_bytes& cards, int way, step landed) {
    std::vector<node*> empty;
    std::ranges::copy_if(frames->row(way), std::back_inserter(empty),
                         [](const node* frame) { return !card_frames::card_in(*frame); });
    card_bytes flying;
    for (const int byte : cards) {
        zp_card* card = hand->node_of(byte);
        // Cards that are not laid out in the hand are skipped, and so are those beyond the free
        // frames. With one free frame and three raised cards, only the first flies.
        if (!card || flying.size() == empty.size()) continue;
        // The card moves within the hand's layer, so both ends are converted to that layer before
        // the difference is taken.
        const vec2 way_there = hand->layer().from_window(middle_of(*empty[flying.size()])) -
                               hand->layer().from_window(middle_of(*card));
        card->run(move_by(flight_in, way_there));
        flying.push_back(byte);
    }
    // Until landing, the hand still lists the cards and the frames stay empty. The lists are
    // captured by value because the caller's may be gone or changed by then.
    after_flight(flight_in, [this, flying, empty, landed = std::move(landed)] {
        for (std::size_t at = 0; at < flying.size(); ++at) {
            card_frames::put(*empty[at], flying[at]);
            hand->remove(flying[at]);
        }
        refresh();
        landed();
    });
}

void formation_card::revoke_way_cards(int way, step back) {
    // An empty row has nothing to fly, but the callback must still run or the chain in lay_out()
    // would stop here.
    if (frames->cards(way).empty()) return back();
    const vec2 foot = get("im_oper_bg").to_window({get("im_oper_bg").size().width / 2, 0});
    // Each card is a child of its frame, so the common goal is converted into every frame's own
    // space.
    for (node* frame : frames->row(way))
        if (zp_card* card = card_frames::card_in(*frame))
            card->run(move_to(flight_back, frame->from_window(foot)));
    after_flight(flight_back, [this, way, back = std::move(back)] {
        for (node* frame : frames->row(way)) hand->add(card_frames::take(*frame));
        refresh(false);
        back();
    });
}

// Nothing can be touched until then, nor while the next flight of a chain is under way.
void formation_card::after_flight(double seconds, step landed) {
    ++flights;
    show_busy();
    root_node().after(seconds, [this, landed = std::move(landed)] {
        // The order matters: a flight started by landed() raises the count to 2 before this one
        // lowers it to 1, so the screen stays busy through the whole chain.
        landed();
        --flights;
        show_busy();
    });
}

// ---- a recommendation

void formation_card::on_select_combo(int number) {
    // Numbers count from 1. One beyond the list, such as 1 when there is no recommendation,
    // returns before the exchange and leaves the index as it was.
    if (number > std::ssize(card_combo) || std::exchange(card_combo_idx, number) == number) return;
    lay_out(card_combo[number - 1].combination, 0);
}

// Three rows go back one after the other, then three come.
void formation_card::lay_out(const three_rows& wanted, int stage) {
    // Stages 0 to 2 clear rows 0 to 2 and stages 3 to 5 fill them, so stage 4 fills row 1. Stage 6
    // matches neither branch and ends the chain.
    const auto next = [this, wanted, stage] { lay_out(wanted, stage + 1); };
    if (stage < way_count)
        revoke_way_cards(stage, next);
    else if (stage < 2 * way_count)
        cards_fly_to_frames(wanted[stage - way_count], stage - way_count, next);
}

}  // namespace lumora::ddz
