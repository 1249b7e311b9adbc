/*
 * Runs a script against the client, off screen. main() sorts the arguments into its own wishes and
 * those of the client, prints help if asked or if no script is named, and otherwise calls visit(),
 * which prepares options, world, engine and visitor in that order. Failures come up as exceptions;
 * main() prints their message and returns 1.
 */
#include <iostream>

#include "core/app/start_options.h"
#include "engine/engine.h"
#include "engine/system/clock.h"
#include "house.h"
#include "stand_in/certificates.h"
#include "temporary_folder.h"
#include "visit/steps.h"
#include "visit/visit.h"

namespace {

using namespace lumora;
namespace fs = std::filesystem;

constexpr auto help =
    "visit [OPTIONS] SCRIPT    walks the client through a script, off screen; - reads it from the "
    "terminal\n\n"
    "  --pictures FOLDER   where pictures go\n"
    "  --flaws             tells what is cut off or overlaps in each of them\n"
    "  --live              as fast as the clock on the wall, for a server outside\n\n"
    "and those of the client, also in a first line \"start OPTIONS\":\n";

struct wishes {
    std::string script;
    fs::path pictures = "visits";
    bool live = false;
    bool flaws = false;
    bool help = false;
    std::vector<std::string> for_client;
};

// A word that is not known here is passed to the client, unless it is the last, which names the
// script: "--flaws a b tour" sets flaws, passes on a and b, and reads tour.
wishes read_wishes(const std::vector<std::string>& arguments) {
    wishes made;
    for (std::size_t i = 0; i < arguments.size(); ++i) {
        const std::string& one = arguments[i];
        if (one == "--live")
            made.live = true;
        else if (one == "--flaws")
            made.flaws = true;
        else if (one == "--help")
            made.help = true;
        else if (one == "--pictures" && i + 1 < arguments.size())
            made.pictures = arguments[++i];
        else if (i + 1 == arguments.size())
            made.script = one;
        else
            made.for_client.push_back(one);
    }
    return made;
}

void visit(const wishes& wanted) {
    auto script = read_script_file(wanted.script);
    std::vector<std::string> options = wanted.for_client;
    // Options from the script follow those of the command line. The line is then removed, as
    // "start" is no step that walk() should run.
    if (!script.empty() && script[0].words[0].text == "start") {
        for (auto& word : std::span(script[0].words).subspan(1)) options.push_back(word.text);
        script.erase(script.begin());
    }
    std::vector<const char*> words;
    // These pointers borrow from `options`, which must stay unchanged while they are read.
    for (auto& one : options) words.push_back(one.c_str());
    start_options start = read_start_options(words);

    // Declared before the engine and the visitor, so it is destroyed after them and the folder
    // outlasts whatever they still write.
    const temporary_folder store;
    if (start.engine.writable.empty()) start.engine.writable = store.path();
    start.engine.offscreen = start.engine.muted = true;
    if (start.engine.ca_file.empty() && !wanted.live) start.engine.ca_file = the_test_authority().file();
    the_profile() = start.installed;
    if (!wanted.live) fix_world();
    engine running(start.engine);
    // Monotonic time now follows the engine's clock, so waits pass as fast as the script steps and
    // not by the wall.
    if (!wanted.live) the_world().monotonic = [] { return the_clock().now(); };
    visitor who([] { return std::make_shared<house>(); }, wanted.pictures, wanted.live);
    who.tells_flaws = wanted.flaws;
    walk(who, script);
}

}  // namespace

int main(int count, char** arguments) {
    try {
        const wishes wanted = read_wishes({arguments + 1, arguments + count});
        if (wanted.help || wanted.script.empty())
            std::cout << help << start_options_help << "\nSteps:\n" << all_usages();
        else
            visit(wanted);
        return 0;
    } catch (const std::exception& failed) {
        std::cerr << failed.what() << '\n';
        return 1;
    }
}
