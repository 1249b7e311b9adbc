// What each kind of a layout's nodes is made of, and which members of the file it reads. Used by layout.cpp
// alone; a new control gets its entry here.
#pragma once

#include <nlohmann/json_fwd.hpp>

#include "engine/scene/node.h"

namespace lumora {

struct layout_member {
    std::string_view name;
    void (*set)(node& made, const nlohmann::ordered_json& value);  // null: the kind's make() has read it
};

struct layout_kind {
    std::string_view word;
    std::unique_ptr<node> (*make)(const nlohmann::ordered_json& from);
    std::vector<layout_member> members;
};

// Null when there is no such kind.
const layout_kind* find_layout_kind(std::string_view word);

// What every node has, but for its place.
const std::vector<layout_member>& common_layout_members();

// Where a node's children go.
void adopt_in_layout(node& parent, std::unique_ptr<node> child, int z_order);
// Once they are all there, in their sizes.
void settle_children(node& parent);

// "top left", "centre" or [x, y] as shares of width and height.
vec2 read_place(const nlohmann::ordered_json& value);
extent read_extent(const nlohmann::ordered_json& value);

// Colours by name are read again for each layout.
void forget_named_colors();

}  // namespace lumora
