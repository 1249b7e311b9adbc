// How a text's letters look, and where they lie once they are set.
#pragma once

namespace lumora {

enum class weight { regular, bold };

struct text_style {
    float size = 24;  // height of a line's letters, in design units
    weight heavy = weight::regular;
    float line_height = 0;  // 0: five quarters of the size

    friend bool operator==(const text_style&, const text_style&) = default;
};

// A line as it was set: which letters, and how far from its start.
struct text_line {
    struct letter {
        std::uint32_t glyph;
        float x;
    };
    std::vector<letter> letters;
    float width = 0;
};

}  // namespace lumora
