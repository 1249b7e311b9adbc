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

// Read from the header of a PNG or JPEG alone; {0, 0} for all else.
extent picture_size(std::string_view bytes);

// Empty when it can't be decoded.
bitmap decode_picture(std::string_view bytes);

// Each side halved.
bitmap half(const bitmap& of);

bool save_png(bitmap what, const std::filesystem::path& into);

}  // namespace lumora
