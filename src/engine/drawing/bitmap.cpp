#include "engine/drawing/bitmap.h"

#include "engine/drawing/picture_formats.h"
#include "engine/system/files.h"

namespace lumora {

namespace {

bool is_png(std::string_view bytes) { return bytes.starts_with("\x89PNG"); }

}  // namespace

extent picture_size(std::string_view bytes) { return is_png(bytes) ? png_size(bytes) : jpeg_size(bytes); }

bitmap decode_picture(std::string_view bytes, int longest) {
    return is_png(bytes) ? decode_png(bytes, longest) : decode_jpeg(bytes, longest);
}

bitmap half(const bitmap& of) {
    bitmap made{std::max(of.width / 2, 1), std::max(of.height / 2, 1), {}};
    made.pixels.reserve(std::size_t(made.width) * made.height);
    for (int y = 0; y < made.height; ++y)
        for (int x = 0; x < made.width; ++x) {
            auto at = [&](int i, int j) {
                return of.pixels[std::size_t(std::min(2 * y + j, of.height - 1)) * of.width +
                                 std::min(2 * x + i, of.width - 1)];
            };
            color a = at(0, 0), b = at(1, 0), c = at(0, 1), d = at(1, 1);
            made.pixels.push_back({std::uint8_t((a.r + b.r + c.r + d.r + 2) / 4),
                                   std::uint8_t((a.g + b.g + c.g + d.g + 2) / 4),
                                   std::uint8_t((a.b + b.b + c.b + d.b + 2) / 4),
                                   std::uint8_t((a.a + b.a + c.a + d.a + 2) / 4)});
        }
    return made;
}

bool save_png(bitmap what, const std::filesystem::path& into) {
    const std::string bytes = encode_png(std::move(what));
    return !bytes.empty() && write_whole(into, bytes);
}

}  // namespace lumora
