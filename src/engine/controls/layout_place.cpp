/*
 * Works out where a node lies and how large it is, first from the file and later from numbers kept
 * on the node. read() parses the members and ends in apply(), which does the arithmetic. Nodes
 * that fill or have a pin keep their layout_place as a value under one key. arrange_layout() walks
 * down a tree and has apply() run again on each child that carries such a value, unless its parent
 * is a panel that does not follow.
 */
#include "engine/controls/layout_place.h"

#include "engine/controls/layout.h"
#include "engine/controls/layout_kinds.h"
#include "engine/scene/image.h"
#include "engine/scene/key_frames.h"
#include "engine/scene/text.h"

namespace lumora {

using json = nlohmann::ordered_json;

namespace {

constexpr auto kept_as = "layout_place";

// A text's size is the area that it wraps in.
void resize(node& one, extent size) {
    if (auto* text = dynamic_cast<label*>(&one))
        text->set_area(size);
    else
        one.set_size(size);
}

}  // namespace

bool layout_place::knows(std::string_view member) {
    return member == "anchor" || member == "size" || member == "at" || member == "pin" || member == "fill";
}

void layout_place::read(node& made, const json& from) {
    layout_place place;
    if (from.contains("anchor")) made.set_anchor(read_place(from["anchor"]));
    if (from.contains("at")) place.at = read_vec2(from["at"]);
    if (from.contains("pin")) place.pin = read_place(from["pin"]);
    if (const auto fill = from.find("fill"); fill != from.end()) {
        place.fills_x = *fill == true || *fill == "x";
        place.fills_y = *fill == true || *fill == "y";
        if (!fill->is_boolean() && !place.fills_x && !place.fills_y)
            throw std::invalid_argument("\"fill\" wants true, \"x\" or \"y\"");
    }
    // Has to come after "fill": on a filled way the size is what is added to the parent's, so -20
    // leaves 20 free.
    if (from.contains("size")) {
        const extent size = read_extent(from["size"]);
        resize(made, size);
        place.more = {place.fills_x ? size.width : 0, place.fills_y ? size.height : 0};
    }
    place.apply(made);
    if (place.fills_x || place.fills_y || from.contains("pin")) made.set_value(kept_as, std::optional(place));
}

// Needs a parent, whose size it reads. On a filled way the pin has no say: in a room 400 wide,
// with `more` at -20, `at` 0 and an anchor of 0.5, the width is 380 and x is 10 + 190 = 200.
void layout_place::apply(node& one) const {
    const extent room = one.parent()->size();
    vec2 place = at + pin * vec2{room.width, room.height};
    if (fills_x || fills_y) {
        const extent size{fills_x ? room.width + more.width : one.size().width,
                          fills_y ? room.height + more.height : one.size().height};
        resize(one, size);
        // The size alone makes it fit, whatever has scaled it before.
        one.set_scale({fills_x ? 1 : one.scale().x, fills_y ? 1 : one.scale().y});
        if (fills_x) place.x = at.x + (room.width - size.width) / 2 + one.anchor().x * size.width;
        if (fills_y) place.y = at.y + (room.height - size.height) / 2 + one.anchor().y * size.height;
    }
    one.set_position(place);
}

void layout_place::arrange(node& one) {
    if (const auto place = one.value<std::optional<layout_place>>(kept_as)) place->apply(one);
}

void arrange_layout(node& root) {
    const auto* area = dynamic_cast<panel*>(&root);
    for (auto& child : root.children()) {
        if (!area || area->follows()) layout_place::arrange(*child);
        // After the child itself, since its own children are measured against its new size.
        arrange_layout(*child);
    }
}

}  // namespace lumora
