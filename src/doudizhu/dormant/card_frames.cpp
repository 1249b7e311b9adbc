/*
 * Looks up nine frame nodes by name once and afterwards keeps no card list of its own: what lies
 * in a row is read from the frames' tagged children. Moving a card is therefore a take() from one
 * frame and a put() into another. finished() builds on cards() and gives rows only when all three
 * are full.
 */
#include "doudizhu/dormant/card_frames.h"

namespace lumora::ddz {

namespace {

constexpr int card_tag = 101;

}  // namespace

card_frames::card_frames(node& im_oper_bg) : select_flag(*im_oper_bg.find("select_flag")) {
    for (int way = 0; way < way_count; ++way)
        for (int at = 0; at < way_cards_num; ++at)
            frames[way][at] =
                im_oper_bg.find("im_cardFram" + std::to_string(way + 1) + std::to_string(at + 1));
}

int card_frames::way_of(const node& frame) const {
    // A frame outside the grid gives way_count, one past the last row, so pass only frames from
    // here.
    return int(
        std::ranges::find_if(frames, [&](const auto& row) { return std::ranges::count(row, &frame); }) -
        frames.begin());
}

node* card_frames::frame_at(vec2 window_point) const {
    for (const auto& row : frames)
        for (node* frame : row)
            if (frame->window_bounds().contains(window_point)) return frame;
    return nullptr;
}

zp_card* card_frames::card_in(const node& frame) { return static_cast<zp_card*>(frame.child(card_tag)); }

void card_frames::put(node& frame, int card) {
    // Zero is passed over, so the result of take() on an empty frame can go straight in. A card
    // already in the frame is not replaced; empty it first.
    if (!card) return;
    node& laid = frame.adopt(std::make_unique<zp_card>(card), 0, card_tag);
    laid.set_position({frame.size().width / 2, frame.size().height / 2});
    laid.set_scale(nine_card_scale);
}

int card_frames::take(node& frame) {
    zp_card* held = card_in(frame);
    if (!held) return 0;
    held->remove();
    return held->get_data();
}

card_bytes card_frames::cards(int way) const {
    card_bytes bytes;
    for (const node* frame : row(way))
        if (const zp_card* held = card_in(*frame)) bytes.push_back(held->get_data());
    return bytes;
}

void card_frames::sort_for_frame(int way) {
    // The bytes are read before the frames are emptied. Refilling starts at the first frame, so a
    // gap in a part-filled row moves to its end.
    const card_bytes sorted = calc_common_card_type_for_way(cards(way));
    for (node* frame : row(way)) take(*frame);
    for (std::size_t at = 0; at < sorted.size(); ++at) put(*frames[way][at], sorted[at]);
}

std::optional<three_rows> card_frames::finished() const {
    three_rows rows;
    for (int way = 0; way < way_count; ++way) {
        card_bytes& row = rows[way] = cards(way);
        if (row.size() < way_cards_num) return {};
        // Servers want the ace of the lowest straight first.
        if (std::ranges::equal(row, std::array{3, 2, 1}, {}, api_zp_data_to_value))
            std::ranges::rotate(row, row.end() - 1);
    }
    return rows;
}

void card_frames::mark(const node* frame) {
    select_flag.set_visible(frame);
    if (frame) select_flag.set_position(frame->position());
}

}  // namespace lumora::ddz
