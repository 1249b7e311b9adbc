/*
 * Starts the client, runs it and turns its end into an exit code. main() reads the options and
 * answers help and version by itself; otherwise play() builds the engine and the house and runs
 * until the engine quits. The code is 0 for a normal end, 1 for a picture that couldn't be saved
 * and 2 for an exception.
 */
#include <csignal>
#include <iostream>

#include "core/app/launch_tools.h"
#include "core/app/start_options.h"
#include "core/views/screen_adapter.h"
#include "core/views/words.h"
#include "engine/drawing/picture.h"
#include "engine/screen.h"
#include "engine/system/clock.h"
#include "engine/system/files.h"
#include "engine/system/log.h"
#include "engine/window.h"
#include "house.h"
#include "launch/update/update_files.h"

namespace {

using namespace lumora;

constexpr double until_picture = 6;  // seconds: the log-in shows by then

// What a player would see, for those who have no window. Ends the client.
void take_picture(const std::filesystem::path& file, int& exit_code) {
    // The path is copied into the callback, while exit_code refers to the variable in play(),
    // which outlives the run.
    the_screen().capture(file, [&exit_code, file](bool written) {
        std::cerr << (written ? "Saved " : "Could not save ") << file.string() << '\n';
        exit_code = written ? 0 : 1;
        the_engine().quit();
    });
}

int play(start_options start) {
    if (!start.engine.offscreen && !has_display()) {
        // Without a window a picture is the only thing to see, so one is saved in the current
        // folder unless the options named another file.
        start.engine.offscreen = true;
        if (start.picture.empty()) start.picture = std::filesystem::absolute("lumora.png");
        std::cerr << "There is no display, so the client draws off screen.\n";
    }
    // Made before the house and so destroyed after it; the resource check in between already needs
    // it.
    engine running(start.engine);
    if (!packaged_list(RequestFile::RES))
        throw std::runtime_error("there are no resources in " + files().resources().string());
    const house client;
    pictures().decode_ahead();  // while the graphics driver loads, which takes longer
    log_info(app_name, ' ', g_version, ", resources ", list_in_use(RequestFile::RES).value().version,
             ", scale ", game_adapter->getScreenScale().x, ", ", the_screen().driver());
    int exit_code = 0;
    if (!start.picture.empty())
        the_clock().after(until_picture, [&] { take_picture(start.picture, exit_code); });
    running.run();
    return exit_code;
}

}  // namespace

int main(int count, char** arguments) {
    std::signal(SIGPIPE, SIG_IGN);  // a log that nobody reads any more is no reason to leave a table
    try {
        // The first argument is the program's name and is left out.
        const start_options start = read_start_options({arguments + 1, std::size_t(count - 1)});
        if (start.help) std::cout << app_name << "\n\n" << start_options_help;
        if (start.version) std::cout << app_name << " " << g_version << '\n';
        if (start.help || start.version) return 0;
        // Has to be set before play(), as code that runs there reads the profile.
        the_profile() = start.installed;
        return play(start);
    } catch (const std::exception& error) {
        log_info(error.what());
        return 2;
    }
}
