// The older effects of a mahjong table, which no table uses: the word of an operation, a score that rises,
// a row of operation buttons, a cell of a picture. What they make belongs to the node that it shows on.
#pragma once

#include "engine/scene/image.h"

namespace lumora {

class animation {
public:
    explicit animation(node& scene) : scene(scene) {}

    // Five pictures, at the node's place; then `done`.
    void play(int type, const node& at, std::function<void()> done = {});
    static void show_score(node& on, std::int64_t score);
    // The row ends at `at`, a place on a screen of 1280 by 720. Null without codes.
    node* show_operations(const std::vector<int>& codes, vec2 at, std::function<void(int code)> chosen);

private:
    node& scene;
};

class frame_animation {
public:
    explicit frame_animation(node& scene) : scene(scene) {}

    // The cell counts in pixels from the picture's top left.
    image& show_cell(const std::string& picture, rect cell, vec2 at, float scale = 1, int z_order = 1,
                     int tag = 0);

private:
    node& scene;
};

}  // namespace lumora
