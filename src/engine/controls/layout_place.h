// Where a layout's node lies in its parent, kept on nodes that follow when the parent is resized. Used by
// layout.cpp alone.
#pragma once

#include <nlohmann/json_fwd.hpp>

#include "engine/scene/node.h"

namespace lumora {

class layout_place {
public:
    // Reads "anchor", "size", "at", "pin" and "fill" and places the node, which has its parent already.
    static void read(node& made, const nlohmann::ordered_json& from);
    static bool knows(std::string_view member);

    // Once more, if the node follows its parent.
    static void arrange(node& one);

private:
    void apply(node& one) const;

    vec2 at;
    vec2 pin;
    extent more;  // on ways that are filled: what is added to the parent's size
    bool fills_x = false, fills_y = false;
};

}  // namespace lumora
