/*
 * Turns shared position texts into coordinates and compares each pair of views once, returning the
 * distances and the views' states together.
 */
#include "table/dialogs/distances.h"

#include "core/wire/parse_number.h"
#include "core/wire/split_text.h"

namespace lumora {

std::optional<geo_position> read_position(std::string_view gps) {
    // next_part() takes the longitude off the front of gps, so this must run before the latitude
    // is read from the rest.
    const auto longitude = parse_number<double>(next_part(gps, ','));
    const auto latitude = parse_number<double>(gps);
    const bool on_earth = longitude && latitude && std::abs(*longitude) <= 180 && std::abs(*latitude) <= 90;
    return on_earth ? std::optional(geo_position{*longitude, *latitude}) : std::nullopt;
}

table_distances measure_distances(std::span<const std::optional<geo_position>> views) {
    table_distances found;
    for (const auto& place : views) found.states.push_back(place ? gps_state::normal : gps_state::empty);
    for (std::size_t a = 0; a < views.size(); ++a)
        for (std::size_t b = a + 1; b < views.size(); ++b) {
            // The entry is added before the check, so a pair without a distance keeps its place:
            // of four views, (2,3) is at index 3 whoever is missing.
            auto& metres = found.metres.emplace_back();
            if (!views[a] || !views[b]) continue;
            metres = hooks().phone.calc_distance(*views[a], *views[b]) * 1000;
            // A result of 0.25 becomes 250 metres and marks both views; exactly 300 does not. No
            // later pair sets them back to normal.
            if (*metres < DISTANCE_DEFINE) found.states[a] = found.states[b] = gps_state::ex_distance;
        }
    return found;
}

}  // namespace lumora
