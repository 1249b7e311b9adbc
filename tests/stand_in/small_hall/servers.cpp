// The servers of the small hall, behind the doors that main.cpp has opened. They serve until they are killed.
#include <iostream>

#include "core/games/catalogue.h"
#include "engine/system/files.h"
#include "engine/system/io.h"
#include "stand_in/activities/activities.h"
#include "stand_in/clubs/clubs.h"
#include "stand_in/lobby/lobby.h"

namespace {

using namespace lumora;

// Those that no screen shows.
void tell_replay_codes(stand_in_hall& hall) {
    std::cout << "A stranger's round has the replay code " << strangers_round(hall) << "." << std::endl;
    // Called for rounds kept from now on, where line-by-line output covers only coin games; it
    // takes the last of the room's rounds, so the room must hold at least one.
    hall.on_round_kept = [](const kept_room& room) {
        if (is_coin_game(room.gameId))
            std::cout << "That coin round has the replay code " << room.rounds.back().playBackCode << "."
                      << std::endl;
    };
}

// Each turn sleeps in io().wait() until the next alarm, but for 1 ms at least and 0.2 s at most: a
// next alarm in 3 s still gives a wait of 0.2 s.
[[noreturn]] void serve() {
    const auto& monotonic = the_world().monotonic;
    for (double last = monotonic();;) {
        io().wait(std::clamp(the_clock().until_next(), 0.001, 0.2));
        const double now = monotonic();
        // Steps by the time that really passed, handling included, so the clock doesn't fall
        // behind when a turn takes long.
        the_clock().step(now - std::exchange(last, now));
    }
}

}  // namespace

int main(int count, char** words) {
    if (count != 4) {
        std::cout << "stand_in_servers FOLDER ENTRY_SOCKET WEB_SOCKET, as stand_in_hall starts it\n";
        return 2;
    }
    const file_store files(words[1], words[1]);
    const frame_clock clock;
    const io_loop loop;
    const auto pem = [&](const char* name) { return read_whole(files.writable() / name).value(); };
    // std::stoi throws on a socket argument that does not start with a number.
    stand_in_hall hall({{pem("chain.pem"), pem("key.pem")}, std::stoi(words[2]), std::stoi(words[3])});
    hall.ledger<stand_in_packets>().open_offer();
    keep_clubs_astir(hall);
    tell_replay_codes(hall);
    serve();
}
