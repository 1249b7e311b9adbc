// Where views stand over each other when they share a parent: their z-orders by name, and the tags by which a
// message box or a lock is found again. Touches are asked in drawing order, so the higher one also answers
// first. A view that is not listed stands at the default order, without a tag.
#pragma once

namespace lumora {

inline constexpr int toast_level = 100;  // all screens are below
inline constexpr int dialog_level = 500;

std::optional<int> game_show_level(std::string_view name);
std::optional<int> game_scene_tag(std::string_view name);

}  // namespace lumora
