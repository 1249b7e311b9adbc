#include "engine/drawing/fonts.h"

#include <GLES2/gl2.h>
#include <ft2build.h>
#include <hb.h>
#include FT_FREETYPE_H
#include FT_GLYPH_H
#include FT_STROKER_H

#include "engine/drawing/gl_texture.h"
#include "engine/system/files.h"
#include "engine/system/log.h"

namespace lumora {

namespace {

font_store* current = nullptr;

// --- where letters are kept

// Letters in rows, each row as high as its first one needed. Only the lines of pixels that are in use are
// kept and handed on, and a clear one below them, which smoothing reads.
class letter_page final : public gl_texture {
public:
    static constexpr int side = 1024;
    static constexpr int white = 4;  // pixels a side in the upper left, with which plain colours are drawn

    letter_page() : gl_texture({side, side}) {
        pixels.reserve(side * side);  // costs nothing until it is written
        clear();
    }

    void clear() {
        renew();
        pixels.assign((white + 1) * side, 0);
        for (int row = 0; row < white; ++row) std::fill_n(&pixels[row * side], white, 0xffff);
        x = white + 1;
        y = 0;
        row_height = white;
        changed_from = 0;
    }

    bool is_opaque(const texels& part) const override {
        return std::max(part.right, part.bottom) * side <= white - 1;
    }

    // Puts it in if there is room.
    std::optional<rect> add(const FT_Bitmap& letter) {
        const int width = int(letter.width), height = int(letter.rows);
        if (width + 1 > side) return std::nullopt;
        if (x + width + 1 > side) {
            y += row_height + 1;
            x = row_height = 0;
        }
        if (y + height + 1 > side) return std::nullopt;
        pixels.resize(std::max(lines(), y + height + 1) * side);
        for (int row = 0; row < height; ++row)
            for (int column = 0; column < width; ++column) {
                const unsigned opaque = letter.buffer[row * letter.pitch + column];
                pixels[(y + row) * side + x + column] = std::uint16_t(opaque << 8 | opaque);
            }
        changed_from = std::min(changed_from, y);
        const rect place{{float(x), float(y)}, {float(width), float(height)}};
        x += width + 1;
        row_height = std::max(row_height, height);
        return place;
    }

    // Brings new letters to the driver, all at once before they are drawn.
    void refresh() override {
        if (changed_from >= lines()) return;
        glTexSubImage2D(GL_TEXTURE_2D, 0, 0, changed_from, side, lines() - changed_from, GL_LUMINANCE_ALPHA,
                        GL_UNSIGNED_BYTE, &pixels[changed_from * side]);
        changed_from = side;
    }

private:
    void upload() override {
        glTexImage2D(GL_TEXTURE_2D, 0, GL_LUMINANCE_ALPHA, side, side, 0, GL_LUMINANCE_ALPHA,
                     GL_UNSIGNED_BYTE, nullptr);
        changed_from = 0;
        refresh();
    }

    int lines() const { return int(pixels.size()) / side; }

    std::vector<std::uint16_t> pixels;  // white, and how opaque
    int x, y, row_height;               // where the next one goes
    int changed_from;                   // the first line that the driver lacks
};

// --- one weight

struct font_file {
    std::string path;
    int face;
};

font_file find_font(weight heavy) {
    const bool bold = heavy == weight::bold;
    const auto ours = files().resources() / "fonts" / (bold ? "bold.otf" : "regular.otf");
    if (std::filesystem::exists(ours)) return {ours.string(), 0};
    // Debian's file holds five faces; the third is the simplified one.
    return {std::string("/usr/share/fonts/opentype/noto/NotoSansCJK-") + (bold ? "Bold.ttc" : "Regular.ttc"),
            2};
}

class typeface {
public:
    explicit typeface(weight heavy) : file(find_font(heavy)) {
        hb_blob_t* bytes = hb_blob_create_from_file(file.path.c_str());
        hb_face_t* face = hb_face_create(bytes, unsigned(file.face));
        if (hb_face_get_glyph_count(face) == 0) log_warning_once("there is no font " + file.path);
        setter = hb_font_create(face);
        per_em = float(hb_face_get_upem(face));
        hb_font_get_nominal_glyph(setter, U'☆', &star);
        hb_face_destroy(face);
        hb_blob_destroy(bytes);
    }

    ~typeface() {
        hb_font_destroy(setter);
        if (drawer) FT_Done_Face(drawer);
    }

    typeface(const typeface&) = delete;

    hb_font_t* setter;
    float per_em;
    hb_codepoint_t star = 0;  // stands for what the font lacks

    // Null when the file is missing.
    FT_Face to_draw(FT_Library library) {
        if (!drawer) FT_New_Face(library, file.path.c_str(), file.face, &drawer);
        return drawer;
    }

private:
    font_file file;
    FT_Face drawer = nullptr;
};

// --- where lines may end

char32_t character_at(std::string_view text, std::size_t at) {
    const auto first = std::uint8_t(text[at]);
    const int more = first >= 0xf0 ? 3 : first >= 0xe0 ? 2 : first >= 0xc0 ? 1 : 0;
    char32_t value = more ? first & (0x3f >> more) : first;
    for (int i = 1; i <= more && at + i < text.size(); ++i) value = value << 6 | (text[at + i] & 0x3f);
    return value;
}

bool is_wide(char32_t c) {
    return (c >= 0x2e80 && c < 0xd7a4) || (c >= 0xf900 && c < 0xfb00) || (c >= 0xff00 && c < 0xfff0) ||
           c >= 0x1f000;
}

bool may_break(char32_t before, char32_t after) {
    if (after == ' ') return false;
    if (before == ' ') return true;
    if (!is_wide(before) && !is_wide(after)) return before == '-' || before == '/';
    static constexpr std::u32string_view never_first = U"，。、！？：；）》」』】〉”’…—·％,.!?:;)%",
                                         never_last = U"（《「『【〈“‘(";
    return never_first.find(after) == never_first.npos && never_last.find(before) == never_last.npos;
}

// Sets one letter beside the other. One that goes beyond the width begins a new line, and takes along what
// belongs to it.
class line_setter {
public:
    line_setter(std::vector<text_line>& into, float wrap_width) : into(into), wrap_width(wrap_width) {}

    void may_end_here() { last_chance = line.letters.size(); }

    // Its place counts from the pen.
    void add(text_line::letter one, float width, bool is_space) {
        const bool fits = wrap_width <= 0 || line.width + width <= wrap_width + 0.01f;
        if (!fits && !is_space && !line.letters.empty()) begin_line();
        line.letters.push_back({one.glyph, line.width + one.x});
        line.width += width;
    }

    void end() { into.push_back(std::move(line)); }

private:
    void begin_line() {
        const std::size_t from = last_chance > 0 ? last_chance : line.letters.size();
        const float start = from < line.letters.size() ? line.letters[from].x : line.width;
        text_line next{{line.letters.begin() + std::ptrdiff_t(from), line.letters.end()}, line.width - start};
        for (auto& one : next.letters) one.x -= start;
        line.letters.resize(from);
        line.width = start;
        into.push_back(std::exchange(line, std::move(next)));
        last_chance = 0;
    }

    std::vector<text_line>& into;
    float wrap_width;
    text_line line;
    std::size_t last_chance = 0;  // the letter that may start the next line
};

// Players' names are full of emoji, each made of up to ten characters: one star for all in a row. What is
// left without a letter shows nothing.
void replace_unknown(const typeface& type, std::string_view text, std::span<hb_glyph_info_t> letters,
                     std::span<hb_glyph_position_t> steps) {
    bool has_star = false;
    for (std::size_t i = 0; i < letters.size(); ++i) {
        if (letters[i].codepoint != 0) {
            has_star &= steps[i].x_advance == 0;  // a joiner, which holds them together
        } else if (!has_star && character_at(text, letters[i].cluster) >= ' ') {
            has_star = true;
            letters[i].codepoint = type.star;
            steps[i].x_advance = hb_font_get_glyph_h_advance(type.setter, type.star);
        }
    }
}

// Sizes and outlines in quarters of a pixel, as the pen's place is.
struct letter_key {
    std::uint32_t glyph;
    std::uint16_t size;
    std::uint8_t outline;
    std::uint8_t pen;
    weight heavy;

    bool operator==(const letter_key&) const = default;
};

struct letter_hash {
    std::size_t operator()(const letter_key& key) const {
        return (std::size_t(key.glyph) << 32 | key.size << 16 | key.outline << 8 | key.pen << 1 |
                int(key.heavy)) *
                   0x9e3779b97f4a7c15u >>
               16;
    }
};

}  // namespace

struct font_store::state {
    std::array<std::unique_ptr<typeface>, 2> weights;
    FT_Library library = nullptr;
    FT_Stroker stroker = nullptr;
    hb_buffer_t* buffer = hb_buffer_create();
    std::vector<std::shared_ptr<letter_page>> pages;
    std::unordered_map<letter_key, drawn_letter, letter_hash> letters;

    typeface& face(weight heavy) {
        auto& kept = weights[heavy == weight::bold];
        if (!kept) kept = std::make_unique<typeface>(heavy);
        return *kept;
    }

    // One paragraph.
    void set(std::string_view text, const text_style& style, float wrap_width, std::vector<text_line>& into) {
        typeface& type = face(style.heavy);
        hb_buffer_clear_contents(buffer);
        hb_buffer_add_utf8(buffer, text.data(), int(text.size()), 0, int(text.size()));
        hb_buffer_guess_segment_properties(buffer);
        hb_buffer_set_direction(buffer, HB_DIRECTION_LTR);
        hb_shape(type.setter, buffer, nullptr, 0);

        unsigned count = 0;
        hb_glyph_info_t* info = hb_buffer_get_glyph_infos(buffer, &count);
        hb_glyph_position_t* step = hb_buffer_get_glyph_positions(buffer, &count);
        replace_unknown(type, text, {info, count}, {step, count});
        const float share = style.size / type.per_em;

        line_setter lines(into, wrap_width);
        for (unsigned i = 0; i < count; ++i) {
            if (info[i].codepoint == 0) continue;
            const char32_t now = character_at(text, info[i].cluster);
            if (i > 0 && may_break(character_at(text, info[i - 1].cluster), now)) lines.may_end_here();
            lines.add({info[i].codepoint, float(step[i].x_offset) * share}, float(step[i].x_advance) * share,
                      now == ' ');
        }
        lines.end();
    }

    drawn_letter draw(const letter_key& key) {
        if (!library) {
            FT_Init_FreeType(&library);
            FT_Stroker_New(library, &stroker);
        }
        FT_Face type = face(key.heavy).to_draw(library);
        if (!type) return {};
        constexpr int quarter = 16;  // FreeType counts in 64ths
        FT_Set_Char_Size(type, 0, key.size * quarter, 0, 0);
        FT_Glyph drawn = nullptr;
        if (FT_Load_Glyph(type, key.glyph, FT_LOAD_TARGET_LIGHT) || FT_Get_Glyph(type->glyph, &drawn))
            return {};
        FT_Vector pen{key.pen * quarter, 0};
        FT_Glyph_Transform(drawn, nullptr, &pen);
        if (key.outline) {
            FT_Stroker_Set(stroker, key.outline * quarter, FT_STROKER_LINECAP_ROUND,
                           FT_STROKER_LINEJOIN_ROUND, 0);
            FT_Glyph_StrokeBorder(&drawn, stroker, false, true);
        }
        drawn_letter made;
        if (!FT_Glyph_To_Bitmap(&drawn, FT_RENDER_MODE_NORMAL, nullptr, true)) {
            const auto& picture = *reinterpret_cast<FT_BitmapGlyph>(drawn);
            if (picture.bitmap.rows > 0 && picture.bitmap.width > 0) {
                made = put(picture.bitmap);
                made.from_pen = {float(picture.left), float(picture.top - int(picture.bitmap.rows))};
            }
        }
        FT_Done_Glyph(drawn);
        return made;
    }

    drawn_letter put(const FT_Bitmap& letter) {
        if (auto place = last_page().add(letter)) return {pages.back(), *place, {}};
        pages.push_back(std::make_shared<letter_page>());
        if (auto place = pages.back()->add(letter)) return {pages.back(), *place, {}};
        return {};  // larger than any letter of a screen
    }

    letter_page& last_page() {
        if (pages.empty()) pages.push_back(std::make_shared<letter_page>());
        return *pages.back();
    }
};

font_store::font_store() : self(std::make_unique<state>()) { current = this; }

font_store::~font_store() {
    self->weights = {};
    if (self->stroker) FT_Stroker_Done(self->stroker);
    if (self->library) FT_Done_FreeType(self->library);
    hb_buffer_destroy(self->buffer);
    current = nullptr;
}

std::vector<text_line> font_store::set(std::string_view text, const text_style& style, float wrap_width) {
    std::vector<text_line> lines;
    for (std::size_t from = 0; from <= text.size();) {
        const std::size_t end = std::min(text.find('\n', from), text.size());
        self->set(text.substr(from, end - from), style, wrap_width, lines);
        from = end + 1;
    }
    return lines;
}

const font_store::drawn_letter& font_store::letter(std::uint32_t glyph, const letter_look& look) {
    auto quarters = [](float pixels, int least, int most) {
        return std::clamp(int(std::lround(pixels * 4)), least, most);
    };
    const letter_key key{glyph, std::uint16_t(quarters(look.size, 4, 1600)),
                         std::uint8_t(quarters(look.outline, 0, 160)), std::uint8_t(quarters(look.pen, 0, 3)),
                         look.heavy};
    auto found = self->letters.find(key);
    if (found == self->letters.end()) found = self->letters.emplace(key, self->draw(key)).first;
    return found->second;
}

gl_texture& font_store::first_page() {
    self->last_page();
    return *self->pages.front();
}

void font_store::tidy() {
    constexpr std::size_t most_pages = 4;
    if (self->pages.size() <= most_pages) return;
    self->letters.clear();
    self->pages.resize(1);
    self->pages.front()->clear();
}

font_store& fonts() { return *current; }

}  // namespace lumora
