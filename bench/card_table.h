// What is measured alike at both card tables. The stand-in hall works in this thread and is counted too.
#pragma once

#include "core/events.h"
#include "measuring.h"
#include "visit/scripted_client.h"

namespace lumora {

inline double used() { return processor_seconds(CLOCK_THREAD_CPUTIME_ID); }

// From the moment at which the answer has stored the room, with no picture of the table loaded yet.
inline void measure_first_frame(benchmark::State& state, int game_id) {
    for (auto _ : state) {
        scripted_client client({.package = LUMORA_PACKAGE});
        client.run("hall\nwait 1");
        stand_in_room& room = open_room(open_hall(client.who), {.gameId = game_id, .bots_come = false});
        send_client_to(open_hall(client.who), room);
        double answered = 0;
        const auto heard =
            events().listen(core_notify_ws_response_pb, [&] { answered = answered ? answered : used(); });
        log_in(client.who);
        client.who.wait_for("auto_bt_invite");
        run_live(0);
        state.SetIterationTime(used() - answered);
    }
    tell(state, "from the server's answer to the drawn table (at most 200 ms)");
}

// Of the table that stands, while nobody moves.
inline void measure_waiting(benchmark::State& state) {
    constexpr int seconds = 5;
    for (auto _ : state) {
        run_live(0.1);
        const auto before = the_screen().drawn().frames_drawn;
        run_live(seconds);
        tell(state, the_screen().drawn().draw_calls, " draw calls (at most 15), ",
             double(the_screen().drawn().frames_drawn - before) / seconds, " pictures a second");
    }
}

}  // namespace lumora
