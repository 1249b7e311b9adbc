/*
 * A text input node that holds its text as UTF-8 and draws the cursor and the underline of
 * unfinished input itself. Touches, keys, insert and compose change typed, cursor or unfinished
 * and then call refresh, which sets the label anew, shifts it and works out cursor_foot and
 * last_foot for drawing. The cursor is a byte offset into typed that has to lie on a character
 * boundary, so it moves by next_sign and previous_sign. Typing lies between focus and leave, and
 * leave takes over what is still unfinished.
 */
#include "engine/controls/controls.h"
#include "engine/drawing/canvas.h"
#include "engine/drawing/fonts.h"
#include "engine/scene/action.h"
#include "engine/screen.h"
#include "engine/system/letters.h"

namespace lumora {

namespace {

constexpr auto ground_name = "edit_ground", window_name = "edit_window";
constexpr float margin = 20;
constexpr float overhang = 3;  // of letters and the cursor into the margin
constexpr double blink_seconds = 0.5;
constexpr float cursor_width = 3;
constexpr color cursor_color{30, 117, 97};

// --- characters of UTF-8 texts

int count(std::string_view text) { return static_cast<int>(characters(text).size()); }

std::size_t next_sign(std::string_view text, std::size_t at) {
    std::string_view rest = text.substr(at);
    return rest.empty() ? at : at + take_letter(rest).size();
}

// Goes back one byte and then over continuation bytes, which look like 10xxxxxx. Behind a two-byte
// "é" 2 becomes 1 and then 0; at 0 it stays.
std::size_t previous_sign(std::string_view text, std::size_t at) {
    if (at > 0) --at;
    while (at > 0 && (text[at] & 0xc0) == 0x80) --at;
    return at;
}

// A count of zero or less gives an empty view. insert relies on this when set_text has put in more
// characters than longest.
std::string_view first_characters(std::string_view text, int count) {
    std::size_t end = 0;
    while (count-- > 0 && end < text.size()) end = next_sign(text, end);
    return text.substr(0, end);
}

}  // namespace

// The label has to stay the window's first child, because words() finds it by its place and casts
// it unchecked. Its anchor is the upper left, so refresh places the text by its top edge.
edit_box::edit_box() {
    set_anchor({0.5f, 0.5f});
    set_touchable(true);
    // Text never lies on the frame.
    auto& window = add<panel>();
    window.set_name(window_name);
    window.set_position({margin - overhang, 0});
    window.set_clipping(true);
    window.add<label>().set_anchor({0, 1});
}

edit_box::edit_box(extent size, const std::string& background) : edit_box() {
    set_background(background);
    set_size(size);
}

// Null in a copy that has not got its children yet.
label* edit_box::words() const {
    const node* window = child(window_name);
    return window ? static_cast<label*>(window->children()[0].get()) : nullptr;
}

void edit_box::set_background(const std::string& usual, image::nine_slice corners,
                              const std::string& focused) {
    if (node* old = child(ground_name)) old->remove();
    picture = usual;
    focused_picture = focused;
    if (picture.empty()) return;
    auto ground = std::make_unique<image>(picture);
    ground->set_name(ground_name);
    ground->set_nine_slice(corners);
    ground->set_anchor({0, 0});
    // The ground is not a child yet, so set_size does not reach it and the next line has to size
    // it.
    if (size() == extent{}) set_size(ground->size());
    ground->set_size(size());
    adopt(std::move(ground), -1);
    show_ground();
}

void edit_box::show_ground() {
    if (node* ground = child(ground_name); ground && !focused_picture.empty())
        static_cast<image*>(ground)->show_picture(is_focused ? focused_picture : picture, true);
}

void edit_box::set_size(extent size) {
    node::set_size(size);
    if (node* ground = child(ground_name)) ground->set_size(size);
    // A box 300 wide gets a window of 300 - 2 * 17 = 266: the 260 between the margins and 3 more
    // on either side.
    if (node* window = child(window_name))
        window->set_size({std::max(0.f, size.width - 2 * (margin - overhang)), size.height});
    refresh();
}

// Takes the text as it stands: neither the mode nor longest is applied, and no notice goes out.
void edit_box::set_text(std::string text) {
    typed = std::move(text);
    cursor = typed.size();
    refresh();
}

void edit_box::set_hint(std::string text) {
    hint = std::move(text);
    refresh();
}

void edit_box::set_style(text_style style) {
    letters = style;
    refresh();
}

void edit_box::set_colors(color text, color for_hint) {
    text_color = text;
    hint_color = for_hint;
    refresh();
}

void edit_box::set_mode(mode which) {
    how = which;
    refresh();
}

void edit_box::set_secret(bool yes) {
    secret = yes;
    refresh();
}

void edit_box::set_centred(bool yes) {
    centred = yes;
    refresh();
}

void edit_box::set_capitals(bool yes) { capitals = yes; }
void edit_box::set_longest(int characters) { longest = characters; }
void edit_box::on_notice(std::function<void(notice)> call) { told = std::move(call); }

void edit_box::tell(notice what) {
    // The copy keeps the function alive while it runs, even if it replaces told through on_notice.
    if (const auto call = told) call(what);
}

// --- being typed into

void edit_box::focus() {
    if (is_focused || !running()) return;
    is_focused = true;
    the_screen().set_focus(this);
    show_ground();
    refresh();
    tell(notice::began);
}

void edit_box::leave() {
    if (!is_focused) return;
    // insert clears unfinished before it reads its argument, hence the copy. It also ends in a
    // refresh that starts the blinking again while the box is focused, so the actions are stopped
    // after it.
    if (!unfinished.empty()) insert(std::string(unfinished));  // what the player sees is what he means
    is_focused = cursor_lit = false;
    words()->stop_actions();
    // Another node may have the focus by now, and it must keep it.
    if (the_screen().focus() == this) the_screen().set_focus(nullptr);
    show_ground();
    refresh();
    tell(notice::ended);
}

void edit_box::on_exit() { leave(); }

void edit_box::touched(const touch& what) {
    if (what.phase == touch::ended) {
        focus();
        put_cursor(from_window(what.at));
    }
    node::touched(what);
}

// These are string comparisons: a single digit lies between "0" and "9", while a multi-byte
// character begins with a higher byte and is refused. The other modes refuse control characters,
// except line breaks in several_lines.
bool edit_box::takes(std::string_view letter) const {
    if (how == mode::numeric) return letter >= "0" && letter <= "9";
    return is_sound(letter) && (letter >= " " || (letter == "\n" && how == mode::several_lines));
}

void edit_box::insert(std::string_view text) {
    unfinished.clear();
    std::string fitting;
    while (!text.empty()) {
        const std::string_view letter = take_letter(text);
        if (!takes(letter)) continue;
        if (capitals && letter >= "a" && letter <= "z")
            fitting += char(letter[0] - 'a' + 'A');
        else
            fitting += letter;
    }
    // The limit counts characters, not bytes, and 0 means none. With longest 8 and 6 characters
    // typed, 2 of 5 new ones go in.
    if (longest > 0) fitting = first_characters(fitting, longest - count(typed));
    typed.insert(cursor, fitting);
    cursor += fitting.size();
    refresh();
    if (!fitting.empty()) tell(notice::changed);
}

void edit_box::key(std::string_view name) {
    if (name == "left") cursor = previous_sign(typed, cursor);
    if (name == "right") cursor = next_sign(typed, cursor);
    if (name == "home") cursor = 0;
    if (name == "end") cursor = typed.size();
    if (name == "return") {
        if (how == mode::several_lines) return insert("\n");
        tell(notice::returned);
        return leave();
    }
    // Keys that move the cursor arrive here with from equal to to, so nothing is erased and no
    // notice goes out. Backspace behind a leading "é" gives 0 and 2, and both bytes go.
    const std::size_t from = name == "backspace" ? previous_sign(typed, cursor) : cursor;
    const std::size_t to = name == "delete" ? next_sign(typed, cursor) : cursor;
    typed.erase(from, to - from);
    cursor = from;
    refresh();
    if (from != to) tell(notice::changed);
}

void edit_box::compose(std::string_view text) {
    unfinished = text;
    refresh();
}

// --- being seen

std::string edit_box::as_shown(std::string_view part) const {
    if (!secret) return std::string(part);
    std::string dots;
    // A dot has more bytes than the letter it often stands for, so offsets into typed do not fit
    // the shown text. Places are measured by passing the part before them through here.
    for (int i = count(part); i > 0; --i) dots += "●";
    return dots;
}

float edit_box::wrap_width() const {
    // 0 stands for no wrapping, so a box that wraps keeps at least 1 however narrow it is.
    return how == mode::several_lines ? std::max(1.f, size().width - 2 * margin) : 0;
}

// Where the cursor stands after so much of the text, from the text's upper left.
vec2 edit_box::end_of(const std::string& text) const {
    const auto lines = fonts().set(text, letters, wrap_width());
    // y grows upwards, so the foot of the last line lies at minus the height of all lines. An
    // empty text has to give one line too.
    return {lines.back().width, -measure_text(lines, letters).height};
}

void edit_box::refresh() {
    if (!words()) return;
    label& text = *words();
    const bool empty = typed.empty() && unfinished.empty();
    const std::string left = as_shown(typed.substr(0, cursor) + unfinished);
    text.set_style(letters);
    text.set_color(empty ? hint_color : text_color);
    text.set_text(empty ? hint : left + as_shown(typed.substr(cursor)));
    text.set_area({wrap_width(), 0});

    // What is too long moves so that the cursor stays in sight.
    const vec2 end = end_of(left);
    const bool wraps = how == mode::several_lines;
    // In a box 300 wide 260 fit. A cursor 310 into the text moves it 50 to the left and stands at
    // 20 + 310 - 50 = 280, on the right margin.
    const float too_far = wraps ? 0 : std::max(0.f, end.x - (size().width - 2 * margin));
    const float too_deep = wraps ? std::max(0.f, -end.y - (size().height - 2 * margin)) : 0;
    // end.y is negative: with a height of 60 and a line of 24 the top is (60 + 24) / 2 = 42, and
    // the line fills 18 to 42 around the middle.
    const float top = wraps ? size().height - margin : (size().height - end.y) / 2;
    const float spare = centred && !wraps ? std::max(0.f, size().width - 2 * margin - text.size().width) : 0;
    text.set_position({overhang + spare / 2 - too_far, top + too_deep});
    cursor_foot = text_place() + end;
    last_foot = unfinished.empty() ? cursor_foot : text_place() + end_of(as_shown(typed.substr(0, cursor)));
    if (is_focused) blink();
}

// Lit at once whenever something has moved, and every other half second from then on.
void edit_box::blink() {
    words()->stop_actions();
    // The action flips this before its first wait, so it has to start from false to be lit first.
    cursor_lit = false;
    words()->run(for_ever(sequence(call([this] {
                                       const decoration calm;
                                       cursor_lit = !cursor_lit;
                                       unseen_changes::note();
                                   }),
                                   wait(blink_seconds))));
}

// Each place takes as long to find as the text before it is, so only a few are looked at.
void edit_box::put_cursor(vec2 at) {
    std::vector<std::size_t> ends{0};
    while (ends.back() < typed.size()) ends.push_back(next_sign(typed, ends.back()));
    const auto place = [this](std::size_t end) { return end_of(as_shown(typed.substr(0, end))); };

    const float line = -place(0).y;
    vec2 wanted = at - text_place();
    // A touch above or below the text counts as one on the middle of its first or last line.
    wanted.y = std::clamp(wanted.y, place(typed.size()).y + line / 2, -line / 2);
    // Holds for places on lines above the touch and for those left of it on its own line. They
    // form the front of ends, so a binary search finds the border.
    const auto next = std::ranges::partition_point(ends, [&](std::size_t end) {
        const vec2 before = place(end);
        return before.y > wanted.y || (before.y + line > wanted.y && before.x < wanted.x);
    });
    // The right line first, then the right letter.
    const auto far = [&](std::size_t end) {
        const vec2 off = place(end) - wanted;
        return 1000 * std::abs(off.y + line / 2) + std::abs(off.x);
    };
    cursor = next == ends.end() ? typed.size() : *next;
    // With places at 40 and 52 and a touch at 44, next is 52, but 40 is nearer by 4 to 8 and wins.
    if (next != ends.begin() && far(next[-1]) < far(cursor)) cursor = next[-1];
    refresh();
}

vec2 edit_box::text_place() const { return words()->parent()->position() + words()->position(); }

rect edit_box::cursor_place() const {
    const vec2 foot = cursor_foot + vec2{0, letters.size / 8};
    // Both corners are converted, so a scale between box and window goes into the size as well.
    const vec2 corner = to_window(foot), opposite = to_window(foot + vec2{cursor_width, letters.size});
    return {corner, {opposite.x - corner.x, opposite.y - corner.y}};
}

void edit_box::draw_branch(canvas& on) {
    // The children come first, so that the cursor and the underline lie over the text.
    node::draw_branch(on);
    if (!unfinished.empty()) underline(on);
    if (cursor_lit)
        on.fill({cursor_foot + vec2{0, letters.size / 8}, {cursor_width, letters.size}}, cursor_color);
}

// Where it goes over several lines, the last one.
void edit_box::underline(canvas& on) const {
    const bool one_line = last_foot.y == cursor_foot.y;
    // The start may have been shifted out of sight on the left; the line then begins at the
    // margin.
    const float from = one_line ? std::max(last_foot.x, margin) : margin;
    on.fill({{from, cursor_foot.y}, {cursor_foot.x - from, 2}}, text_color);
}

// Focus, unfinished text and the listener are not handed on, so a copy starts idle. A new setting
// has to be added here by hand.
std::unique_ptr<node> edit_box::copy() const {
    auto made = std::make_unique<edit_box>();
    made->remove_children();  // they come as copies too
    made->picture = picture;
    made->focused_picture = focused_picture;
    made->typed = typed;
    made->hint = hint;
    made->cursor = cursor;
    made->letters = letters;
    made->text_color = text_color;
    made->hint_color = hint_color;
    made->how = how;
    made->longest = longest;
    made->secret = secret;
    made->centred = centred;
    made->capitals = capitals;
    return made;
}

}  // namespace lumora
