/*
 * Rewrites a layout's JSON into plainer JSON before nodes are made. repeated() unrolls "times"
 * into numbered copies, and put_in_place() turns a "use" into the part's nodes, after
 * change_named() has changed those picked by name. Changes for parts inside that part travel on
 * under the from_outside key until these are put in place in turn. All of it rests on ordered_json
 * keeping the members' order, as the first member tells the kind.
 */
#include "engine/controls/layout_source.h"

#include "engine/controls/layout_kinds.h"
#include "engine/scene/key_frames.h"

namespace lumora::layout_source {

namespace {

constexpr auto from_outside = "set from outside";  // what a part's own parts are to be changed by

// Inner objects with "times" are passed over, so that their {n} gets the inner number once they
// are repeated themselves.
void number_texts(json& in, const std::string& number) {
    if (in.is_structured()) {
        for (auto& each : in)
            if (!each.is_object() || !each.contains("times")) number_texts(each, number);
    } else if (in.is_string()) {
        auto text = in.get<std::string>();
        for (std::size_t at; (at = text.find("{n}")) != text.npos;) text.replace(at, 3, number);
        in = text;
    }
}

// The index counts from 0, {n} from 1. With "columns" 3, "step" [100, -80] and "at" [10, 300],
// index 4 is column 1 of row 1 and lands at [110, 220].
json numbered(const json& from, int index) {
    json made = from;
    const int columns = from.value("columns", 0);
    const vec2 step = read_vec2(from.value("step", json{0, 0})),
               first = read_vec2(from.value("at", json{0, 0}));
    const vec2 way = columns > 0 ? vec2(index % columns, index / columns) * step : step * index;
    made["at"] = {first.x + way.x, first.y + way.y};
    for (auto done : {"times", "columns", "step"}) made.erase(done);
    number_texts(made, std::to_string(index + 1));
    return made;
}

json& name_in(json& one) { return kind_of(one) == "use" ? one["name"] : one.begin().value(); }

void change(json& target, const json& by) {
    if (by.is_object())
        for (auto& [key, value] : by.items()) (key == "name" ? name_in(target) : target[key]) = value;
    else
        target["text"] = by;
}

// Changes the nodes that `set` names, wherever they are below; what other files bring is changed when it is
// read.
void change_named(json& nodes, const json& set) {
    // Repeated first, so that a name such as "row{n}" has become "row1" and "row2" when it is
    // looked up.
    nodes = repeated(nodes);
    for (auto& one : nodes) {
        if (!is_node(one)) continue;
        if (const auto found = set.find(name_of(one)); found != set.end()) change(one, *found);
        if (one.contains("nodes")) change_named(one["nodes"], set);
        if (kind_of(one) != "use") continue;
        json handed_on = one.value(from_outside, json::object());
        // An entry from further out replaces one of the same name whole, so the outermost "use"
        // wins.
        change(handed_on, set);
        one[from_outside] = handed_on;
    }
}

}  // namespace

std::string kind_of(const json& from) { return from.is_object() && !from.empty() ? from.begin().key() : ""; }

// Needs a "use" or an object that is not empty, as the first member is read unchecked; is_node()
// makes sure of that.
std::string name_of(const json& from) {
    const json name = kind_of(from) == "use" ? from.value("name", json("")) : from.begin().value();
    return name.is_string() ? name.get<std::string>() : "";
}

bool is_node(const json& from) { return kind_of(from) == "use" || find_layout_kind(kind_of(from)); }

json nodes_of(const json& file) {
    return is_node(file) ? json::array({file}) : file.value("nodes", json::array());
}

json repeated(const json& nodes) {
    json all = json::array();
    for (auto& from : nodes) {
        if (!from.is_object() || !from.contains("times"))
            all.push_back(from);
        else
            for (int i = 0; i < from["times"].get<int>(); ++i) all.push_back(numbered(from, i));
    }
    return all;
}

json put_in_place(const json& use, const json& part) {
    json nodes = nodes_of(part);
    for (auto changes : {"set", from_outside})
        if (use.contains(changes)) change_named(nodes, use[changes]);

    const bool single = nodes.size() == 1 && is_node(nodes[0]);
    json whole = single ? nodes[0] : json{{"node", ""}, {"size", part.value("size", json{0, 0})}};
    if (!single) whole["nodes"] = nodes;
    for (auto& [key, value] : use.items()) {
        if (key == "name")
            name_in(whole) = value;
        else if (key == "nodes")
            for (auto& one : value) whole["nodes"].push_back(one);
        else if (key != "use" && key != "set" && key != from_outside)
            whole[key] = value;
    }
    return whole;
}

}  // namespace lumora::layout_source
