#include "core/views/texts.h"

#include "engine/system/letters.h"

namespace lumora {

namespace {

float width_of(std::string_view letter, float font_size) {
    return measure_text(letter, {.size = font_size}).width;
}

std::string cut(std::string_view text, float width, float font_size, std::string_view tail) {
    constexpr int most_letters = 256;  // more than fill a screen; but some have no width
    float used = 0;
    std::string fits;
    std::size_t before_last = 0;
    for (int count = 0; !text.empty(); ++count) {
        const std::string letter = one_line(take_letter(text));
        used += width_of(letter, font_size);
        if (used > width || count == most_letters) return fits.substr(0, before_last).append(tail);
        before_last = fits.size();
        fits += letter;
    }
    return fits;
}

// Marks of direction, and blanks without width. Those that join letters and emoji stay.
bool is_unseen(std::string_view letter) {
    constexpr std::pair<std::string_view, std::string_view> ranges[] = {
        {"\u00ad", "\u00ad"}, {"\u061c", "\u061c"}, {"\u200b", "\u200b"}, {"\u200e", "\u200f"},
        {"\u202a", "\u202e"}, {"\u2060", "\u206f"}, {"\ufeff", "\ufeff"}};
    return std::ranges::any_of(
        ranges, [letter](auto range) { return letter >= range.first && letter <= range.second; });
}

}  // namespace

std::string one_line(std::string_view text) {
    std::string line;
    while (!text.empty()) {
        const std::string_view letter = take_letter(text);
        if (!is_unseen(letter)) line += is_control(letter) ? " " : letter;
    }
    return line;
}

std::string api_set_StringWithEllipsis(const std::string& text, float width, float font_size) {
    return cut(text, width, font_size, "..");
}

void api_show_StringWithEllipsis(label& into, const std::string& text, float font_size, float width,
                                 bool cut_tail) {
    into.set_font_size(font_size);
    into.set_text(cut(text, width, font_size, cut_tail ? "" : ".."));
}

std::string name_in_sentence(const std::string& name, int letters) {
    constexpr float size = 20;
    return api_set_StringWithEllipsis(name, float(letters) * size, size);
}

void api_show_string_newline(label& into, const std::string& text, float font_size, float width) {
    float used = 0;
    std::string lines;
    for (std::string_view rest = text; !rest.empty();) {
        const std::string_view letter = take_letter(rest);
        const float letter_width = width_of(letter, font_size);
        lines += letter;
        if (width - used >= letter_width) {
            used += letter_width;
        } else {
            lines += '\n';
            used = 0;
        }
    }
    into.set_font_size(font_size);
    into.set_text(lines);
}

std::string two_decimals(double value, const char* unit) {
    char text[64];
    std::snprintf(text, sizeof text, "%.2f%s", value, unit);
    return text;
}

std::string format_coins(double count) {
    if (count >= 1e8) return two_decimals(count / 1e8, "亿");
    if (count >= 1e5) return two_decimals(count / 1e4, "万");
    return std::to_string(std::int64_t(count));
}

void api_format_label_number(label& into, double count) { into.set_text(format_coins(count)); }

std::string format_distance(double metres) {
    return metres >= 1000 ? two_decimals(metres / 1000, "km") : two_decimals(metres, "m");
}

}  // namespace lumora
