// Screens as JSON files: what lies where, under which name. Comments (//) are allowed. The format:
//
// {"size": [1280, 720], "nodes": [NODE, ...], "timeline": {...}}
//
// NODE: its first member is the kind and the name, {"image": "auto_bg", ...}; an empty name is none. Kinds:
// node, panel, image, button, label, digits, check_box, slider, bar, radial, edit, list, scroll, reuse_list.
//
// all         "at": [x, y]         from the parent's lower left; where the node's anchor lies
//             "pin": PLACE         "at" counts from there instead and follows when the parent is resized:
//                                  {"pin": "top", "at": [0, -40]} is 40 below the middle of the upper edge
//             "size": [w, h]       without it, pictures and texts take their own
//             "fill": true         the parent's place and size; "x" or "y" fills one way. "size" is then what
//                                  is added: {"fill": "x", "size": [-40, 80]} leaves 20 on both sides
//             "anchor": PLACE      the node's own point that lies at "at": the lower left of plain nodes,
//                                  panels and lists at first, the centre of all others
//             "scale": s | [x, y], "rotate": degrees, "z": n, "tag": n, "opacity": 0..255, "color": COLOR,
//             "visible": false, "touch": true, "nodes": [NODE, ...]
//             "times": n, "step": [x, y], "columns": n
//                                  repeats the node, each a step further; "{n}" in its names and texts
//                                  counts from 1: {"label": "label_num{n}", "times": 6, "step": [60, 0]}.
//                                  With columns, x is the way in a row and y the way to the next row
//   PLACE     "left", "top right", "centre", ... or shares [0.5, 1] of width and height
//   COLOR     "#rrggbb", "#rrggbbaa", or a name from theme/colors.json
//
// image       "picture": name, "nine": n | [left, top, right, bottom], "flip": "x" | "y" | "xy"
// panel       as image; "ground": COLOR, "clip": true, "follow": false (pinned children stay where they are)
// button      "picture", "pressed", "dimmed", "nine", "text", "font", "weight", "color" (of the caption),
//             "caption": [x, y] (its way from the middle; sunk when pressed), "zoom", "enabled": false
// label       "text", "font": size, "weight": "bold", "line": height, "size": [w, h] (wraps; a height of 0
//             grows), "align": PLACE in words, "outline": [COLOR, width], "shadow": [COLOR, x, y],
//             "widest": width (a longer text gets smaller letters)
// digits      "picture", "cell": [w, h], "first": "0", "text"
// check_box   "picture", "checked" (picture), "nine", "on": true
// slider      "track", "filled", "knob", "nine" (of the first two), "percent"
// bar         as image; "percent"
// radial      as image; "percent"
// edit        "picture", "focused" (picture while it is typed into), "nine", "text", "hint", "font", "color",
//             "hint_color", "longest": characters, "mode": "numeric" | "several_lines", "secret": true,
//             "centred": true, "capitals": true
// list        "direction": "horizontal", "gap", "clip": false; its nodes are its items
// scroll      "direction": "horizontal" | "both", "content": [w, h]; its nodes lie in the content
// reuse_list  "direction"
//
// What repeats is a file of its own. {"use": "theme/title_bar", "name": "bar", "at": ..., "set": {...}} puts
// its nodes under one node. "set" changes named ones inside: {"label_title": "加入房间"} sets a text or
// caption, {"bt_ok": {"picture": "..."}} any members.
// A file that is one NODE, or has just one in its "nodes", becomes that node itself, under the given name and
// with any members changed: {"use": "theme/button_lead", "name": "bt_ok", "at": [640, 90], "text": "创建"}.
//
// "timeline": {"seconds": 2, "NAME": {"at" | "scale" | "rotate" | "opacity": [[second, value], ...]}}, runs
// in a loop; a word after the value ("in", "out", "in_out", "hold") tells how it goes on from there.
#pragma once

#include "engine/scene/node.h"

namespace lumora {

// What a layout file became. The root has the file's size until somebody sets another.
struct layout {
    std::unique_ptr<node> root;
    std::function<void(node& root)> run_timeline;  // empty without one

    explicit operator bool() const { return root != nullptr; }
};

// Each node as it is made, in that order: parents before children. The kind is the word in the file.
using layout_visitor = std::function<void(node& made, std::string_view kind)>;

// The path with or without ".json". Empty, and logged, when the file is missing or broken.
layout load_layout(const std::string& path, const layout_visitor& each = {});

// Places everything that is filled or pinned anew after a branch was resized.
void arrange_layout(node& root);

}  // namespace lumora
