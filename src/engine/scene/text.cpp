/*
 * Sets texts in lines and draws them letter by letter, and draws numbers out of a picture of equal
 * cells. Label setters that alter the room a text needs go through measure(), which picks the
 * letter size, sets the lines and sizes the node; the others only ask for a new drawing. Drawing
 * takes the lines as they were set and works out alignment and whole pixels itself, since these
 * depend on where the label stands.
 */
#include "engine/scene/text.h"

#include "engine/drawing/canvas.h"
#include "engine/drawing/fonts.h"
#include "engine/drawing/picture.h"
#include "engine/system/letters.h"

namespace lumora {

namespace {

// A style without a height of its own gets a quarter more than its letter size: 30 for size 24.
float line_height(const text_style& style) {
    return style.line_height > 0 ? style.line_height : style.size * 1.25f;
}

// From a line's middle down to where its letters stand: Chinese ones reach from 0.12 below to 0.88 above.
constexpr float middle_to_foot = 0.38f;

}  // namespace

extent measure_text(std::string_view text, const text_style& style, float wrap_width) {
    return measure_text(fonts().set(text, style, wrap_width), style);
}

extent measure_text(const std::vector<text_line>& lines, const text_style& style) {
    float widest = 0;
    for (auto& line : lines) widest = std::max(widest, line.width);
    return {std::ceil(widest), std::ceil(float(lines.size()) * line_height(style))};
}

// The views own nothing: the bytes behind the text must outlive them.
std::vector<std::string_view> characters(std::string_view text) {
    std::vector<std::string_view> all;
    while (!text.empty()) all.push_back(take_letter(text));
    return all;
}

label::label() { set_anchor({0.5f, 0.5f}); }

label::label(std::string text, float size, color with) : label() {
    // Written straight into the style, as set_text() measures afterwards. An empty text equals the
    // one already there and measures nothing.
    letters.size = size;
    set_color(with);
    set_opacity(with.a);
    set_text(std::move(text));
}

void label::set_text(std::string text) {
    if (text == words) return;
    words = std::move(text);
    measure();
}

void label::set_style(text_style style) {
    if (style == letters) return;
    letters = style;
    measure();
}

void label::set_font_size(float size) {
    text_style style = letters;
    style.size = size;
    set_style(style);
}

void label::set_weight(weight heavy) {
    text_style style = letters;
    style.heavy = heavy;
    set_style(style);
}

void label::set_area(extent area) {
    if (area == wanted) return;
    wanted = area;
    measure();
}

void label::set_widest(float width) {
    widest = width;
    measure();
}

void label::set_alignment(align horizontally, align_vertical vertically) {
    horizontal = horizontally;
    vertical = vertically;
    changed();
}

void label::set_outline(color with, float width) {
    outline = with;
    outline_width = width;
    changed();
}

void label::set_shadow(color with, vec2 way) {
    shadow = with;
    shadow_way = way;
    changed();
}

void label::measure() {
    // Starts from the wanted style each time, so that a label once shrunk grows again when its
    // text gets shorter.
    fitted = letters;
    const float needed = widest > 0 && !words.empty() ? measure_text(words, letters, wanted.width).width : 0;
    // Size 30 that needs 150 where 100 are allowed becomes 20. Rounded down to a whole size, but
    // never below 1; without a limit, needed is 0 and the size stays.
    if (needed > widest) fitted.size = std::max(1.f, std::floor(letters.size * widest / needed));

    lines = words.empty() ? std::vector<text_line>{} : fonts().set(words, fitted, wanted.width);
    const extent own = measure_text(lines, fitted);
    set_size({wanted.width > 0 ? wanted.width : own.width, wanted.height > 0 ? wanted.height : own.height});
}

void label::draw(canvas& on) {
    // White with the label's alpha: shadow and outline fade with the label but keep their own
    // colours.
    const color fading{255, 255, 255, on.tint().a};
    // From back to front. The shadow is as broad as the outlined letters, not just the bare ones.
    if (shadow.a) draw_letters(on, shadow * fading, outline_width, shadow_way);
    if (outline.a && outline_width > 0) draw_letters(on, outline * fading, outline_width, {});
    draw_letters(on, on.tint(), 0, {});
}

void label::draw_letters(canvas& on, color with, float outline, vec2 way) const {
    // Made in the size in which the window shows them, in lines that begin on whole pixels there.
    const float sharpness = on.pixels_per_unit(), pixel = 1 / sharpness;
    font_store::letter_look look{fitted.heavy, fitted.size * sharpness, outline * sharpness, 0};

    const float height = line_height(fitted), left_over = size().height - float(lines.size()) * height;
    const float below = vertical == align_vertical::top ? 0 : vertical == align_vertical::centre ? 0.5f : 1;
    // The first line's middle, counted from the bottom. Two lines of 30 centred in a height of 100
    // leave 40 over, so the middles lie at 65 and 35.
    float middle = size().height - left_over * below - height / 2;
    for (auto& line : lines) {
        const float share = horizontal == align::left ? 0 : horizontal == align::centre ? 0.5f : 1;
        const vec2 start =
            way + vec2{(size().width - line.width) * share, middle - fitted.size * middle_to_foot};
        const vec2 seen = on.place()(start) * sharpness;
        // Moves the line by less than a pixel, to where the window has a whole one: a start seen
        // at 10.3 goes back by 0.3.
        const vec2 begin = start + vec2{std::round(seen.x) - seen.x, std::round(seen.y) - seen.y} * pixel;
        for (auto& one : line.letters) {
            // Pens stand on quarters of a pixel, so a glyph needs at most four pictures per look.
            // At 7.3 pixels, quarters is 29, whole is 7 and the pen 0.25.
            const float quarters = std::round(one.x * sharpness * 4), whole = std::floor(quarters / 4);
            look.pen = quarters / 4 - whole;
            const auto& drawn = fonts().letter(one.glyph, look);
            // Nothing to draw for this one. The letters after it don't shift, as each has its own
            // x.
            if (!drawn.page) continue;
            const vec2 corner = begin + (vec2{whole, 0} + drawn.from_pen) * pixel;
            on.letter(*drawn.page, drawn.part,
                      {corner, {drawn.part.size.width * pixel, drawn.part.size.height * pixel}}, with);
        }
        middle -= height;
    }
}

std::unique_ptr<node> label::copy() const {
    // Fills the fields directly instead of calling setters, so nothing is measured again. Lines
    // and fitted style must go along together, since drawing relies on both.
    auto made = std::make_unique<label>();
    made->words = words;
    made->lines = lines;
    made->letters = letters;
    made->fitted = fitted;
    made->wanted = wanted;
    made->widest = widest;
    made->horizontal = horizontal;
    made->vertical = vertical;
    made->outline = outline;
    made->outline_width = outline_width;
    made->shadow = shadow;
    made->shadow_way = shadow_way;
    return made;
}

// --- digits

digit_label::digit_label() { set_anchor({0.5f, 0.5f}); }

digit_label::digit_label(const std::string& picture, extent cell, char first) : digit_label() {
    this->picture = picture;
    this->cell = cell;
    // The cells follow the character codes from the first sign up to 126: with '+' first, '.' is
    // cell 3 and '0' is cell 5.
    for (char sign = first; sign < 127; ++sign) order.emplace_back(1, sign);
}

void digit_label::set_text(std::string text) {
    words = std::move(text);
    set_size({cell.width * float(characters(words).size()), cell.height});
}

void digit_label::draw(canvas& on) {
    const frame all = pictures().find(picture);
    if (!all || cell.width <= 0) return;
    // At least one, or the division by it below would fail for a picture narrower than a cell.
    const auto in_row = std::size_t(std::max(1.f, all.part.size.width / cell.width));
    float x = 0;
    for (std::string_view sign : characters(words)) {
        const auto place = std::size_t(std::ranges::find(order, sign) - order.begin());
        // With ten cells in a row, place 12 is the third cell of the second row.
        const vec2 from{float(place % in_row) * cell.width, float(place / in_row) * cell.height};
        // A sign that the picture lacks gets the place past the end: it is not drawn but keeps its
        // room, as set_text() counted it in the width.
        if (place < order.size()) on.picture(*all.from, {all.part.origin + from, cell}, {{x, 0}, cell});
        x += cell.width;
    }
}

std::unique_ptr<node> digit_label::copy() const {
    auto made = std::make_unique<digit_label>();
    made->words = words;
    made->picture = picture;
    made->order = order;
    made->cell = cell;
    return made;
}

}  // namespace lumora
