/*
 * Prepares text for labels: cleans and cuts names, breaks lines, shortens numbers, and splits
 * strings that arrive packed. Cutting and breaking go letter by letter and add up measured widths,
 * so the font size passed in must be the one shown. The position parser builds on the splitter and
 * the distance format and sends its results out as events. A round head for a given place is made
 * here as well.
 */
#include "core/views/texts.h"

#include "core/app/hooks.h"
#include "core/app/notify_center.h"
#include "core/views/resources.h"
#include "core/wire/read_json.h"
#include "engine/scene/picture.h"
#include "engine/scene/round.h"
#include "engine/system/letters.h"
#include "engine/system/log.h"
#include "engine/system/settings.h"

namespace lumora {

namespace {

float width_of(std::string_view letter, float font_size) {
    return measure_text(letter, {.size = font_size}).width;
}

// Text that fits comes back whole, without the tail. Otherwise the last letter that fitted is
// dropped too: with letters 20 wide and a width of 45, "abcd" becomes "a" and the tail, also when
// the tail is empty.
std::string cut(std::string_view text, float width, float font_size, std::string_view tail) {
    constexpr int most_letters = 256;  // more than fill a screen; but some have no width
    float used = 0;
    std::string fits;
    std::size_t before_last = 0;
    for (int count = 0; !text.empty(); ++count) {
        // Cleaned one at a time, so an unseen letter adds nothing to the text but still counts
        // towards the limit.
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
    // UTF-8 bytes sort in the order of their code points, so comparing strings is enough to test a
    // range.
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

// The count is really a width in full-size letters: 8 allows 160 units, into which more than eight
// narrow letters fit.
std::string name_in_sentence(const std::string& name, int letters) {
    constexpr float size = 20;
    return api_set_StringWithEllipsis(name, float(letters) * size, size);
}

// The letter that overflows still ends its line, so a line can be wider than the given width by up
// to that letter. With letters 20 wide and a width of 50, each line gets three. A line break
// already in the text doesn't start the count again.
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

// The middle form begins at 100000 but counts in units of 10000, so 123456 becomes 12.35万. Below
// that, fractions are dropped: 1234.9 gives 1234. Negative counts are written in full.
std::string format_coins(double count) {
    if (count >= 1e8) return two_decimals(count / 1e8, "亿");
    if (count >= 1e5) return two_decimals(count / 1e4, "万");
    return std::to_string(std::int64_t(count));
}

void api_format_label_number(label& into, double count) { into.set_text(format_coins(count)); }

std::string_view next_part(std::string_view& rest, char separator) {
    // Without a separator the whole rest is the part. Both "a" and "a|" leave an empty rest, so a
    // loop that runs until then sees no empty last part.
    const auto end = std::min(rest.find(separator), rest.size());
    const auto part = rest.substr(0, end);
    rest.remove_prefix(std::min(end + 1, rest.size()));
    return part;
}

// Runs of separators count as one, and those at the ends vanish: ",a,,b" gives "a" and "b". An
// empty field therefore moves the later ones forward.
std::vector<std::string> api_split_string(std::string_view text, std::string_view separators) {
    std::vector<std::string> pieces;
    for (auto at = text.find_first_not_of(separators); at != text.npos;) {
        const auto end = text.find_first_of(separators, at);
        pieces.emplace_back(text.substr(at, end - at));
        // After the last piece the end is npos, from which the search finds nothing and the loop
        // stops.
        at = text.find_first_not_of(separators, end);
    }
    return pieces;
}

std::string format_distance(double metres) {
    return metres >= 1000 ? two_decimals(metres / 1000, "km") : two_decimals(metres, "m");
}

// Expects "longitude,latitude,address" with an optional city in "pos". An empty text sends
// nothing; one with fewer than three pieces still sends the record itself, but no distance.
void api_parser_location(nlohmann::json& record) {
    const std::string told = read_text(record, "pos");
    if (told.empty()) return log_info("gps信息为空");
    const auto pos = api_split_string(told, ",");
    if (pos.size() < 3) log_info("获取玩家位置信息失败!");
    g_notifyer->notify_ui_event(ui_notify_get_user_info, record);
    if (pos.size() < 3) return;

    // Both positions must name their numbers in the same order. Text that is no number becomes 0.
    const geo_position theirs{std::atof(pos[0].c_str()), std::atof(pos[1].c_str())};
    const geo_position mine{settings().number("longitude"), settings().number("latitude")};
    // The hook's distance is multiplied by 1000 because the format takes metres.
    g_notifyer->notify_ui_event(
        ui_notify_update_user_loaction,
        {.distance = format_distance(hooks().phone.calc_distance(mine, theirs) * 1000),
         .address = pos[2],
         .city = pos.size() > 3 ? pos[3] : "未知",
         .sign = read_text(record, "sign")});
}

node* api_create_circle_ImageView(const std::string& picture, node& place, node* parent) {
    constexpr const char* ring_picture = "common/load_img/common/hall_headbg.png";
    constexpr const char* ring_name = "head_frame_im999";

    const frame head = pictures().find(picture);
    const frame mask = pictures().find(HEAD_MASK_URL);
    if (!head || !mask || !parent) return nullptr;

    constexpr const char* its_head = "round_head";
    // The place remembers its head by handle, so a second call replaces the first head; one that
    // is already gone is passed over.
    if (const auto old = place.value<handle<>>(its_head)) old->remove();
    const bool inside = &place == parent;
    place.set_visible(inside);

    // One node for picture and ring, so that the next head replaces both.
    auto& round = parent->add<node>();
    round.set_name(ring_name);
    place.set_value(its_head, handle<>(round));
    const extent full = mask.part.size;
    const extent room = place.size();
    // The smaller ratio keeps the head undistorted: a mask of 100 by 100 in a room of 80 by 60
    // gets 0.6.
    round.set_scale(std::min(room.width / full.width, room.height / full.height));
    round.set_position(inside ? vec2{room.width / 2, room.height / 2} : place.position());

    auto& face = round.add<image>();
    face.set_size(full);
    face.show_frame(head, true);
    face.set_effect(round_effect());
    round.add<image>(ring_picture);
    return &round;
}

}  // namespace lumora
