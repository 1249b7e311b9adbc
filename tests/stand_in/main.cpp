// Opens the stand-in hall on loopback, runs the client given as its arguments beside it, and ends with it. A
// client that is told of other servers is left alone with them.
#include <sys/wait.h>
#include <unistd.h>

#include <csignal>
#include <iostream>

#include "core/games/catalogue.h"
#include "engine/system/files.h"
#include "engine/system/io.h"
#include "stand_in/activities/activities.h"
#include "stand_in/clubs/clubs.h"
#include "stand_in/lobby/lobby.h"
#include "temporary_folder.h"

namespace {

using namespace lumora;

// Turns this process into the program whose path is words[0]; execv() searches no PATH and comes
// back only when it fails. A failure ends in 127, the code that shells use for a command not
// found, by _exit(), so that a forked child runs none of the exit handlers or static destructors
// copied from its parent.
void become(std::vector<std::string> words) {
    std::vector<char*> arguments;
    // These point into the strings of words, which must stay unchanged until execv() has copied
    // them.
    for (auto& word : words) arguments.push_back(word.data());
    arguments.push_back(nullptr);
    ::execv(arguments[0], arguments.data());
    std::cerr << "can't start " << words[0] << '\n';
    ::_exit(127);
}

// For what the build leaves empty, so that no button leads nowhere.
std::map<std::string, std::string> addresses_of(stand_in_hall& hall) {
    const auto page = [&hall](const std::string& name) { return hall.web.url("/pages/" + name); };
    return {{"down_url", page("download")},
            {"UserAgreementUrl", page("agreement")},
            {"PrivacyUrl", page("privacy")},
            {"anti_addiction_url", page("minors")},
            {"CourseUrl", page("course")},
            {"default_share_url", hall.web.url("/pages")},
            {"default_report_url", page("report")},
            {"default_promotion_url", page("promotion")},
            {"game_share_result_url", page("result")},
            {"club_share_picture_url", hall.web.url("/heads/club.png")},
            {"invite_share_picture_url", hall.web.url("/pictures/goods/present-0.png")},
            {"kf_mail_address", "service@lumora.example"}};
}

// Those that no screen shows.
void tell_replay_codes(stand_in_hall& hall) {
    std::cout << "A stranger's round has the replay code " << strangers_round(hall) << "." << std::endl;
    hall.on_round_kept = [](const kept_room& room) {
        if (is_coin_game(room.gameId))
            std::cout << "That coin round has the replay code " << room.rounds.back().playBackCode << "."
                      << std::endl;
    };
}

// Serves until the client has ended; its exit code.
int serve(pid_t client) {
    io_loop& loop = io();
    const auto& monotonic = the_world().monotonic;
    double last = monotonic();
    for (int status = 0;;) {
        // With WNOHANG this returns 0 at once while the client runs. A client that a signal killed
        // has no exit code and counts as 1.
        if (::waitpid(client, &status, WNOHANG) == client) return WIFEXITED(status) ? WEXITSTATUS(status) : 1;
        // At least a millisecond, so that something already due doesn't make the loop spin, and at
        // most 0.2 seconds, so that the client's end is noticed soon: with 5 seconds to go it
        // still waits 0.2.
        loop.wait(std::clamp(the_clock().until_next(), 0.001, 0.2));
        const double now = monotonic();
        // exchange() hands back the previous time and keeps the new one: from 10.0 to 10.2 the
        // clock steps by 0.2.
        the_clock().step(now - std::exchange(last, now));
    }
}

}  // namespace

int main(int count, char** words) {
    std::vector<std::string> client(words + 1, words + count);
    if (client.empty()) {
        std::cout << "stand_in_hall CLIENT [OPTIONS]\n";
        return 2;
    }
    // This comes before the hall is made: become() never returns, so a client given its own
    // servers takes over the process, with nothing opened and no parent waiting.
    for (auto& word : client)
        if (word.starts_with("IP_WEB_CONFIG=")) become(client);

    std::signal(SIGINT, SIG_IGN);  // the client's to answer
    const temporary_folder folder;
    const file_store files(folder.path(), folder.path());
    const frame_clock clock;
    const io_loop loop;
    stand_in_hall hall;
    hall.ledger<stand_in_packets>().open_offer();
    keep_clubs_astir(hall);
    client.insert(client.end(), {"--set", "IP_WEB_CONFIG=" + hall.entry.address(),  //
                                 "--set", "server_official=false", "--set",
                                 std::string("test_login_password=") + hall.test_login_password, "--ca-file",
                                 the_test_authority().file().string()});
    for (const auto& [name, address] : addresses_of(hall))
        client.insert(client.end(), {"--set", name + "=" + address});
    std::cout << "Log in as a guest, with the password " << hall.test_login_password << ".\n" << std::flush;
    tell_replay_codes(hall);
    const pid_t child = ::fork();
    if (child == 0) {
        // An ignored signal stays ignored through fork() and execv(), so without this the client
        // would ignore SIGINT too unless it set a handler itself.
        std::signal(SIGINT, SIG_DFL);
        become(client);
    }
    return serve(child);
}
