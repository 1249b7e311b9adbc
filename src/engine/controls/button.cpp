/*
 * Keeps the state of a press and derives the look from it when drawing. touched() records whether
 * the button is held and calls the click handler. draw() then picks the picture, and draw_branch()
 * adds caption place, zoom and fading. The caption is a child found by its name, so a button
 * without text has none.
 */
#include "engine/controls/controls.h"
#include "engine/drawing/canvas.h"

namespace lumora {

namespace {

constexpr auto caption_name = "button_caption";

}  // namespace

button::button() { set_touchable(true); }

button::button(const std::string& normal, const std::string& pressed, const std::string& dimmed) : button() {
    set_pictures(normal, pressed, dimmed);
}

void button::set_pictures(const std::string& normal, const std::string& pressed, const std::string& dimmed) {
    show_picture(normal);
    pressed_picture = pressed;
    dimmed_picture = dimmed;
}

// Looked up anew each time, so no stored pointer can dangle; null while there is no caption.
label* button::words() const { return dynamic_cast<label*>(child(caption_name)); }

label& button::caption() {
    if (label* made = words()) return *made;
    auto& made = add<label>();
    // The name has to be set first, since place_caption() finds the label by it.
    made.set_name(caption_name);
    place_caption();
    return made;
}

void button::set_text(std::string text) { caption().set_text(std::move(text)); }

void button::set_caption_way(vec2 way) {
    caption_way = way;
    place_caption();
}

void button::place_caption() {
    label* shown = words();
    if (!shown) return;
    // Only a pressed picture sinks the face; a button that merely zooms keeps its caption in
    // place. With the middle at y 30 and a way of (0, 4), the caption lies at 34, and at 26 while
    // sunk.
    const bool sunk = looks_pressed() && !pressed_picture.empty();
    const vec2 middle{size().width / 2, size().height / 2};
    const vec2 place = sunk ? middle - caption_way : middle + caption_way;
    // Each drawing comes through here, so a caption already in place is left alone.
    if (shown->position() != place) shown->set_position(place);
}

void button::set_size(extent size) {
    image::set_size(size);
    place_caption();
}

void button::on_click(std::function<void()> call) { clicked = std::move(call); }
void button::set_zoom(float share) { zoom = share; }

void button::set_enabled(bool yes) {
    set_touchable(yes);
    set_dimmed(!yes);
}

void button::set_dimmed(bool yes) {
    is_dimmed = yes;
    changed();
}

void button::touched(const touch& what) {
    // Settled before the handlers run, so they already find the button released when a press ends.
    is_held = what.phase == touch::began || what.phase == touch::moved;
    if (what.phase != touch::moved) changed();
    const auto call = clicked;  // the handler may replace it, or end the button
    image::touched(what);
    if (what.phase == touch::ended && call) call();
}

void button::draw(canvas& on) {
    // Dimmed outranks pressed. An empty name means there is no other picture, and the normal one
    // is drawn.
    const std::string& other = is_dimmed ? dimmed_picture : looks_pressed() ? pressed_picture : "";
    if (other.empty()) return image::draw(on);
    // image::draw() paints the frame in `what`, so the other picture is lent to it for one drawing
    // and the normal one put back.
    const frame normal = std::exchange(what, pictures().find(other));
    image::draw(on);
    what = normal;
}

void button::draw_branch(canvas& on) {
    // touched() doesn't move the caption, so a change between pressed and released takes effect
    // here.
    place_caption();
    if (looks_pressed() && zoom != 0) {
        const float factor = 1 + zoom;
        // The shift keeps the middle fixed: at width 100 and zoom -0.1, x = 50 lands on 0.9 * 50 +
        // 5 = 50.
        on.adjust({factor, 0, 0, factor, -zoom * size().width / 2, -zoom * size().height / 2}, 1);
    }
    if (is_dimmed && dimmed_picture.empty()) on.adjust({}, 0.65f);  // and can still be read
    image::draw_branch(on);
}

// The click handler stays behind, so a copy needs its own on_click().
std::unique_ptr<node> button::copy() const {
    auto made = std::make_unique<button>();
    made->look_like(*this);
    made->pressed_picture = pressed_picture;
    made->dimmed_picture = dimmed_picture;
    made->caption_way = caption_way;
    made->zoom = zoom;
    made->is_dimmed = is_dimmed;
    return made;
}

}  // namespace lumora
