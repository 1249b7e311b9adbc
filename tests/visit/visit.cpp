/*
 * Runs a script against a visitor and pins down the time and chance that the client meets. Repeats
 * are unrolled first; then each line finds its step, starts the client if the step needs it, runs,
 * and has the log checked. An exception on the way becomes one step_failed that tells the line and
 * the screen.
 */
#include "visit/visit.h"

#include <random>

#include "core/player/user_record.h"
#include "engine/engine.h"
#include "engine/system/clock.h"
#include "visit/steps.h"

namespace lumora {

namespace {

void take(visitor& who, const script_line& line) {
    const visit_step* step = find_step(line.words[0].text);
    if (!step) throw step_failed("unknown step; there are\n" + all_usages());
    const auto rest = std::span(line.words).subspan(1);
    // The step's own name is not counted: "press" alone has zero words.
    if (static_cast<int>(rest.size()) < step->least_words)
        throw step_failed("wants more: " + line.words[0].text + " " + std::string(step->usage));
    if (!step->before_start) who.start();
    step->run(who, rest);
    // Checked after each step, so that a warning is blamed on the line during which it came.
    who.check_warnings();
}

// "repeat N" up to "end" stands for its lines, so many times.
std::vector<const script_line*> unrolled(const std::vector<script_line>& script) {
    // Points into the script, which must outlive the result.
    std::vector<const script_line*> lines;
    std::vector<std::pair<std::size_t, int>> open;  // where each begins, and how often it runs
    for (const script_line& line : script) {
        const std::string& word = line.words[0].text;
        if (word == "repeat" && line.words.size() == 2) {
            open.emplace_back(lines.size(), int(number(line.words[1])));
        } else if (word == "end" && !open.empty()) {
            // Copied first, as a vector can't insert a range of itself. The lines stand there once
            // already, so "repeat 3" adds two copies. An inner repeat is unrolled before the outer
            // one ends: 3 within 2 gives 6.
            const std::vector once(lines.begin() + std::ptrdiff_t(open.back().first), lines.end());
            for (int time = 1; time < open.back().second; ++time)
                lines.insert(lines.end(), once.begin(), once.end());
            open.pop_back();
        } else {
            lines.push_back(&line);
        }
    }
    if (!open.empty()) throw step_failed("a repeat has no end");
    return lines;
}

std::string what_shows(visitor& who) {
    std::string shown;
    // A picture that can't be saved must not hide why the step failed, so its error is only added
    // to the text.
    try {
        shown = "\nThe screen: " + who.save_picture("failed").string();
    } catch (const std::exception& missing) {
        shown = std::string("\n") + missing.what();
    }
    return shown + "\n" + who.tree();
}

}  // namespace

void walk(visitor& who, const std::vector<script_line>& script) {
    const auto lines = unrolled(script);
    for (auto& each : lines) {
        const script_line& line = *each;
        try {
            take(who, line);
            // Compares places in the list, not lines: a last line that is repeated stands there
            // several times, and only its final turn counts.
            if (&each == &lines.back()) who.check_announced();
        } catch (const std::exception& failed) {
            throw step_failed(line.file + ":" + std::to_string(line.number) + ": " + line.text + "\n" +
                              failed.what() + what_shows(who));
        }
    }
}

void fix_world() {
    constexpr double an_evening = 1790000000;  // 2026-09-21 in the hall's time
    the_world().wall = [] { return an_evening + (engine_runs() ? the_clock().now() : 0); };
    the_world().local = [](std::int64_t second) {
        // Shifted by hand and read as UTC, so that the machine's own time zone plays no part.
        const std::time_t in_the_hall = second + 8 * 3600;
        std::tm local{};
        gmtime_r(&in_the_hall, &local);
        return local;
    };
    fix_luck(1);
}

void fix_luck(unsigned seed) {
    the_world().random = [luck = std::make_shared<std::mt19937>(seed)] {
        return static_cast<std::uint32_t>((*luck)());
    };
}

void turn_calendar(double seconds) {
    const double ahead = get_server_time();
    // Wraps the wall clock set before, so turns add up: 60 and then 30 seconds make 90.
    the_world().wall = [before = the_world().wall, seconds] { return before() + seconds; };
    set_server_time((the_world().wall() - ahead) * 1000);
}

}  // namespace lumora
