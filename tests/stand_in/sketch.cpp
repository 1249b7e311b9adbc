/*
 * Paints simple shapes straight into a bitmap and hands it out as a PNG. Shapes cover what was
 * painted before them, so callers work from back to front, with the sky first. A disc is a box
 * whose corners are as round as it is wide, so box() does the work for both.
 */
#include "stand_in/sketch.h"

#include <numbers>

#include "engine/system/files.h"
#include "temporary_folder.h"

namespace lumora {

namespace {

// The share must lie between 0 and 1 to stay within a byte. Adding 0.5 rounds: from 100 to 200 at
// 0.25 gives 125. Alpha is mixed as well.
color mixed(color from, color to, float share) {
    const auto mix = [share](float a, float b) { return std::uint8_t(a + (b - a) * share + 0.5f); };
    return {mix(from.r, to.r), mix(from.g, to.g), mix(from.b, to.b), mix(from.a, to.a)};
}

}  // namespace

sketch::sketch(int width, int height, color ground)
    : drawn{width, height, std::vector<color>(std::size_t(width * height), ground)} {}

void sketch::sky(color above, color below) {
    for (int y = 0; y < drawn.height; ++y)
        std::fill_n(&drawn.pixels[y * drawn.width], drawn.width,
                    mixed(above, below, float(y) / float(drawn.height)));
}

// Each pixel is covered by how far it lies inside, which smooths the edge.
void sketch::box(vec2 middle, extent size, float corner, color with, float degrees) {
    const float turn = degrees * std::numbers::pi_v<float> / 180, sine = std::sin(turn),
                cosine = std::cos(turn);
    // The box without its round corners; for a disc nothing but its middle is left.
    const vec2 straight{size.width / 2 - corner, size.height / 2 - corner};
    // Half the size of the upright frame around the turned box, with 2 pixels to spare for the
    // smooth edge.
    const vec2 reach{(std::abs(size.width * cosine) + std::abs(size.height * sine)) / 2 + 2,
                     (std::abs(size.width * sine) + std::abs(size.height * cosine)) / 2 + 2};
    const int left = std::max(0, int(middle.x - reach.x)),
              right = std::min(drawn.width, int(middle.x + reach.x));
    const int top = std::max(0, int(middle.y - reach.y)),
              foot = std::min(drawn.height, int(middle.y + reach.y));
    for (int y = top; y < foot; ++y)
        for (int x = left; x < right; ++x) {
            const float across = float(x) + 0.5f - middle.x, down = float(y) + 0.5f - middle.y;
            // Turns the pixel back into the box's own directions, where its sides are straight.
            const float beside = std::abs(across * cosine + down * sine) - straight.x;
            const float beyond = std::abs(down * cosine - across * sine) - straight.y;
            const float away =
                beside > 0 && beyond > 0 ? std::hypot(beside, beyond) : std::max(beside, beyond);
            // A pixel centred on the edge is covered by half, and one half a pixel further in
            // fully.
            const float cover = corner + 0.5f - away;
            if (cover <= 0) continue;
            color& pixel = drawn.pixels[y * drawn.width + x];
            pixel = cover >= 1 ? with : mixed(pixel, with, cover);
        }
}

web_reply sketch::as_png() const {
    // The picture goes through a file, so the folder has to last until it is read back.
    const temporary_folder folder;
    save_png(drawn, folder / "sketch.png");
    return {read_whole(folder / "sketch.png").value_or(""), 200, "image/png"};
}

}  // namespace lumora
