#include "engine/drawing/wide_strip.h"

#include "engine/drawing/gl_texture.h"
#include "engine/system/files.h"

namespace lumora {

namespace {

constexpr int step = widest_texture / 2;
constexpr int gap = 2;  // keeps the rows out of each other's edges

int rows_for(int width) { return std::max(1, (width - 1) / step); }

}  // namespace

rect folded_part(extent strip, rect part) {
    const int row = std::clamp(int(part.origin.x) / step, 0, rows_for(int(strip.width)) - 1);
    return {{part.origin.x - float(row * step), part.origin.y + float(row) * (strip.height + gap)},
            part.size};
}

bitmap folded(const bitmap& strip) {
    const int rows = rows_for(strip.width);
    bitmap made{widest_texture, (strip.height + gap) * rows, {}};
    made.pixels.resize(std::size_t(made.width) * made.height, color{0, 0, 0, 0});
    for (int row = 0; row < rows; ++row)
        for (int y = 0; y < strip.height; ++y) {
            const auto line = strip.pixels.begin() + std::ptrdiff_t(y) * strip.width;
            std::copy(line + row * step, line + std::min(row * step + widest_texture, strip.width),
                      made.pixels.begin() + std::ptrdiff_t(row * (strip.height + gap) + y) * made.width);
        }
    return made;
}

frame part_of_strip(const frame& whole, const std::string& path, rect part) {
    // By the opened file: when that was dropped and read again, so is the strip.
    static std::map<std::weak_ptr<texture>, std::weak_ptr<texture>, std::owner_less<>> folded_strips;
    std::erase_if(folded_strips, [](auto& one) { return one.second.expired(); });

    const extent size = whole.part.size;
    auto strip = folded_strips[whole.from].lock();
    if (!strip) {
        const extent pixels{widest_texture, (size.height + gap) * float(rows_for(int(size.width)))};
        // Keeps the opened file too, or a store that forgets what is unused would have it folded again.
        strip =
            std::make_shared<picture_texture>(pixels, [place = files().full_path(path), from = whole.from] {
                const auto bytes = read_whole(place);
                return bytes ? folded(decode_picture(*bytes)) : bitmap{};
            });
        folded_strips[whole.from] = strip;
    }
    return {strip, folded_part(size, part)};
}

}  // namespace lumora
