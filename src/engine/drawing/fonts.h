// Sets texts in the client's two weights and keeps their letters, drawn once for each size, in textures that
// all texts share. Owned by the engine.
#pragma once

#include "engine/drawing/picture.h"
#include "engine/drawing/text_style.h"

namespace lumora {

class gl_texture;

class font_store {
public:
    font_store();
    ~font_store();

    // At the line's ends, after spaces, and between Chinese characters where good usage allows it.
    std::vector<text_line> set(std::string_view text, const text_style& style, float wrap_width);

    // In pixels. The pen stands at a share of one, so that letters are sharp wherever the one before has
    // ended.
    struct letter_look {
        weight heavy;
        float size, outline, pen;
    };
    // A letter's picture, and where its lower left lies from the pen's whole pixel. Nothing for a space.
    struct drawn_letter {
        std::shared_ptr<texture> page;
        rect part;
        vec2 from_pen;
    };
    const drawn_letter& letter(std::uint32_t glyph, const letter_look& look);

    // Its upper left pixels are white, for plain colours in the same draw call.
    gl_texture& first_page();

    // Forgets all letters when too many sizes have gathered; before a frame.
    void tidy();

private:
    struct state;
    std::unique_ptr<state> self;
};

font_store& fonts();

}  // namespace lumora
