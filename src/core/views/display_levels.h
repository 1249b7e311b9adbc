// What lies over what. Screens and the things on a table have z-orders by name. A dialog needs no entry: it
// opens in front of all dialogs that stand, whatever its parent. Flying awards, locks, boxes and toasts lie
// over all of those. Touches are asked in drawing order, so the higher one also answers first.
#pragma once

namespace lumora {

class node;

inline constexpr int dialog_level = 500;
inline constexpr int toast_level = 1100;

// Dialogs take the global orders from `dialog_level` on, one after the other; what lies over them all begins
// here.
inline constexpr int over_dialogs = 30000;

std::optional<int> game_show_level(std::string_view name);
std::optional<int> game_scene_tag(std::string_view name);  // by which a box or a lock is found again

// Makes it a child of the parent. From `dialog_level` on, the level holds in the whole scene.
node& put_at_level(node& parent, std::unique_ptr<node> made, int level, int tag = 0);

}  // namespace lumora
