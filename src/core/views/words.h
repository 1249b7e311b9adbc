// Names that the player reads in many places.
#pragma once

namespace lumora {

inline constexpr const char* app_name = "Lumora麻将";
inline constexpr const char* push_down_name = "推倒胡";
inline constexpr const char* contest_name = "麻将大师赛";

}  // namespace lumora
