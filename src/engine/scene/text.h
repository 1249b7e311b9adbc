// Texts in one CJK family of two weights, whatever font a screen names. Glyphs share one atlas with each
// other.
#pragma once

#include "engine/drawing/text_style.h"
#include "engine/scene/node.h"

namespace lumora {

enum class align { left, centre, right };
enum class align_vertical { top, centre, bottom };

// How much room a text takes; width 0 means no wrapping.
extent measure_text(std::string_view text, const text_style& style, float wrap_width = 0);
extent measure_text(const std::vector<text_line>& lines, const text_style& style);

// What a player takes for one sign each, whatever it has in bytes.
std::vector<std::string_view> characters(std::string_view text);

class label : public node {
public:
    label();
    explicit label(std::string text, float size = 24, color with = {});

    void set_text(std::string text);
    const std::string& text() const { return words; }

    void set_style(text_style style);
    const text_style& style() const { return letters; }
    void set_font_size(float size);
    void set_weight(weight heavy);

    // Wraps and aligns within an area; {0, 0} goes back to the text's own size, and a height of 0 grows with
    // it.
    void set_area(extent area);
    extent area() const { return wanted; }
    // A text that would be wider is set in smaller letters: for numbers and names, which must stay whole.
    void set_widest(float width);
    void set_alignment(align horizontal, align_vertical vertical = align_vertical::top);

    void set_outline(color with, float width);
    void set_shadow(color with, vec2 way);

    void draw(canvas& on) override;
    std::unique_ptr<node> copy() const override;

private:
    void measure();
    void draw_letters(canvas& on, color with, float outline, vec2 way) const;

    std::string words;
    std::vector<text_line> lines;
    text_style letters;
    text_style fitted;  // those in which the lines were set
    extent wanted;
    float widest = 0;
    align horizontal = align::left;
    align_vertical vertical = align_vertical::top;
    color outline{0, 0, 0, 0};
    float outline_width = 0;
    color shadow{0, 0, 0, 0};
    vec2 shadow_way;
};

// Numbers out of a picture of equally wide characters: digits and such signs as + − . / that follow the first
// one.
class digit_label : public node {
public:
    digit_label();
    digit_label(const std::string& picture, extent cell, char first);

    void set_text(std::string text);
    const std::string& text() const { return words; }

    void draw(canvas& on) override;
    std::unique_ptr<node> copy() const override;

private:
    std::string words;
    std::string picture;
    std::vector<std::string> order;
    extent cell;
};

}  // namespace lumora
