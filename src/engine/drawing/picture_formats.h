// PNG and JPEG, by libpng and libjpeg. A file may come from anybody, so each reader sets its library limits:
// whatever it says, it takes less than 100 MiB and two seconds. Everybody else goes through bitmap.h.
#pragma once

#include "engine/drawing/bitmap.h"

namespace lumora {

// Collects a picture's rows as they are decoded, and keeps the mean of each square of `factor` pixels a side,
// so that a large picture never lies in memory whole.
class shrinker {
public:
    static constexpr int greatest_factor = 16;  // the sum of such a square just fits into 16 bits

    shrinker(int width, int height, int factor);

    // Colours not multiplied by their alpha. They lie `step` apart from `first` on: an interlaced picture
    // comes in passes.
    void take(std::span<const color> row, int y, int first = 0, int step = 1);
    bitmap result();

private:
    int width, height, factor;
    bitmap made;
    std::vector<std::array<std::uint16_t, 4>> sums;
};

// By how much a picture must shrink to be no longer than `longest` a side.
int factor_for(int width, int height, int longest);

extent png_size(std::string_view bytes);
bitmap decode_png(std::string_view bytes, int longest);

extent jpeg_size(std::string_view bytes);
bitmap decode_jpeg(std::string_view bytes, int longest);

}  // namespace lumora
