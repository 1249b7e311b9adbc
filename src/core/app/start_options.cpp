/*
 * Turns the words of the command line into one start_options, or throws at the first word it
 * cannot use. Options that stand alone and options that take a value have a table each, from the
 * name to the call that stores the result. The readers above the tables check sizes, platforms,
 * settings and channels, so that a bad value ends the reading with a sentence for the user.
 */
#include "core/app/start_options.h"

#include "core/app/build_settings.h"
#include "core/wire/parse_number.h"
#include "core/wire/split_text.h"

namespace lumora {

namespace {

extent read_size(const std::string& text) {
    std::string_view rest = text;
    // A part that is no number becomes 0 and fails the lower limit below, so it needs no check of
    // its own. 64 and 8192 themselves are accepted.
    const int width = parse_number<int>(next_part(rest, 'x')).value_or(0);
    const int height = parse_number<int>(rest).value_or(0);
    if (width < 64 || height < 64 || width > 8192 || height > 8192)
        throw std::invalid_argument("a size looks like 1280x720, not like " + text);
    return {float(width), float(height)};
}

platform read_platform(const std::string& name) {
    if (name == "windows") return platform::windows;
    if (name == "android") return platform::android;
    if (name == "ios") return platform::ios;
    throw std::invalid_argument("there is no platform " + name);
}

void set_build(const std::string& text) {
    // Splits at the first equals sign, so A=b=c sets A to b=c. Without a sign the second half of
    // the test is skipped, and the message shows the whole text.
    const std::size_t equals = text.find('=');
    if (equals == text.npos || !set_build_setting(text.substr(0, equals), text.substr(equals + 1)))
        throw std::invalid_argument("there is no setting " + text.substr(0, equals));
}

int read_channel(const std::string& text) {
    // Text that is no number becomes 0, which lies below the first channel and is refused like any
    // other.
    const int channel = parse_number<int>(text).value_or(0);
    if (channel < C_ID::common || channel > C_ID::apple)
        throw std::invalid_argument("store channels are numbers from 1 to 7, not " + text);
    return channel;
}

}  // namespace

const char* const start_options_help =
    "  --size WxH          the window, 1280x720 at first\n"
    "  --offscreen         draw without a window\n"
    "  --picture FILE      save a picture of the first screen and end\n"
    "  --muted             no sound\n"
    "  --package FOLDER    what came with the client\n"
    "  --store FOLDER      where the client keeps its own files\n"
    "  --ca-file FILE      who may vouch for servers, in PEM\n"
    "  --platform NAME     play a client on windows, android or ios\n"
    "  --app-version V     and of this version,\n"
    "  --package-name P    with this package name,\n"
    "  --channel N         from this store,\n"
    "  --review            under review by it\n"
    "  --set NAME=VALUE    a setting of the build, such as IP_WEB_CONFIG\n"
    "  --version, --help\n";

start_options read_start_options(std::span<const char* const> arguments) {
    start_options made;
    profile& installed = made.installed;
    // The calls in both tables write into `made` by reference, so the tables must not outlive this
    // function.
    const std::map<std::string_view, std::function<void()>> alone = {
        {"--offscreen", [&] { made.engine.offscreen = true; }},
        {"--muted", [&] { made.engine.muted = true; }},
        {"--review", [&] { installed.isReviewVersion = true; }},
        {"--version", [&] { made.version = true; }},
        {"--help", [&] { made.help = true; }},
    };
    // A size goes to the engine and to the profile alike, to keep the two equal. Only the
    // picture's path is made absolute here; the other paths are kept as typed.
    const std::map<std::string_view, std::function<void(const std::string&)>> with_value = {
        {"--size", [&](auto& text) { made.engine.window = installed.window = read_size(text); }},
        {"--picture", [&](auto& text) { made.picture = std::filesystem::absolute(text); }},
        {"--package", [&](auto& text) { made.engine.package = text; }},
        {"--store", [&](auto& text) { made.engine.writable = text; }},
        {"--ca-file", [&](auto& text) { made.engine.ca_file = text; }},
        {"--platform", [&](auto& text) { installed.device = read_platform(text); }},
        {"--app-version", [&](auto& text) { installed.app_version = text; }},
        {"--package-name", [&](auto& text) { installed.package_name = text; }},
        {"--channel", [&](auto& text) { installed.ChannleAppID = read_channel(text); }},
        {"--set", set_build},
    };
    // Options take effect from left to right, so a repeated one overwrites the earlier value.
    // Asking for help does not end the loop: a wrong option after it still throws.
    for (std::size_t i = 0; i < arguments.size(); ++i) {
        const std::string_view name = arguments[i];
        if (auto found = alone.find(name); found != alone.end()) {
            found->second();
        } else if (auto option = with_value.find(name); option == with_value.end()) {
            throw std::invalid_argument("there is no option " + std::string(name));
        } else if (++i == arguments.size()) {
            // The step to the value happens in this test, so the loop goes on behind it. A value
            // is taken whatever it looks like: --store --muted names a folder --muted and leaves
            // the sound on.
            throw std::invalid_argument(std::string(name) + " needs a value");
        } else {
            option->second(arguments[i]);
        }
    }
    return made;
}

}  // namespace lumora
