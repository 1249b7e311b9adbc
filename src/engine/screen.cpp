#include "engine/screen.h"

#include <SDL.h>

#include "engine/browser.h"
#include "engine/controls/controls.h"
#include "engine/controls/scrolling.h"
#include "engine/engine.h"
#include "engine/scene/events.h"
#include "engine/scene/touches.h"
#include "engine/scene/tree.h"
#include "engine/system/clock.h"
#include "engine/system/ended_by.h"
#include "engine/system/guard.h"
#include "engine/system/io.h"
#include "engine/system/log.h"
#include "engine/window.h"

namespace lumora {

namespace {

screen* current = nullptr;

constexpr double never = std::numeric_limits<double>::infinity();
constexpr double standstill = 0.5;

double machine_time() {
    return std::chrono::duration<double>(std::chrono::steady_clock::now().time_since_epoch()).count();
}

}  // namespace

// For as long as somebody is told what the player does.
struct screen::telling {
    explicit telling(int& heard) : heard(heard) { ++heard; }
    ~telling() { --heard; }
    int& heard;
};

struct screen::state {
    struct wanted_picture {
        std::filesystem::path into;
        std::function<void(bool)> done;
    };

    extent pixels{1280, 720};
    extent units{1280, 720};
    std::unique_ptr<node> running;
    std::unique_ptr<node> next;
    touches fingers;
    double awake_by = never;  // on a clock that stops while the machine sleeps
    int heard = 0;            // touches and keys that are being told
    handle<edit_box> field;   // has the focus
    std::string copied;       // the clipboard where there is no window
    std::vector<wanted_picture> wanted;
    std::unique_ptr<window> drawn_in;
    double decoration_due = 0;
    counts drawn;

    // Throws where nothing can be drawn: a client that nobody sees is of no use.
    window& open() {
        if (!drawn_in) {
            auto& start = the_engine().start_settings();
            drawn_in = std::make_unique<window>(start.title, pixels, start.offscreen);
        }
        return *drawn_in;
    }

    void draw() {
        window& in = open();
        unseen_changes::forget();
        in.paint(units, [this](canvas& on) {
            if (running) tree::draw_scene(*running, on);
        });
        if (drawn.frames_drawn++ == 0) log_info("first picture");  // benchmarks wait for it
        drawn.draw_calls = in.draw_calls();
        // One may come a hair early, to meet the display's beat, but never more than 30 come in a second.
        constexpr double beat = 1. / 30;
        const double now = the_clock().now();
        decoration_due = std::clamp(decoration_due + beat, now + decoration::rest, now + 2 * beat);
    }

    void save_wanted() {
        auto pictures = std::exchange(wanted, {});
        draw();
        const bitmap seen = drawn_in->read();
        drawn_in->show();
        for (auto& one : pictures) {
            const bool saved = seen && save_png(seen, one.into);
            if (one.done) guarded("capture", [&] { one.done(saved); });
        }
    }
};

screen::screen() : self(std::make_unique<state>()) { current = this; }
screen::~screen() { current = nullptr; }

extent screen::frame_size() const { return self->pixels; }

void screen::set_frame_size(extent pixels) {
    self->pixels = pixels;
    if (self->drawn_in && self->drawn_in->offscreen()) self->drawn_in.reset();  // its picture never grows
    if (self->drawn_in) self->drawn_in->resize(pixels);
    unseen_changes::note();
}

extent screen::design_size() const { return self->units; }

void screen::set_design_size(extent units) {
    self->units = units;
    unseen_changes::note();
}

std::string screen::driver() { return self->open().driver(); }

// --- scenes

void screen::replace_scene(std::unique_ptr<node> scene) {
    tree::bury(std::exchange(self->next, std::move(scene)));  // one that never ran may still be at work
}
node* screen::scene() const { return self->running.get(); }
node* screen::next_scene() const { return self->next ? self->next.get() : self->running.get(); }

void screen::enter_next_scene() {
    if (!self->next) return;
    break_off_press();
    if (self->running) {
        tree::leave(*self->running);
        tree::bury(std::move(self->running));
    }
    self->running = std::move(self->next);
    tree::enter(*self->running);
    unseen_changes::note();
}

void screen::end_scenes() {
    if (self->running) tree::leave(*self->running);
    tree::bury(std::move(self->running));
    tree::bury(std::move(self->next));
}

// --- drawing

bool screen::draw_wanted() {
    if (self->wanted.empty()) return false;
    self->save_wanted();
    return true;
}

bool screen::draw_changes() {
    if (draw_wanted()) return true;
    if (until_drawing() > 0) return false;
    self->draw();
    self->drawn_in->show();
    return true;
}

double screen::until_drawing() const {
    if (!self->wanted.empty() || self->next) return 0;
    if (self->drawn_in && self->drawn_in->minimised()) return never;
    switch (unseen_changes::now()) {
        case unseen_changes::kind::none: return never;
        case unseen_changes::kind::all: return 0;
        case unseen_changes::kind::decoration: break;
    }
    return std::max(0., self->decoration_due - the_clock().now());
}

void screen::capture(const std::filesystem::path& into, std::function<void(bool)> done) {
    self->wanted.push_back({into, std::move(done)});
}

bool screen::draw_to_file(node& what, extent size, const std::filesystem::path& into) {
    const bitmap drawn = self->open().paint_apart(size, [&what](canvas& on) { tree::draw_scene(what, on); });
    return drawn && save_png(drawn, into);
}

screen::counts screen::drawn() const { return self->drawn; }

// --- what the player does

void screen::may_sleep(double seconds) { self->awake_by = machine_time() + std::max(seconds, 0.); }

void screen::serve_window() {
    self->open().serve_events(*this);
    if (!self->field) return;
    if (self->field->secret)
        self->drawn_in->type_secretly();
    else
        self->drawn_in->type_at(self->field->cursor_place(), self->units);
}

std::shared_ptr<void> screen::watch_input() {
    const int descriptor = self->open().descriptor();
    return descriptor < 0 ? nullptr : io().watch(descriptor, [this] { serve_window(); });
}

double screen::until_input() const {
    if (!self->drawn_in || self->drawn_in->offscreen()) return never;
    // Input methods speak through channels of their own, and some displays have none to wait on.
    const bool must_look = self->field || self->drawn_in->descriptor() < 0;
    return must_look ? 0 : never;
}

void screen::press(vec2 at, std::int64_t finger) {
    self->fingers.break_off(finger);
    if (!self->running || machine_time() > self->awake_by + standstill) return;
    const handle<> control = tree::touched_at(*self->running, at);
    if (self->fingers.strays(control.get(), at)) return;
    const telling now(self->heard);
    // First, or a press that closes the field's dialog would take what was typed with it.
    if (self->field.get() != control.get()) leave_field();
    self->fingers.press(finger, control.get(), at);
}

void screen::drag(vec2 to, std::int64_t finger) {
    const telling now(self->heard);
    self->fingers.drag(finger, to);
}

void screen::release(vec2 at, std::int64_t finger) {
    const telling now(self->heard);
    self->fingers.release(finger, at);
}

// A hand that presses jogs the wheel, too.
void screen::turn_wheel(vec2 at, vec2 notches) {
    if (!self->running || self->fingers.any_down()) return;
    const telling now(self->heard);
    node* there = tree::touched_at(*self->running, at);
    while (there && !dynamic_cast<scroll_view*>(there)) there = there->parent();
    if (there && !rests(*there)) guarded("wheel", [&] { static_cast<scroll_view*>(there)->turn(notches); });
}

void screen::break_off_press() { self->fingers.break_off(); }

bool screen::guards(vec2 at) const {
    const node* control = self->running ? tree::touched_at(*self->running, at) : nullptr;
    return control && (rests(*control) || self->fingers.strays(control, at));
}

bool screen::hears_player() const { return self->heard > 0; }
const finger& screen::heard_finger() const { return self->fingers.heard(); }

edit_box* screen::focus() const { return self->field.get(); }

void screen::set_focus(edit_box* field) {
    self->field = field;
    if (self->drawn_in) self->drawn_in->stop_typing();  // it starts again beside the new cursor
}

void screen::type(std::string_view text) {
    const telling now(self->heard);
    if (self->field) guarded("typing", [&] { self->field->insert(text); });
}

void screen::compose(std::string_view unfinished) {
    if (self->field) guarded("typing", [&] { self->field->compose(unfinished); });
}

void screen::leave_field() {
    if (self->field) guarded("typing", [&] { self->field->leave(); });
}

void screen::key(std::string_view name) {
    const telling now(self->heard);
    if (name != "escape") {
        if (self->field) guarded("typing", [&] { self->field->key(name); });
    } else if (self->field) {
        leave_field();  // as on a phone, the first one puts the keyboard away
    } else {
        events().raise(notify_app_back_key);
    }
}

std::string screen::clipboard() const {
    if (!self->drawn_in || self->drawn_in->offscreen()) return self->copied;
    const std::unique_ptr<char, ended_by<SDL_free>> text(SDL_GetClipboardText());
    return text ? text.get() : "";
}

void screen::set_clipboard(const std::string& text) {
    self->copied = text;
    if (self->drawn_in && !self->drawn_in->offscreen()) SDL_SetClipboardText(text.c_str());
}

void screen::open_address(const std::string& given) {
    const std::string address = address_to_open(given);
    if (address.empty()) return;
    events().raise(notify_app_open_address, std::string(address));
    if (self->drawn_in && !self->drawn_in->offscreen())
        start_browser(address);
    else
        log_info("no window, so this page stays closed: ", address.substr(0, address.find('?')));
}

screen& the_screen() { return *current; }

}  // namespace lumora
