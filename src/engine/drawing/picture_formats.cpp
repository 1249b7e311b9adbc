/*
 * Shrinks a picture by a whole factor while its rows arrive: take adds them up, and result divides
 * once all are in. Colours are multiplied by alpha before they are summed, so transparent pixels
 * don't tint the mean.
 */
#include "engine/drawing/picture_formats.h"

namespace lumora {

namespace {

int divided_up(int whole, int by) { return (whole + by - 1) / by; }

}  // namespace

shrinker::shrinker(int width, int height, int factor)
    : width(width),
      height(height),
      factor(factor),
      made{divided_up(width, factor), divided_up(height, factor)} {
    // Rounded up, so a rest at the edge gets a pixel of its own: 10 pixels by 4 make 3.
    made.pixels.resize(std::size_t(made.width) * made.height);
    if (factor > 1) sums.resize(made.pixels.size());
}

void shrinker::take(std::span<const color> row, int y, int first, int step) {
    const std::size_t line = std::size_t(y / factor) * made.width;
    if (factor == 1 && step == 1) {  // as with all that ships
        std::ranges::transform(row, &made.pixels[line + first], [](color one) { return premultiplied(one); });
        return;
    }
    int x = first;
    for (const color plain : row) {
        const color one = premultiplied(plain);
        if (factor == 1) {
            made.pixels[line + x] = one;
        } else {
            auto& [r, g, b, a] = sums[line + x / factor];
            r += one.r, g += one.g, b += one.b, a += one.a;
        }
        x += step;
    }
}

bitmap shrinker::result() {
    for (std::size_t at = 0; at < sums.size(); ++at) {
        const int x = int(at % made.width) * factor, y = int(at / made.width) * factor;
        // For a width of 10 and a factor of 4, the last column starts at 8 and has 2 pixels
        // across. Adding half the count rounds to the nearest value.
        const int count = std::min(factor, width - x) * std::min(factor, height - y);  // fewer at the edges
        const auto mean = [&](int channel) { return std::uint8_t((sums[at][channel] + count / 2) / count); };
        made.pixels[at] = {mean(0), mean(1), mean(2), mean(3)};
    }
    // Moves the pixels out, so call it once.
    return std::move(made);
}

int factor_for(int width, int height, int longest) {
    // 5000 by 2048 gives 3, and so 1667 pixels. Beyond 16 times `longest` the cap wins, and the
    // result stays longer than asked.
    return std::min(divided_up(std::max(width, height), longest), shrinker::greatest_factor);
}

}  // namespace lumora
