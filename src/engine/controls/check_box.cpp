/*
 * Flips between an empty and a marked picture when a touch ends. The state changes first, then the
 * image's own touch handling runs, and the change handler comes last, so both meet the new state.
 */
#include "engine/controls/controls.h"

namespace lumora {

check_box::check_box() { set_touchable(true); }

check_box::check_box(const std::string& empty, const std::string& checked) : check_box() {
    set_pictures(empty, checked);
}

void check_box::set_pictures(const std::string& empty, const std::string& checked) {
    show_picture(empty);
    marked = checked;
}

void check_box::set_checked(bool yes) {
    on = yes;
    // Qualified because the handler member `changed` hides the node's method of that name.
    node::changed();
}

void check_box::on_change(std::function<void(bool)> call) { changed = std::move(call); }

void check_box::touched(const touch& what) {
    if (what.phase == touch::ended) set_checked(!on);
    const auto call = changed;
    image::touched(what);
    if (what.phase == touch::ended && call) call(on);
}

void check_box::draw(canvas& to) {
    if (!on) return image::draw(to);
    // The marked frame is lent to image::draw() for one drawing; show_picture()'s frame stays the
    // resting one.
    const frame empty = std::exchange(what, pictures().find(marked));
    image::draw(to);
    what = empty;
}

// The copy keeps the mark but not the change handler.
std::unique_ptr<node> check_box::copy() const {
    auto made = std::make_unique<check_box>();
    made->look_like(*this);
    made->marked = marked;
    made->on = on;
    return made;
}

}  // namespace lumora
