/*
 * Gives scripts three steps: a random walk, a stocktaking that fails when something has grown, and
 * a seed for the client's draws. The stocktaking works in two calls, "taken" before and "kept"
 * after whatever is to be tested, and the first result waits in the visitor's companion between
 * them. A step reports failure by throwing step_failed.
 */
#include <malloc.h>

#include <iostream>

#include "engine/screen.h"
#include "engine/system/census.h"
#include "visit/steps.h"
#include "visit/visit.h"
#include "visit/wander/wanderer.h"

// Being weak, this is null when no sanitizer is linked in, and the address is tested before the
// call.
extern "C" [[gnu::weak]] std::size_t __sanitizer_get_current_allocated_bytes();

namespace lumora {

namespace {

using words = std::span<const script_word>;

void wander(visitor& who, words said) {
    unsigned seed = 1;
    bool rough = false;
    // Word 0 is the number of steps, so options start at 1. In "500 seed 7 rough", "seed" also
    // consumes the 7; a "seed" with nothing after it is refused like an unknown word.
    for (std::size_t at = 1; at < said.size(); ++at)
        if (said[at].text == "rough")
            rough = true;
        else if (said[at].text == "seed" && at + 1 < said.size())
            seed = unsigned(number(said[++at]));
        else
            throw step_failed("a walk knows no " + said[at].text);
    // Printed and flushed before the walk, so the seed is known even if the walk throws or
    // crashes.
    std::cout << "wandering by seed " << seed << std::endl;
    wanderer one(who, seed, rough);
    one.walk(int(number(said[0])));
    std::cout << "met:";
    for (const std::string& name : one.met) std::cout << " " << name;
    std::cout << std::endl;
}

// Of the whole process: the servers and their books count too.
double mebibytes_in_use() {
    const auto heap = mallinfo2();
    // glibc counts blocks it maps separately in hblkhd and not in uordblks, so both are added.
    const auto bytes = __sanitizer_get_current_allocated_bytes ? __sanitizer_get_current_allocated_bytes()
                                                               : heap.uordblks + heap.hblkhd;
    return double(bytes) / (1 << 20);
}

struct stock {
    census things;
    double mebibytes = 0;
    std::map<std::string, int> places;  // the nodes of the scene, by the names above them

    std::string in_words() const {
        return std::to_string(things.nodes) + " nodes, " + std::to_string(things.listeners) + " listeners, " +
               std::to_string(things.timers) + " timers, " + std::to_string(things.textures) + " textures, " +
               std::to_string(int(mebibytes)) + " MiB";
    }
};

std::map<std::string, int> count_places() {
    std::map<std::string, int> places;
    each_below(*the_screen().scene(), [&](const node& one) { ++places[path_of(one)]; });
    return places;
}

// The earlier stock is taken by value because looking up a path that is new inserts it with 0,
// which makes all its nodes count as growth.
std::string grown_places(stock before, const stock& now) {
    std::string told;
    for (const auto& [path, nodes] : now.places)
        if (nodes > before.places[path])
            told += "\n  " + std::to_string(nodes - before.places[path]) + " more at " + path;
    return told;
}

// Decoration comes and goes, and so do notices; what counts is the least of a minute.
stock take_stock(visitor& who) {
    census least = alive;
    auto places = count_places();
    // 120 looks, half a second apart, make the minute.
    for (int look = 0; look < 120; ++look) {
        who.pass(0.5);
        // This must come before the minima are updated, or the comparison could never be true and
        // the places would not belong to the lowest node count.
        if (alive.nodes < least.nodes) places = count_places();
        // Each kind keeps its own minimum, so the four may come from different moments.
        for (auto kind : {&census::nodes, &census::listeners, &census::timers, &census::textures})
            least.*kind = std::min(least.*kind, alive.*kind);
    }
    return {least, mebibytes_in_use(), places};
}

void count_stock(visitor& who, words said) {
    auto& before = who.companion<stock>();
    if (said[0].text == "taken") return void(before = take_stock(who));
    const stock now = take_stock(who);
    std::cout << before.in_words() << " have become " << now.in_words() << "\n";
    constexpr double slack = 10;
    const census a = before.things, b = now.things;
    // One more node, listener, timer or texture is enough to fail, while memory, measured once at
    // the end of the minute, may grow by up to 10 MiB.
    if (b.nodes > a.nodes || b.listeners > a.listeners || b.timers > a.timers || b.textures > a.textures ||
        now.mebibytes > before.mebibytes + slack)
        throw step_failed("something piles up" + grown_places(before, now));
}

}  // namespace

const std::vector<visit_step>& wander_steps() {
    static const std::vector<visit_step> all = {
        {"wander",
         "STEPS [seed N] [rough]   presses, types, drags and waits at random; rough: on a bad network", 1,
         wander},
        {"stock",
         "taken|kept          counts nodes, listeners, timers, textures and memory; there are no more now", 1,
         count_stock},
        {"luck", "SEED                 what the client draws by lot from here on", 1,
         [](visitor&, words said) { fix_luck(unsigned(number(said[0]))); }, true},
    };
    return all;
}

}  // namespace lumora
