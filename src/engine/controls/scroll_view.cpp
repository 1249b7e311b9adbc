/*
 * Moves a content node about inside a clipped panel, by finger, wheel or code. `moved` is the
 * offset, and move_to() is the one place that changes it while the view is in use: it has the
 * virtual moved_to() place the content and then tells the listener. A finger goes through press(),
 * pull() and let_go(), which either swings back from beyond an end or lets run_on() carry the
 * movement further. Glides are actions run on the content, with their id in `gliding`, and
 * whatever takes hold of the view stops them first.
 */
#include "engine/controls/scrolling.h"
#include "engine/scene/action.h"
#include "engine/scene/touches.h"
#include "engine/screen.h"
#include "engine/system/clock.h"

namespace lumora {

namespace {

constexpr auto content_name = "scroll_content";
constexpr float clear_move = 12;  // a finger is never quite still
constexpr float told_pull = 45;   // beyond an end
constexpr float farthest_swing = 60;
constexpr float notch = 100;
constexpr double swing_seconds = 0.25;
constexpr double speed_span = 0.05;  // what counts for the speed at a release
constexpr double shortest_span = 0.008;

}  // namespace

scroll_view::scroll_view() {
    set_clipping(true);
    set_touchable(true);
}

scroll_view::scroll_view(extent size, direction way) : scroll_view() {
    ways = way;
    set_size(size);
}

node& scroll_view::content() {
    // Found by name each time instead of through a kept pointer, so there is none to mend in a
    // copy.
    if (node* made = child(content_name)) return *made;
    node& made = add<node>();
    made.set_name(content_name);
    made.set_size(size());
    return made;
}

bool scroll_view::has_content() const { return child(content_name) != nullptr; }

void scroll_view::set_content_size(extent size) {
    content().set_size(size);
    // Under a finger the offset may stay beyond an end; let_go() sees to it later.
    if (held)
        moved_to(moved);
    else
        move_to(inside(moved));
}

void scroll_view::set_size(extent size) {
    panel::set_size(size);
    // The content hangs from the view's upper edge, so a new height shifts it although the offset
    // is the same.
    if (has_content()) moved_to(moved);
}

vec2 scroll_view::greatest_offset() const {
    const node* inner = child(content_name);
    if (!inner) return {};
    return {std::max(0.f, inner->size().width - size().width),
            std::max(0.f, inner->size().height - size().height)};
}

vec2 scroll_view::inside(vec2 offset) const {
    const vec2 most = greatest_offset();
    return {std::clamp(offset.x, 0.f, most.x), std::clamp(offset.y, 0.f, most.y)};
}

void scroll_view::moved_to(vec2 offset) {
    node& inner = content();
    // With y pointing up, a view of 300 and a content of 1000 give -700 at offset 0, where the
    // upper edges meet, and 0 at offset 700, where the lower ones do.
    inner.set_position({-offset.x, size().height - inner.size().height + offset.y});
}

// Every change goes through here.
void scroll_view::move_to(vec2 offset) {
    const bool is_new = offset != std::exchange(moved, offset);
    moved_to(moved);
    // Called through a copy, as the listener may set another one with on_scroll() while it runs.
    if (const auto call = scrolled; call && is_new) call();
}

void scroll_view::set_offset(vec2 offset) {
    stop_gliding();
    move_to(offset);
    if (!held) swing_back();
}

void scroll_view::scroll_to(vec2 to, double seconds) {
    stop_gliding();
    const vec2 from = moved;
    node& inner = content();
    const action way = progress(seconds, 0, 1, [=, this](node&, float share) {
                           move_to(from + (to - from) * share);
                       }).eased(ease::cubic_out);
    // `gliding` is cleared before swing_back(), whose scroll_to() would otherwise stop the very
    // sequence that is still running this step.
    gliding = inner.run(sequence(way, call([this] {
                                     gliding = 0;
                                     swing_back();
                                 })));
}

void scroll_view::stop_gliding() {
    if (gliding) content().stop(std::exchange(gliding, 0));
}

void scroll_view::swing_back() {
    if (inside(moved) != moved) scroll_to(inside(moved), swing_seconds);
}

void scroll_view::on_scroll(std::function<void()> call) { scrolled = std::move(call); }
void scroll_view::on_over_pull(std::function<void(int)> call) { over_pulled = std::move(call); }

// A mouse may have one wheel only, for lists that go sideways too.
void scroll_view::turn(vec2 notches) {
    const float way = notch * (sideways() ? notches.x - notches.y : -notches.y);
    const vec2 before = moved;
    set_offset(inside(moved + (sideways() ? vec2{way, 0} : vec2{0, way})));
    // Only a notch that moved nothing counts as a pull: from 650 of 700 the first one goes to 700
    // and the next one tells 1.
    if (const auto call = over_pulled; call && way != 0 && moved == before) call(way < 0 ? -1 : 1);
}

// --- the finger

bool scroll_view::takes_over(const touch& what) {
    if (what.phase == touch::began) {
        const bool was_moving = gliding != 0;  // then the press only stops it
        stop_gliding();
        return was_moving;
    }
    if (what.phase != touch::moved) return false;
    const vec2 way = what.at - the_screen().heard_finger().pressed_at;
    // A view of one direction wants more than clear_move along its way and more than across it: a
    // move of (10, 15) starts a vertical view, not a horizontal one.
    const float across = std::abs(way.x), along = std::abs(way.y);
    const bool clear = ways == direction::both         ? std::max(across, along) > clear_move
                       : ways == direction::horizontal ? across > clear_move && across > along
                                                       : along > clear_move && along > across;
    if (!clear || (!bounces && greatest_offset() == vec2{})) return false;
    // The next move then goes to press() instead of pull(), so the content starts from where the
    // finger is now and does not jump by the distance already covered.
    held = false;  // by a finger that only lay there
    return true;
}

void scroll_view::touched(const touch& what) {
    // A move without a hold is a finger taken over from a row, and begins like a press. All other
    // phases let go.
    if (what.phase == touch::moved && held)
        pull(what.at);
    else if (what.phase == touch::began || what.phase == touch::moved)
        press(what.at);
    else
        let_go();
    panel::touched(what);
}

void scroll_view::press(vec2 at) {
    stop_gliding();
    held = true;
    last_at = at;
    recent = before_recent = {at, the_clock().now()};
}

// What a finger that moves so far in the window adds to the offset.
vec2 scroll_view::way_between(vec2 from, vec2 to) const {
    // Both points are converted before they are subtracted, so the way is in the view's own units.
    // A finger going up raises y and has to raise the offset too, hence the minus.
    const vec2 way = from_window(from) - from_window(to);
    return {ways == direction::vertical ? 0 : way.x, ways == direction::horizontal ? 0 : -way.y};
}

void scroll_view::pull(vec2 to) {
    vec2 way = way_between(last_at, to);
    last_at = to;
    // Two samples at least speed_span apart, so that the speed at the release is not taken from
    // the last tiny move alone.
    if (const double now = the_clock().now(); now - recent.time >= speed_span)
        before_recent = std::exchange(recent, {to, now});

    // Half as far beyond an end, as if on a spring.
    if (inside(moved + way) != moved + way) way = way * 0.5f;
    // From offset 0, a finger that pulls 40 beyond the start gets to -20; without bounce it stays
    // at 0.
    move_to(bounces ? moved + way : inside(moved + way));
}

void scroll_view::let_go() {
    if (!std::exchange(held, false)) return;
    const vec2 beyond = moved - inside(moved);
    if (beyond != vec2{}) {
        const float far = sideways() ? beyond.x : beyond.y;
        swing_back();
        // As pulls beyond an end are halved, a finger has to go more than 90 past it to be told.
        if (const auto call = over_pulled; call && std::abs(far) > told_pull) call(far < 0 ? -1 : 1);
        return;
    }
    run_on();
}

// Goes on as fast as the finger was and slows down; an end catches it softly.
void scroll_view::run_on() {
    // A finger that rested before the release has an old sample, and a span above 0.2 seconds ends
    // it here.
    const double span = the_clock().now() - before_recent.time;
    // Moves that a slow frame has kept waiting come all at once, and tell nothing of their speed.
    if (span < shortest_span || span > 4 * speed_span) return;
    // The way is what the finger would cover in 0.4 seconds: 60 in 0.1 seconds make 240.
    const vec2 way = way_between(before_recent.at, last_at) * static_cast<float>(0.4 / span);
    const float whole = std::hypot(way.x, way.y);
    // Also keeps the division by `whole` below from meeting 0.
    if (whole < clear_move) return;

    const vec2 wanted = moved + way, most = inside(wanted);
    const float over = distance(wanted, most);
    const vec2 target =
        bounces && over > 0 ? most + (wanted - most) * std::min(1.f, farthest_swing / over) : most;
    // cubic_out starts at three times its mean speed, so 240 in 1.2 seconds begins with the
    // finger's 600 a second. A way cut short by an end takes less time in proportion, which keeps
    // that speed, down to 0.15 seconds. If the target lies beyond the end, scroll_to() swings back
    // from there.
    scroll_to(target, std::max(0.15, 1.2 * distance(moved, target) / whole));
}

void scroll_view::on_exit() {
    // The release may not reach a view that has left the scene, and a hold left over would keep
    // set_offset() from swinging back.
    held = false;
    panel::on_exit();
}

// The listeners, the hold and a running glide are not taken over, so a copy has to be given its
// own on_scroll() and on_over_pull().
void scroll_view::look_like(const scroll_view& other) {
    panel::look_like(other);
    ways = other.ways;
    bounces = other.bounces;
    moved = other.moved;
}

std::unique_ptr<node> scroll_view::copy() const {
    auto made = std::make_unique<scroll_view>();
    made->look_like(*this);
    return made;
}

}  // namespace lumora
