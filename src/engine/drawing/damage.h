// What has to be painted anew from one frame to the next. The window is cut into tiles, and each remembers a
// digest of all that was drawn onto it: nodes need not tell what they changed, and can't get it wrong. Owned
// by the window.
#pragma once

#include "engine/drawing/drawn_frame.h"

namespace lumora {

// Tiles from the lower left; the right and upper ends do not belong to it.
struct tile_box {
    int left = 0, bottom = 0, right = 0, top = 0;

    int area() const { return (right - left) * (top - bottom); }
};

// A part of the window, and the quads that show in it.
struct patch {
    tile_box tiles;
    std::vector<std::uint32_t> quads;  // by their number in the frame, rising
    bool covered = false;              // by something opaque, so that no ground shows
};

class damage {
public:
    static constexpr int tile_side = 32;  // pixels

    // For a target that holds the picture of so many frames ago; 0: nobody knows what it holds. Nothing where
    // the frame is too busy to be worth a look, and no patch where it is the same as the last.
    std::optional<std::vector<patch>> find(const drawn_frame& frame, int target_age);

private:
    struct tile {
        std::uint64_t digest = 0;
        int unchanged_for = 0;          // frames
        std::uint32_t first_shown = 0;  // quads before this one are hidden
        bool covered = false;
    };

    void digest(const drawn_frame& frame);
    std::vector<tile_box> stale_boxes(int target_age) const;
    patch fill(const drawn_frame& frame, tile_box box) const;

    extent pixels;
    int columns = 0, rows = 0;
    std::vector<tile> tiles;
    std::vector<tile_box> reach;  // of each quad
};

}  // namespace lumora
