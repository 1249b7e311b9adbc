/*
 * Turns the system's events into calls on the screen, with places converted from the window to the
 * design's units through the letterbox. Typing has two ways in: the input methods, whose text and
 * unfinished text arrive as events, and raw X11 key presses for secrets. typed_at is shared by
 * both and says that typing is on, so stop_typing() has to come between one way and the other.
 * Changes of the window's state raise the application's notices and make the next frame a whole
 * one.
 */
#include <SDL.h>
#include <SDL_syswm.h>
#ifdef SDL_VIDEO_DRIVER_X11
#include <X11/Xutil.h>
#endif

#include "engine/drawing/unseen_changes.h"
#include "engine/engine.h"
#include "engine/letterbox.h"
#include "engine/scene/events.h"
#include "engine/screen.h"
#include "engine/window.h"

namespace lumora {

namespace {

// Several keys may share a name. Those not listed do nothing on SDL_KEYDOWN, apart from Ctrl+V;
// letters come as text.
const std::map<SDL_Keycode, std::string>& keys() {
    static const std::map<SDL_Keycode, std::string> names{
        {SDLK_ESCAPE, "escape"},   {SDLK_AC_BACK, "escape"},      {SDLK_RETURN, "return"},
        {SDLK_KP_ENTER, "return"}, {SDLK_BACKSPACE, "backspace"}, {SDLK_DELETE, "delete"},
        {SDLK_LEFT, "left"},       {SDLK_RIGHT, "right"},         {SDLK_HOME, "home"},
        {SDLK_END, "end"}};
    return names;
}

extent size_of(SDL_Window* window) {
    int width = 0, height = 0;
    SDL_GetWindowSize(window, &width, &height);
    return {float(width), float(height)};
}

// A held mouse goes on beyond the window, where no finger could.
vec2 kept_inside(vec2 at, extent units) {
    // The last place inside is one unit short of the edge: at a width of 1280, 1300 becomes 1279
    // and −5 becomes 0.
    return {std::clamp(at.x, 0.f, units.width - 1), std::clamp(at.y, 0.f, units.height - 1)};
}

// What a key writes by itself. Without a text for it the library leaves this to the input methods.
std::string letter_of(const SDL_SysWMmsg& system) {
#ifdef SDL_VIDEO_DRIVER_X11
    static const auto look_up = reinterpret_cast<decltype(&XLookupString)>(
        SDL_LoadFunction(SDL_LoadObject("libX11.so.6"), "XLookupString"));
    // A copy, because XLookupString wants an event that it may write to.
    XEvent what = system.msg.x11.event;
    char letter = 0;
    // Only one printable ASCII character passes. Return and backspace give control characters,
    // which are dropped here and come in by SDL_KEYDOWN instead.
    if (what.type == KeyPress && look_up && look_up(&what.xkey, &letter, 1, nullptr, nullptr) == 1 &&
        letter >= ' ' && letter <= '~')
        return {letter};
#endif
    return {};
}

}  // namespace

void window::type_at(rect cursor, extent units) {
    const rect place = letterbox(units, size_of(shown)).in_window(cursor);
    // Asked for the same place again, this does nothing, so it can be called for every frame.
    if (typed_at == place) return;
    const SDL_Rect beside{int(place.origin.x), int(place.origin.y), int(place.size.width),
                          int(place.size.height)};
    SDL_SetTextInputRect(&beside);
    // Starts the input only if none was on; otherwise just the place has moved.
    if (!std::exchange(typed_at, place)) SDL_StartTextInput();
}

void window::type_secretly() {
    if (typed_at) return;
    // An empty place that only marks typing as on.
    typed_at.emplace();
    // A descriptor means X11, where letter_of() can read the raw events. Elsewhere the ordinary
    // text input has to do.
    if (descriptor() < 0)
        SDL_StartTextInput();
    else
        SDL_EventState(SDL_SYSWMEVENT, SDL_ENABLE);
}

// Ends both ways of typing, whichever was on.
void window::stop_typing() {
    typed_at.reset();
    SDL_EventState(SDL_SYSWMEVENT, SDL_DISABLE);
    SDL_StopTextInput();
}

void window::serve_events(screen& to) {
    auto mouse = [&](int x, int y) {
        // The mouse is told in the window's points, which can be fewer than its pixels.
        return letterbox(to.design_size(), size_of(shown)).in_units(float(x), float(y));
    };
    auto finger = [&](const SDL_TouchFingerEvent& one) {
        const extent whole = pixels();
        // Fingers come as shares of the window from 0 to 1: 0.5 across 1000 pixels is 500.
        return letterbox(to.design_size(), whole).in_units(one.x * whole.width, one.y * whole.height);
    };
    auto inside = [&](vec2 at) { return kept_inside(at, to.design_size()); };

    SDL_Event what;
    while (SDL_PollEvent(&what)) switch (what.type) {
            case SDL_MOUSEBUTTONDOWN:
                // A press is not moved inside as drags and releases are, so one on the border
                // keeps its place there.
                if (what.button.button == SDL_BUTTON_LEFT) to.press(mouse(what.button.x, what.button.y));
                break;
            case SDL_MOUSEMOTION:
                if (what.motion.state & SDL_BUTTON_LMASK)
                    to.drag(inside(mouse(what.motion.x, what.motion.y)));
                break;
            case SDL_MOUSEBUTTONUP:
                if (what.button.button == SDL_BUTTON_LEFT)
                    to.release(inside(mouse(what.button.x, what.button.y)));
                break;
            case SDL_MOUSEWHEEL:  // as far and in the way that the system's settings want
                to.turn_wheel(mouse(what.wheel.mouseX, what.wheel.mouseY),
                              {what.wheel.preciseX, what.wheel.preciseY});
                break;
            case SDL_FINGERDOWN: to.press(finger(what.tfinger), what.tfinger.fingerId); break;
            case SDL_FINGERMOTION: to.drag(inside(finger(what.tfinger)), what.tfinger.fingerId); break;
            case SDL_FINGERUP: to.release(inside(finger(what.tfinger)), what.tfinger.fingerId); break;
            case SDL_SYSWMEVENT: to.type(letter_of(*what.syswm.msg)); break;
            case SDL_TEXTINPUT: to.type(what.text.text); break;
            case SDL_TEXTEDITING: to.compose(what.edit.text); break;
            case SDL_TEXTEDITING_EXT:  // a long one
                to.compose(what.editExt.text);
                // The receiver owns the text of this event, and it must outlive compose().
                SDL_free(what.editExt.text);
                break;
            case SDL_KEYDOWN:
                if (auto key = keys().find(what.key.keysym.sym); key != keys().end())
                    to.key(key->second);
                else if (what.key.keysym.sym == SDLK_v && what.key.keysym.mod & KMOD_CTRL)
                    to.type(to.clipboard());
                break;
            case SDL_WINDOWEVENT: serve_state(what.window.event, to); break;
            case SDL_QUIT:
                events().raise(notify_app_quit);
                the_engine().quit();
                break;
        }
}

void window::serve_state(int what, screen& to) {
    // The release will go to somebody else.
    if (what == SDL_WINDOWEVENT_FOCUS_LOST || what == SDL_WINDOWEVENT_MINIMIZED) {
        // The press is broken off before release_mouse() lays its event, which would come round
        // later as an ordinary release.
        to.break_off_press();
        release_mouse();
    }
    // The mark lets one stay in the background raise one notice, and a resume only after it.
    if (what == SDL_WINDOWEVENT_MINIMIZED && !std::exchange(away, true))
        events().raise(notify_app_background);
    // A window that filled the display is restored too, and was never away.
    if (what == SDL_WINDOWEVENT_RESTORED && std::exchange(away, false)) events().raise(notify_app_resume);
    // Done for every window event, whatever it was; picture_age() then answers 0.
    is_stale = true;
    unseen_changes::note();
}

}  // namespace lumora
