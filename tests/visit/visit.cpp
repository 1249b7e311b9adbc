#include "visit/visit.h"

#include <random>

#include "engine/system/clock.h"
#include "engine/system/engine.h"
#include "visit/steps.h"

namespace lumora {

namespace {

void take(visitor& who, const script_line& line) {
    const visit_step* step = find_step(line.words[0].text);
    if (!step) throw step_failed("unknown step; there are\n" + all_usages());
    const auto rest = std::span(line.words).subspan(1);
    if (static_cast<int>(rest.size()) < step->least_words)
        throw step_failed("wants more: " + line.words[0].text + " " + std::string(step->usage));
    if (!step->before_start) who.start();
    step->run(who, rest);
    who.check_warnings();
}

std::string what_shows(visitor& who) {
    std::string shown;
    try {
        shown = "\nThe screen: " + who.save_picture("failed").string();
    } catch (const std::exception& missing) {
        shown = std::string("\n") + missing.what();
    }
    return shown + "\n" + who.tree();
}

}  // namespace

void walk(visitor& who, const std::string& file, const std::vector<script_line>& script) {
    for (auto& line : script) {
        try {
            take(who, line);
            if (&line == &script.back()) who.check_announced();
        } catch (const std::exception& failed) {
            throw step_failed(file + ":" + std::to_string(line.number) + ": " + line.text + "\n" +
                              failed.what() + what_shows(who));
        }
    }
}

void fix_world() {
    constexpr double an_evening = 1790000000;  // 2026-09-21 in the hall's time
    the_world().wall = [] { return an_evening + (engine_runs() ? the_clock().now() : 0); };
    the_world().local = [](std::int64_t second) {
        const std::time_t in_the_hall = second + 8 * 3600;
        std::tm local{};
        gmtime_r(&in_the_hall, &local);
        return local;
    };
    the_world().random = [luck = std::make_shared<std::mt19937>(1)] {
        return static_cast<std::uint32_t>((*luck)());
    };
}

}  // namespace lumora
