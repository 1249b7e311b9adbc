// Places, sizes and colours, in design units: the origin is bottom left, y grows upwards.
#pragma once

namespace lumora {

struct vec2 {
    float x = 0;
    float y = 0;

    friend vec2 operator+(vec2 a, vec2 b) { return {a.x + b.x, a.y + b.y}; }
    friend vec2 operator-(vec2 a, vec2 b) { return {a.x - b.x, a.y - b.y}; }
    friend vec2 operator*(vec2 a, float factor) { return {a.x * factor, a.y * factor}; }
    friend vec2 operator*(vec2 a, vec2 b) { return {a.x * b.x, a.y * b.y}; }
    friend bool operator==(vec2, vec2) = default;
};

inline float distance(vec2 a, vec2 b) { return std::hypot(a.x - b.x, a.y - b.y); }

struct extent {
    float width = 0;
    float height = 0;

    friend bool operator==(extent, extent) = default;
};

struct rect {
    vec2 origin;  // lower left corner
    extent size;

    // The lower and left edges belong to it, the upper and right ones do not.
    bool contains(vec2 p) const {
        return p.x >= origin.x && p.y >= origin.y && p.x < origin.x + size.width &&
               p.y < origin.y + size.height;
    }
    friend bool operator==(rect, rect) = default;
};

struct color {
    std::uint8_t r = 255;
    std::uint8_t g = 255;
    std::uint8_t b = 255;
    std::uint8_t a = 255;

    friend bool operator==(color, color) = default;
    // One seen through the other.
    friend color operator*(color one, color other) {
        auto times = [](int a, int b) { return std::uint8_t((a * b + 127) / 255); };
        return {times(one.r, other.r), times(one.g, other.g), times(one.b, other.b), times(one.a, other.a)};
    }
};

// Multiplied by its alpha, as pictures in memory and the graphics driver have it.
inline color premultiplied(color plain) {
    return plain.a == 255 ? plain : plain * color{plain.a, plain.a, plain.a, 255};
}

// "#rrggbb" or "#rrggbbaa"; anything else is white.
color parse_color(std::string_view text);

}  // namespace lumora
