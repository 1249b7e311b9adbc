// Layouts as they are written, before nodes are made of them: what a line says, what is repeated, and what
// parts become where they are used. Used by layout.cpp alone.
#pragma once

#include <nlohmann/json_fwd.hpp>

namespace lumora::layout_source {

using json = nlohmann::ordered_json;

// A node's first member says both.
std::string kind_of(const json& from);
std::string name_of(const json& from);
bool is_node(const json& from);

// The nodes of a file, which may be just one.
json nodes_of(const json& file);

// Nodes with "times" become so many.
json repeated(const json& nodes);

// The node that a "use" stands for: the part's only one with its members changed, or one around all of them.
json put_in_place(const json& use, const json& part);

}  // namespace lumora::layout_source
