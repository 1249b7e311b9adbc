#include "engine/drawing/bitmap.h"

#include <SDL_image.h>

#include "engine/system/ended_by.h"
#include "engine/system/files.h"

namespace lumora {

namespace {

using surface = std::unique_ptr<SDL_Surface, ended_by<SDL_FreeSurface>>;

unsigned number(std::string_view bytes, std::size_t at, int length) {
    unsigned value = 0;
    for (int i = 0; i < length; ++i) value = value << 8 | std::uint8_t(bytes[at + i]);
    return value;
}

extent jpeg_size(std::string_view bytes) {
    for (std::size_t at = 2; at + 9 <= bytes.size();) {
        if (std::uint8_t(bytes[at]) != 0xff) return {};
        unsigned marker = std::uint8_t(bytes[at + 1]);
        if (marker == 0xff) {  // padding
            ++at;
            continue;
        }
        const bool starts_frame =
            marker >= 0xc0 && marker <= 0xcf && marker != 0xc4 && marker != 0xc8 && marker != 0xcc;
        if (starts_frame) return {float(number(bytes, at + 7, 2)), float(number(bytes, at + 5, 2))};
        at += 2 + number(bytes, at + 2, 2);
    }
    return {};
}

}  // namespace

extent picture_size(std::string_view bytes) {
    if (bytes.starts_with("\x89PNG\r\n\x1a\n") && bytes.size() >= 24)
        return {float(number(bytes, 16, 4)), float(number(bytes, 20, 4))};
    if (bytes.starts_with("\xff\xd8")) return jpeg_size(bytes);
    return {};
}

bitmap decode_picture(std::string_view bytes) {
    SDL_RWops* source = SDL_RWFromConstMem(bytes.data(), int(bytes.size()));
    const bool png = bytes.starts_with("\x89PNG");
    surface read(png ? IMG_LoadPNG_RW(source) : IMG_LoadJPG_RW(source));
    SDL_RWclose(source);
    surface plain(read ? SDL_ConvertSurfaceFormat(read.get(), SDL_PIXELFORMAT_RGBA32, 0) : nullptr);
    if (!plain) return {};

    bitmap made{plain->w, plain->h, std::vector<color>(std::size_t(plain->w) * plain->h)};
    for (int y = 0; y < made.height; ++y)
        std::memcpy(&made.pixels[std::size_t(y) * made.width],
                    static_cast<const char*>(plain->pixels) + std::size_t(y) * plain->pitch,
                    made.width * sizeof(color));
    std::ranges::transform(made.pixels, made.pixels.begin(), premultiplied);
    return made;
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
    for (color& one : what.pixels) {
        if (one.a == 0 || one.a == 255) continue;
        auto share = [a = one.a](int value) {
            return std::uint8_t(std::min(255, (value * 255 + a / 2) / a));
        };
        one = {share(one.r), share(one.g), share(one.b), one.a};
    }
    surface picture(SDL_CreateRGBSurfaceWithFormatFrom(what.pixels.data(), what.width, what.height, 32,
                                                       what.width * 4, SDL_PIXELFORMAT_RGBA32));
    if (!picture || !files().make_folders(into.parent_path())) return false;
    std::filesystem::path unfinished = into;
    unfinished += ".part";
    if (IMG_SavePNG(picture.get(), unfinished.c_str()) != 0) return false;
    std::error_code error;
    std::filesystem::rename(unfinished, into, error);
    return !error;
}

}  // namespace lumora
