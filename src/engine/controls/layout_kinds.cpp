/*
 * Describes in tables which kinds of nodes a layout can name, how each is made and which members
 * it takes. The builder looks a kind up by its word, calls its maker and then runs the setters in
 * table order, with the common members after the kind's own. A setter casts the node to its type
 * without a check, so a table may be used just for kinds whose nodes are of that type or derive
 * from it. Readers for colours, places and words throw on a wrong value, and the builder logs
 * that.
 */
#include "engine/controls/layout_kinds.h"

#include "engine/controls/controls.h"
#include "engine/controls/scrolling.h"
#include "engine/scene/key_frames.h"
#include "engine/system/files.h"

namespace lumora {

using json = nlohmann::ordered_json;

namespace {

// A member that is set on one type of node.
template <class T, auto set>
void on(node& made, const json& value) {
    set(static_cast<T&>(made), value);
}

// The maker for kinds that need nothing from the file to come into being; their members all arrive
// through setters.
template <class T>
std::unique_ptr<node> plain(const json&) {
    return std::make_unique<T>();
}

// Appends, so a kind's additions are set after the members it shares with others.
std::vector<layout_member> operator+(std::vector<layout_member> some,
                                     const std::vector<layout_member>& more) {
    some.insert(some.end(), more.begin(), more.end());
    return some;
}

// --- values

std::string text_of(const json& value) { return value.is_string() ? value.get<std::string>() : value.dump(); }

// A missing key gives an empty text. A number is written out, so "first": 0 works like "first":
// "0".
std::string text_in(const json& from, const char* key) {
    const auto found = from.find(key);
    return found == from.end() ? "" : text_of(*found);
}

// Filled by the first colour that is given by name and kept until forget_named_colors.
std::optional<json> named_colors;

// A name is looked up once, so its entry in the colours file has to be a "#" value and not another
// name.
color read_color(const json& value) {
    std::string text = value.get<std::string>();
    if (!text.starts_with('#')) {
        // A missing file counts as an empty table. A broken one is discarded without an exception,
        // and then no name is found in it. Unlike layouts, this file is parsed without allowing
        // comments.
        if (!named_colors)
            named_colors = json::parse(files().read("theme/colors.json").value_or("{}"), nullptr, false);
        const auto found = named_colors->find(text);
        if (found == named_colors->end()) throw std::invalid_argument("unknown colour \"" + text + "\"");
        text = found->get<std::string>();
    }
    // The search starts behind the "#". Checking first means parse_color gets nothing but full
    // forms: "#ff8000" has 7 characters and "#ff800080" has 9, while the short "#f80" is refused.
    const bool hexadecimal = text.find_first_not_of("0123456789abcdefABCDEF", 1) == std::string::npos;
    if ((text.size() != 7 && text.size() != 9) || !hexadecimal)
        throw std::invalid_argument("wants \"#rrggbb\" or \"#rrggbbaa\"");
    return parse_color(text);
}

// A single number is used for all four sides, so 12 means the same as [12, 12, 12, 12].
image::nine_slice read_nine(const json& value) {
    if (value.is_number()) {
        const auto all = value.get<float>();
        return {all, all, all, all};
    }
    if (!value.is_array() || value.size() != 4) throw std::invalid_argument("wants n or four numbers");
    return {value[0].get<float>(), value[1].get<float>(), value[2].get<float>(), value[3].get<float>()};
}

// Words have to match exactly, capitals included. Callers name the type themselves, as it can't be
// deduced from a list in braces.
template <class Word>
Word one_of(const json& value, std::initializer_list<std::pair<std::string_view, Word>> words) {
    const auto text = value.get<std::string>();
    for (auto& [word, meant] : words)
        if (word == text) return meant;
    throw std::invalid_argument("unknown word \"" + text + "\"");
}

weight read_weight(const json& value) {
    return one_of<weight>(value, {{"regular", weight::regular}, {"bold", weight::bold}});
}

scroll_view::direction read_direction(const json& value) {
    using way = scroll_view::direction;
    return one_of<way>(value,
                       {{"vertical", way::vertical}, {"horizontal", way::horizontal}, {"both", way::both}});
}

// Shares are reduced to three steps each way: [0.2, 1] becomes left and top, just as "top left"
// does. The comparison with 0.5 is exact, which works because a float holds 0.5 without rounding.
void align_text(label& made, const json& value) {
    const vec2 place = read_place(value);
    made.set_alignment(place.x < 0.5f   ? align::left
                       : place.x > 0.5f ? align::right
                                        : align::centre,
                       place.y < 0.5f   ? align_vertical::bottom
                       : place.y > 0.5f ? align_vertical::top
                                        : align_vertical::centre);
}

void set_line_height(label& made, const json& value) {
    // The style is set as a whole, so it starts from the present one to keep the size and weight
    // set before.
    text_style style = made.style();
    style.line_height = value.get<float>();
    made.set_style(style);
}

// --- nodes that need several members at once

std::unique_ptr<node> make_button(const json& from) {
    // The pictures go in together here, which is why button_members lists them without setters.
    return std::make_unique<button>(text_in(from, "picture"), text_in(from, "pressed"),
                                    text_in(from, "dimmed"));
}

std::unique_ptr<node> make_check_box(const json& from) {
    return std::make_unique<check_box>(text_in(from, "picture"), text_in(from, "checked"));
}

std::unique_ptr<node> make_slider(const json& from) {
    return std::make_unique<slider>(text_in(from, "track"), text_in(from, "filled"), text_in(from, "knob"));
}

// Track and filled part are cut alike.
void slice_slider(slider& made, const json& value) {
    // Relies on the knob's name and on every other child being an image. The builder sets members
    // before it adds "nodes", so no children from the file are among them yet.
    for (auto& part : made.children())
        if (part->name() != "slider_knob") static_cast<image&>(*part).set_nine_slice(read_nine(value));
}

// "cell" is required: without it at() throws and the builder makes no node. "first" counts with
// its first byte alone.
std::unique_ptr<node> make_digits(const json& from) {
    const std::string first = text_in(from, "first");
    return std::make_unique<digit_label>(text_in(from, "picture"), read_extent(from.at("cell")),
                                         first.empty() ? '0' : first[0]);
}

// Takes what belongs together in one call of the box, such as the picture with its slices and its
// focused form. A wrong value in here costs the whole node, while one in a setter costs that
// member.
std::unique_ptr<node> make_edit(const json& from) {
    auto made = std::make_unique<edit_box>();
    made->set_background(text_in(from, "picture"),
                         from.contains("nine") ? read_nine(from["nine"]) : image::nine_slice{},
                         text_in(from, "focused"));
    if (from.contains("font")) made->set_style({from["font"].get<float>()});
    // Both colours are always handed over, so the one the file leaves out has to be filled in with
    // the usual one.
    made->set_colors(
        from.contains("color") ? read_color(from["color"]) : edit_box::usual_text_color,
        from.contains("hint_color") ? read_color(from["hint_color"]) : edit_box::usual_hint_color);
    return made;
}

// --- the tables. Members are set in their order, not in that of the file.

std::vector<layout_member> picture_members() {
    return {
        {"picture", on<image, [](image& made, const json& value) { made.show_picture(text_of(value)); }>},
        {"nine", on<image, [](image& made, const json& value) { made.set_nine_slice(read_nine(value)); }>},
        {"flip", on<image,
                    [](image& made, const json& value) {
                        // Looks for the letters anywhere in the word, so "xy" and "yx" both flip
                        // both ways.
                        const std::string ways = text_of(value);
                        made.set_flipped(ways.find('x') != ways.npos, ways.find('y') != ways.npos);
                    }>},
    };
}

// Builds on the picture members, whose setters cast to image, so a panel has to be an image too.
// The same goes for the kinds further down that reuse this table.
std::vector<layout_member> panel_members() {
    return picture_members() +
           std::vector<layout_member>{
               {"ground",
                on<panel, [](panel& made, const json& value) { made.set_ground(read_color(value)); }>},
               {"clip", on<panel, [](panel& made, const json& value) { made.set_clipping(value); }>},
               {"follow", on<panel, [](panel& made, const json& value) { made.set_follow(value); }>},
           };
}

// The entries without setters keep the builder from reporting members that make_button has used
// already. "font", "weight" and "color" go to the caption.
std::vector<layout_member> button_members() {
    return {
        {"picture", nullptr},
        {"pressed", nullptr},
        {"dimmed", nullptr},
        {"nine", on<button, [](button& made, const json& value) { made.set_nine_slice(read_nine(value)); }>},
        {"text", on<button, [](button& made, const json& value) { made.set_text(text_of(value)); }>},
        {"font", on<button, [](button& made, const json& value) { made.caption().set_font_size(value); }>},
        {"weight",
         on<button, [](button& made, const json& value) { made.caption().set_weight(read_weight(value)); }>},
        {"color",
         on<button, [](button& made, const json& value) { made.caption().set_color(read_color(value)); }>},
        {"caption",
         on<button, [](button& made, const json& value) { made.set_caption_way(read_vec2(value)); }>},
        {"zoom", on<button, [](button& made, const json& value) { made.set_zoom(value); }>},
        {"enabled", on<button, [](button& made, const json& value) { made.set_enabled(value); }>},
    };
}

// "text" stands last, so the letters, the line height and the widest width are settled when it
// arrives. "outline" and "shadow" are arrays, and a missing element throws instead of being filled
// in.
std::vector<layout_member> text_members() {
    return {
        {"font", on<label, [](label& made, const json& value) { made.set_font_size(value); }>},
        {"weight", on<label, [](label& made, const json& value) { made.set_weight(read_weight(value)); }>},
        {"widest", on<label, [](label& made, const json& value) { made.set_widest(value); }>},
        {"line", on<label, set_line_height>},
        {"align", on<label, align_text>},
        {"outline",
         on<label,
            [](label& made, const json& value) { made.set_outline(read_color(value.at(0)), value.at(1)); }>},
        {"shadow", on<label,
                      [](label& made, const json& value) {
                          made.set_shadow(read_color(value.at(0)), {value.at(1), value.at(2)});
                      }>},
        {"text", on<label, [](label& made, const json& value) { made.set_text(text_of(value)); }>},
    };
}

// The first six are used up by make_edit. "text" comes last but is neither cut to "longest" nor
// filtered by "mode", because set_text takes it as it stands. Switches need true or false:
// "secret": 1 throws and is not taken for true.
std::vector<layout_member> edit_members() {
    return {
        {"picture", nullptr},
        {"focused", nullptr},
        {"nine", nullptr},
        {"font", nullptr},
        {"color", nullptr},
        {"hint_color", nullptr},
        {"mode", on<edit_box,
                    [](edit_box& made, const json& value) {
                        using mode = edit_box::mode;
                        made.set_mode(one_of<mode>(value, {{"any", mode::any},
                                                           {"numeric", mode::numeric},
                                                           {"several_lines", mode::several_lines}}));
                    }>},
        {"longest", on<edit_box, [](edit_box& made, const json& value) { made.set_longest(value); }>},
        {"secret", on<edit_box, [](edit_box& made, const json& value) { made.set_secret(value); }>},
        {"centred", on<edit_box, [](edit_box& made, const json& value) { made.set_centred(value); }>},
        {"capitals", on<edit_box, [](edit_box& made, const json& value) { made.set_capitals(value); }>},
        {"hint", on<edit_box, [](edit_box& made, const json& value) { made.set_hint(text_of(value)); }>},
        {"text", on<edit_box, [](edit_box& made, const json& value) { made.set_text(text_of(value)); }>},
    };
}

const std::vector<layout_kind>& kinds() {
    using members = std::vector<layout_member>;
    // Cast to scroll_view, so list and reuse_list can share it just because they are scroll views
    // as well. It is defined ahead of the table that copies it.
    static const members direction = {{"direction", on<scroll_view, [](scroll_view& made, const json& value) {
                                           made.set_direction(read_direction(value));
                                       }>}};
    // Built at the first call and never changed, so pointers to its entries stay good until the
    // program ends. "use" is missing on purpose of the builder, which handles that word before it
    // looks here.
    static const std::vector<layout_kind> all = {
        {"node", plain<node>, {}},
        {"panel", plain<panel>, panel_members()},
        {"image", plain<image>, picture_members()},
        {"button", make_button, button_members()},
        {"label", plain<label>, text_members()},
        {"digits",
         make_digits,
         {{"picture", nullptr},
          {"cell", nullptr},
          {"first", nullptr},
          {"text",
           on<digit_label, [](digit_label& made, const json& value) { made.set_text(text_of(value)); }>}}},
        {"check_box",
         make_check_box,
         {{"picture", nullptr},
          {"checked", nullptr},
          {"nine",
           on<check_box, [](check_box& made, const json& value) { made.set_nine_slice(read_nine(value)); }>},
          {"on", on<check_box, [](check_box& made, const json& value) { made.set_checked(value); }>}}},
        {"slider",
         make_slider,
         {{"track", nullptr},
          {"filled", nullptr},
          {"knob", nullptr},
          {"nine", on<slider, slice_slider>},
          {"percent", on<slider, [](slider& made, const json& value) { made.set_percent(value); }>}}},
        {"bar", plain<loading_bar>,
         picture_members() +
             members{
                 {"percent",
                  on<loading_bar, [](loading_bar& made, const json& value) { made.set_percent(value); }>}}},
        {"radial", plain<radial_progress>,
         picture_members() +
             members{{"percent", on<radial_progress, [](radial_progress& made,
                                                        const json& value) { made.set_percent(value); }>}}},
        {"edit", make_edit, edit_members()},
        {"list", plain<list_view>,
         panel_members() + direction +
             members{
                 {"gap", on<list_view, [](list_view& made, const json& value) { made.set_gap(value); }>}}},
        {"scroll", plain<scroll_view>,
         panel_members() + direction +
             members{
                 {"content",
                  on<scroll_view, [](scroll_view& made,
                                     const json& value) { made.set_content_size(read_extent(value)); }>}}},
        {"reuse_list", plain<reuse_list>, panel_members() + direction},
    };
    return all;
}

}  // namespace

// Null means an unknown word; the builder reports it and leaves out the node with all its
// children.
const layout_kind* find_layout_kind(std::string_view word) {
    for (auto& kind : kinds())
        if (kind.word == word) return &kind;
    return nullptr;
}

// Set after the kind's own members, and just those that the kind does not list itself. A label has
// no "color" of its own and gets this one; a button and an edit do not.
const std::vector<layout_member>& common_layout_members() {
    static const std::vector<layout_member> all = {
        {"tag", [](node& made, const json& value) { made.set_tag(value); }},
        {"scale", [](node& made, const json& value) { made.set_scale(read_vec2(value)); }},
        {"rotate", [](node& made, const json& value) { made.set_rotation(value); }},
        {"opacity", [](node& made, const json& value) { made.set_opacity(value); }},
        {"color", [](node& made, const json& value) { made.set_color(read_color(value)); }},
        {"visible", [](node& made, const json& value) { made.set_visible(value); }},
        {"touch", [](node& made, const json& value) { made.set_touchable(value); }},
    };
    return all;
}

// The list has to be tested first, because it is a scroll view too and would otherwise get its
// items past push. Items of a list follow each other, so their z is not used.
void adopt_in_layout(node& parent, std::unique_ptr<node> child, int z_order) {
    if (auto* list = dynamic_cast<list_view*>(&parent))
        list->push(std::move(child));
    else if (auto* view = dynamic_cast<scroll_view*>(&parent))
        view->content().adopt(std::move(child), z_order);
    else
        parent.adopt(std::move(child), z_order);
}

// Called when all children are built. Other parents need nothing more at that point.
void settle_children(node& parent) {
    if (auto* list = dynamic_cast<list_view*>(&parent)) list->arrange();
}

// Starts in the middle, and each word moves one direction: "left" gives {0, 0.5} and "top right"
// gives {1, 1}. "centre" changes nothing, and of two words for the same direction the later one
// counts. Anything but a string is read as a pair of shares.
vec2 read_place(const json& value) {
    if (!value.is_string()) return read_vec2(value);
    vec2 place{0.5f, 0.5f};
    std::istringstream words(value.get<std::string>());
    for (std::string word; words >> word;) {
        if (word == "left")
            place.x = 0;
        else if (word == "right")
            place.x = 1;
        else if (word == "bottom")
            place.y = 0;
        else if (word == "top")
            place.y = 1;
        else if (word != "centre")
            throw std::invalid_argument("unknown place \"" + word + "\"");
    }
    return place;
}

extent read_extent(const json& value) {
    const vec2 both = read_vec2(value);
    return {both.x, both.y};
}

// load_layout calls this first, so a changed colours file takes effect with the next layout.
void forget_named_colors() { named_colors.reset(); }

}  // namespace lumora
