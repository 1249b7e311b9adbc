// The whole client before the stand-in hall, and what is measured alike on many of its screens.
#pragma once

#include "engine/controls/scrolling.h"
#include "measuring.h"
#include "session/events.h"
#include "visit/scripted_client.h"

namespace lumora {

struct measured_client : scripted_client {
    explicit measured_client(std::string_view lines) : scripted_client({.package = LUMORA_PACKAGE}) {
        run(lines);
    }
    stand_in_hall& hall() { return open_hall(who); }
};

// From the moment at which the first message has stored the room. The log-in has been drawn, as on a phone,
// and no picture of the table is loaded yet.
inline void measure_first_frame(benchmark::State& state, std::string_view entering,
                                double most_milliseconds) {
    measure(state, "from the server's answer to the drawn table", most_milliseconds, [&] {
        measured_client client("hall\nsee btn_guest");
        run_live(0);
        std::optional<cost> answered;
        const auto heard = events().listen(core_notify_ws_response_pb,
                                           [&] { answered = answered.value_or(cost::so_far()); });
        client.run(entering);
        run_live(0);
        return cost::so_far() - answered.value();
    });
}

// From end to end, once as many rows are there as can ever be in sight.
inline void scroll_through(benchmark::State& state, node& reused, std::string_view what) {
    auto& list = dynamic_cast<reuse_list&>(reused);
    constexpr float step = 37;
    float y = 0;
    for (; y < 10 * step; y += step) list.set_offset({0, y});
    const std::size_t at_first = list.rows_made();
    for (auto _ : state)
        state.SetIterationTime(cost_of([&] {
                                   for (; y < list.greatest_offset().y; y += step) list.set_offset({0, y});
                               }).client);
    tell(state, "through ", what, " on ", at_first, " rows and ",
         at_most(double(list.rows_made() - at_first), 0, "new ones"));
}

}  // namespace lumora
