// What can be set when the client is started: window, folders, the installation that it plays, and the
// build's settings. Read once by main() and by the programs that drive the client for tests.
#pragma once

#include "core/app/profile.h"
#include "engine/engine.h"

namespace lumora {

struct start_options {
    engine_settings engine;
    profile installed;
    std::filesystem::path picture;  // take one picture of the screen and end; empty: play
    bool help = false;
    bool version = false;
};

// Throws std::invalid_argument, with a sentence for the user, on what it does not know. Settings of the build
// (--set) take effect at once.
start_options read_start_options(std::span<const char* const> arguments);

// One line an option, for --help.
extern const char* const start_options_help;

}  // namespace lumora
