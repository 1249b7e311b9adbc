#include <iostream>

#include "core/start_options.h"
#include "core/words.h"
#include "engine/action.h"
#include "engine/engine.h"
#include "engine/log.h"
#include "engine/picture.h"
#include "engine/screen.h"
#include "engine/text.h"
#include "engine/window.h"

namespace {

using namespace lumora;

// The harbour at dusk, for as long as there is nothing to launch.
std::unique_ptr<node> quiet_harbour() {
    auto scene = std::make_unique<panel>(extent{1280, 720}, parse_color("#8fbdc2"));
    scene->add<image>("common/load_img/launch_bg.png").set_position({640, 360});
    auto& name = scene->add<image>("common/load_img/launch_logo.png");
    name.set_position({640, 430});
    auto& line = scene->add<label>("牌桌正在布置，请稍候", 26, parse_color("#fff8ea"));
    line.set_position({640, 90});
    name.set_opacity(0);
    name.run(sequence(wait(0.2), fade_to(0.6, 255)));
    return scene;
}

int play(start_options start) {
    if (!start.engine.offscreen && !has_display()) {
        start.engine.offscreen = true;
        if (start.picture.empty()) start.picture = std::filesystem::absolute("lumora.png");
        std::cerr << "There is no display, so the client draws off screen.\n";
    }
    engine running(start.engine);
    the_screen().replace_scene(quiet_harbour());
    if (start.picture.empty()) {
        running.run();
        return 0;
    }
    bool saved = false;
    running.pass(2);
    the_screen().capture(start.picture, [&](bool written) { saved = written; });
    running.step(0);
    std::cerr << (saved ? "Saved " : "Could not save ") << start.picture.string() << '\n';
    return saved ? 0 : 1;
}

}  // namespace

int main(int count, char** arguments) {
    try {
        const start_options start = read_start_options({arguments + 1, std::size_t(count - 1)});
        if (start.help) std::cout << app_name << "\n\n" << start_options_help;
        if (start.version) std::cout << app_name << " " << LUMORA_VERSION << '\n';
        if (start.help || start.version) return 0;
        the_profile() = start.installed;
        return play(start);
    } catch (const std::exception& error) {
        std::cerr << "lumora: " << error.what() << '\n';
        return 2;
    }
}
