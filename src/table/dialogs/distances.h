// How far apart the players of a table are, by the positions that they have shared.
#pragma once

#include "core/app/hooks.h"

namespace lumora {

inline constexpr double DISTANCE_DEFINE = 300;  // metres; nearer is too near

enum class gps_state { empty = 1, normal, ex_distance };

// "longitude,latitude"; anything but two numbers in range is no position.
std::optional<geo_position> read_position(std::string_view gps);

struct table_distances {
    std::vector<std::optional<double>> metres;  // of the pairs (1,2), (1,3), ... (2,3), ...
    std::vector<gps_state> states;              // of each view
};

// One entry a view: nothing for an empty seat, or a player who shares no position.
table_distances measure_distances(std::span<const std::optional<geo_position>> views);

}  // namespace lumora
