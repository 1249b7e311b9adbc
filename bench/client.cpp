/*
 * Starts whole programs as child processes and compares the client with a bare window in time to
 * the first picture and in memory. A shown_program owns one child and the reading end of a pipe
 * that takes both of its output streams; the words "first picture" in that pipe mark the end of
 * the start. The first benchmark reads the memory of a child that still runs, the second the peak
 * of one that has ended by itself.
 */
#include <fcntl.h>
#include <spawn.h>
#include <sys/resource.h>
#include <sys/wait.h>
#include <unistd.h>

#include <fstream>
#include <thread>

#include "measuring.h"
#include "temporary_folder.h"

extern char** environ;

namespace lumora {
namespace {

using clock = std::chrono::steady_clock;

// A program that says "first picture" on its error stream, until it is ended.
class shown_program {
public:
    explicit shown_program(std::vector<std::string> words) : started(clock::now()) {
        int pipe_ends[2];
        if (::pipe2(pipe_ends, O_CLOEXEC) != 0) throw std::runtime_error("no pipe");
        // The pointers lead into the strings of words, which therefore must outlive the spawn. The
        // list has to end in a null pointer.
        std::vector<char*> arguments;
        for (auto& word : words) arguments.push_back(word.data());
        arguments.push_back(nullptr);
        posix_spawn_file_actions_t ends;
        posix_spawn_file_actions_init(&ends);
        // Both ends of the pipe close in the child when the program starts, but these two copies
        // stay open, so the pipe ends when the child's streams do.
        for (const int stream : {STDOUT_FILENO, STDERR_FILENO})
            posix_spawn_file_actions_adddup2(&ends, pipe_ends[1], stream);
        if (posix_spawn(&id, arguments[0], &ends, nullptr, arguments.data(), environ) != 0) id = 0;
        posix_spawn_file_actions_destroy(&ends);
        ::close(pipe_ends[1]);
        // The writing end is closed here by now. Were it still open, read would never report the
        // end of a child that died early, and until_first_picture would hang.
        said = pipe_ends[0];
    }
    ~shown_program() {
        ::close(said);
        // An id of 0 means that no child was started or that it has been waited for already.
        // Otherwise waiting after the signal keeps the old child from running on beside the next
        // one.
        if (id > 0) ::kill(id, SIGTERM), ::waitpid(id, nullptr, 0);
    }
    shown_program(const shown_program&) = delete;

    // Seconds from its start.
    double until_first_picture() {
        std::string all;
        char some[256];
        // The text may arrive in pieces, so the search goes over all that was read so far and not
        // over the last piece alone.
        while (all.find("first picture") == all.npos) {
            const ssize_t got = ::read(said, some, sizeof some);
            if (got <= 0) throw std::runtime_error("it ended without a picture: " + all);
            all.append(some, std::size_t(got));
        }
        return std::chrono::duration<double>(clock::now() - started).count();
    }

    double mebibytes() const { return mebibytes_of(std::to_string(id), "VmRSS:"); }

    // Waits for its end; the most that it ever held.
    double greatest_mebibytes() {
        // Empties the pipe until the child closes it; a full pipe would block the child, and it
        // would never end.
        for (char some[4096]; ::read(said, some, sizeof some) > 0;) continue;
        int status = 0;
        // The exchange sets id to 0, so that the destructor does not signal a process that is
        // already gone. Linux gives ru_maxrss in KiB, hence the division: 204800 becomes 200 MiB.
        rusage used{};
        ::wait4(std::exchange(id, 0), &status, 0, &used);
        if (status != 0) throw std::runtime_error("it has failed");
        return double(used.ru_maxrss) / 1024;
    }

private:
    clock::time_point started;
    pid_t id = 0;
    int said = -1;
};

struct figures {
    double start = 0, memory = 0;
};

figures started(const std::vector<std::string>& words) {
    shown_program one(words);
    figures made;
    made.start = one.until_first_picture();
    std::this_thread::sleep_for(std::chrono::seconds(2));  // settled
    made.memory = one.mebibytes();
    return made;
}

void start_beside_a_bare_window(benchmark::State& state) {
    const std::string store = std::filesystem::temp_directory_path() / "lumora_bench_store";
    // A start of 1e9 seconds loses to any real run, so the first one is kept. Memory comes from
    // the run with the shortest start and is not minimised by itself.
    figures bare{1e9}, ours{1e9};  // the calmest run of each
    auto keep = [](figures& least, figures now) {
        if (now.start < least.start) least = now;
    };
    for (auto _ : state) {
        // The two take turns, so that a busy spell of the machine is likely to touch both and not
        // just one.
        keep(bare, started({LUMORA_BARE_WINDOW}));
        keep(ours, started({LUMORA_CLIENT, "--offscreen", "--muted", "--store", store}));
        state.SetIterationTime(ours.start);
    }
    tell(state, at_most(ours.start - bare.start, 0.15, "s"), " and ",
         at_most(ours.memory - bare.memory, 60, "MiB"), " more than the ", bare.start, " s and ",
         std::lround(bare.memory), " MiB of a bare window");
    std::filesystem::remove_all(store);
}
BENCHMARK(start_beside_a_bare_window)->UseManualTime()->Iterations(5)->Unit(benchmark::kMillisecond);

// The visit of a whole evening, which plays every game and draws every screen on its way. The stand-in
// servers live in that process and count too.
void memory_after_an_evening(benchmark::State& state) {
    const temporary_folder pictures;
    for (auto _ : state) {
        const double bare = started({LUMORA_BARE_WINDOW}).memory;
        const double ours =
            shown_program({LUMORA_VISIT, "--pictures", pictures.path(), LUMORA_EVENING}).greatest_mebibytes();
        tell(state, at_most(ours - bare, 150, "MiB"), " more than the ", std::lround(bare),
             " MiB of a bare window");
    }
}
BENCHMARK(memory_after_an_evening)->Iterations(1)->Unit(benchmark::kSecond);

}  // namespace
}  // namespace lumora
