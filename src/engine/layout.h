// Screens as JSON files: what lies where, under which name. The format:
//
// {"size": [1280, 720], "nodes": [NODE, ...], "timeline": {...}}
//
// NODE: its first member is the kind and the name, {"image": "auto_bg", ...}. Kinds: node, panel, image,
// button, text, digits, check_box, slider, bar, radial, edit, list, scroll, reuse_list; "use" puts in another
// layout.
//   all        "at": [x, y] (lower left of the parent), "size": [w, h], "anchor": [x, y], "scale": s | [x,
//   y],
//              "rotate": degrees, "z": n, "tag": n, "opacity": 0..255, "color": "#rrggbb", "visible": false,
//              "touch": true, "fill": true (the parent's place and size), "nodes": [...]
//              "pin": [x, y]: shares of the parent's size that are added to "at", so that [0.5, 1] with "at"
//              [0, -40] is 40 below the middle of the upper edge and follows when the parent is resized
//   image      "picture": name, "nine": n | [left, top, right, bottom], "flip": "x" | "y" | "xy"
//   panel      as image; "ground": "#rrggbbaa", "clip": true, "follow": false (children don't follow its
//   size) button     "picture", "pressed", "dimmed", "nine", "text", "font", "color" (of the caption),
//   "weight", "zoom" text       "text", "font": size, "weight": "regular" | "bold", "color", "area": [w, h],
//              "align": "left" | "centre" | "right" [, "top" | "centre" | "bottom"], "outline": [color,
//              width]
//   digits     "picture", "cell": [w, h], "first": "0", "text"
//   check_box  "picture", "checked" (picture), "on": true
//   slider     "track", "filled", "knob", "percent"
//   bar        "picture", "nine", "percent"; radial: the same
//   edit       "picture", "nine", "hint", "font", "color", "hint_color", "mode": "numeric" | "several_lines",
//              "longest": characters, "secret": true
//   list       "direction": "horizontal", "gap"; scroll: "content": [w, h]; reuse_list: "direction"
//   use        {"use": "theme/title_bar", "name": "bar", "at": ..., "set": {"label_title": "加入房间",
//              "bt_ok": {"picture": "..."}}}: a layout's nodes under one node; "set" changes named ones
//              inside, a bare text sets the text or the caption, an object any members of the node.
//              A layout of a single node becomes that node itself, under the given name and with any members
//              changed: {"use": "theme/button_lead", "name": "bt_ok", "at": [640, 90], "text": "创建"}
//
// "timeline": {"seconds": 2, "NAME": {"at" | "scale" | "rotate" | "opacity": [[second, value], ...]}}, runs
// in a loop.
#pragma once

#include "engine/node.h"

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
