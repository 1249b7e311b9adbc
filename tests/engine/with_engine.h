// An engine that draws off screen, with an empty scene running, for one test. Warnings are gathered.
#pragma once

#include <gtest/gtest.h>

#include <fstream>

#include "engine/engine.h"
#include "engine/scene/node.h"
#include "engine/screen.h"
#include "engine/system/clock.h"
#include "engine/system/log.h"
#include "temporary_folder.h"

namespace lumora {

struct with_engine : testing::Test {
    std::vector<std::string> warnings;
    log_sink before = set_log_sink([this](severity how, const std::string& line) {
        if (how == severity::warning) warnings.push_back(line);
    });
    outer_world world = the_world();  // as it was: a test may put its own in place
    temporary_folder folder;
    engine running{engine_settings{.offscreen = true, .muted = true, .writable = folder.path()}};
    node* scene = nullptr;

    void SetUp() override {
        the_screen().replace_scene(std::make_unique<node>());
        running.step(0);
        scene = the_screen().scene();
        scene->set_size(the_screen().design_size());
    }
    ~with_engine() override {
        set_log_sink(before);
        the_world() = world;
    }

    // Files that the engine finds before those of the package.
    void write(const std::string& name, const std::string& text) {
        std::filesystem::create_directories((folder / name).parent_path());
        std::ofstream(folder / name) << text;
    }

    void press(vec2 at) {
        the_screen().press(at);
        running.step(1. / 60);
    }
    void tap(vec2 at) {
        press(at);
        the_screen().release(at);
        running.step(1. / 60);
    }
    // Waits out the guard against double taps.
    void tap(const node& what) {
        const rect area = what.window_bounds();
        const vec2 middle = area.origin + vec2{area.size.width / 2, area.size.height / 2};
        while (the_screen().guards(middle)) running.step(1. / 60);
        tap(middle);
    }
    void swipe(vec2 from, vec2 to, int frames = 10) {
        press(from);
        for (int i = 1; i <= frames; ++i) {
            the_screen().drag(from + (to - from) * (static_cast<float>(i) / static_cast<float>(frames)));
            running.step(1. / 60);
        }
    }
};

}  // namespace lumora
