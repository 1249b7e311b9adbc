/*
 * Folds strips of equal cells, too wide for one texture, into a picture within the limit and
 * checks that no cell was torn. folded() rearranges the pixels, and folded_part() tells where a
 * rectangle of the strip has gone. Both must agree, corner by corner.
 */
#include "engine/drawing/wide_strip.h"

#include <gtest/gtest.h>

#include "engine/drawing/gl_texture.h"

namespace lumora {
namespace {

// Every pixel tells where it was.
bitmap strip(int width, int height) {
    // The column needs two bytes: 3044, the last of 87 * 35, becomes 228 and 11. The heights used
    // here fit into one.
    bitmap made{width, height, {}};
    for (int y = 0; y < height; ++y)
        for (int x = 0; x < width; ++x)
            made.pixels.push_back({std::uint8_t(x), std::uint8_t(x >> 8), std::uint8_t(y), 255});
    return made;
}

// The strips of tiles, and the widest picture there may be.
TEST(wide_strips, keep_every_cell_whole) {
    for (auto [cell, cells, height] : {std::array{87, 35, 129}, {82, 35, 119}, {65, 35, 57}, {1024, 4, 3}}) {
        const bitmap from = strip(cell * cells, height), into = folded(from);
        EXPECT_LE(into.width, widest_texture);
        for (int i = 0; i < cells; ++i) {
            const rect part = folded_part({float(from.width), float(height)},
                                          {{float(cell * i), 0}, {float(cell), float(height)}});
            for (int y : {0, height - 1})
                for (int x : {0, cell - 1})
                    ASSERT_EQ(into.pixels[(int(part.origin.y) + y) * into.width + int(part.origin.x) + x],
                              from.pixels[y * from.width + cell * i + x])
                        << "cell " << i << " of " << cell;
        }
    }
}

}  // namespace
}  // namespace lumora
