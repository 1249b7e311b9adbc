// Pictures in plain memory, between files and the graphics driver.
#pragma once

#include "engine/drawing/geometry.h"

namespace lumora {

// From the top left, each colour multiplied by its alpha.
struct bitmap {
    int width = 0;
    int height = 0;
    std::vector<color> pixels;

    explicit operator bool() const { return !pixels.empty(); }
};

constexpr int largest_picture_side = 4096;

// Read from the header of a PNG or JPEG alone; {0, 0} for all else, and for one that is too large.
extent picture_size(std::string_view bytes);

// Empty when it can't be decoded, or not at a fair cost. One that is longer than `longest` (256 or more) a
// side comes at a half, a third, ... of its size.
bitmap decode_picture(std::string_view bytes, int longest = largest_picture_side);

// Each side halved.
bitmap half(const bitmap& of);

std::string encode_png(bitmap what);  // empty when that fails
bool save_png(bitmap what, const std::filesystem::path& into);

}  // namespace lumora
