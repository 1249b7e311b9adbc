// The four places of the Chu Dadi table, by which every node of a seat is named.
#pragma once

#include "engine/scene/node.h"

namespace lumora::cdd {

inline constexpr int own_panel = 1, right_panel = 2, top_panel = 3, left_panel = 4;
inline constexpr std::array all_panels{own_panel, right_panel, top_panel, left_panel};

inline constexpr float card_width = 150;  // in the own hand: rows are spaced in shares of it

// `auto_card_pos` and 2 give `auto_card_pos2`. Throws when the layout lacks it: there is no game without.
template <class Node = node>
Node& seat_node(node& table, const std::string& name, int panel) {
    const std::string whole = name + std::to_string(panel);
    if (Node* found = table.find<Node>(whole)) return *found;
    throw std::runtime_error("the table has no " + whole);
}

}  // namespace lumora::cdd
