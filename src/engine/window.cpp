/*
 * Sets up video, the window and its OpenGL ES context, then paints frames into it or into a bitmap
 * apart. A frame goes from the pen, which records it, through the search for changes to the
 * painter, which fills either the changed patches or everything. How much can be kept depends on
 * the age of the picture in the back buffer, and a stale or resized one is painted whole. paint()
 * leaves a mark that show() takes away, so an unchanged frame causes no swap. All drawing needs
 * the context that the constructor makes current.
 */
#include "engine/window.h"

#include <GLES2/gl2.h>
#include <SDL.h>
#include <SDL_syswm.h>

#include "engine/drawing/driver_time.h"
#include "engine/drawing/fonts.h"
#include "engine/drawing/gl_canvas.h"
#include "engine/drawing/gl_painter.h"
#include "engine/screen.h"
#include "engine/system/log.h"

namespace lumora {

namespace {

// Stays up for the life of the process.
bool start_video(bool offscreen) {
    // Set only on success, so a failed start is tried again. After that the driver stays as it is,
    // whatever a later call asks for.
    static bool started = false;
    if (started) return true;
    // age_told_by_driver() asks EGL about the current surface, and a GLX context has none to ask
    // about.
    SDL_SetHint(SDL_HINT_VIDEO_X11_FORCE_EGL, "1");
    SDL_SetHint(SDL_HINT_VIDEO_X11_NET_WM_BYPASS_COMPOSITOR, "0");
    // Otherwise the library turns SIGINT and SIGTERM into SDL_QUIT events.
    SDL_SetHint(SDL_HINT_NO_SIGNAL_HANDLERS, "1");
    // With either of these two on, one touch or click could arrive both as mouse and as finger,
    // and serve_events() would hand the screen both.
    SDL_SetHint(SDL_HINT_TOUCH_MOUSE_EVENTS, "0");
    SDL_SetHint(SDL_HINT_MOUSE_TOUCH_EVENTS, "0");
    SDL_SetHint(SDL_HINT_MOUSE_FOCUS_CLICKTHROUGH, "1");  // a press that brings the window forward counts
    SDL_SetHint(SDL_HINT_IME_SUPPORT_EXTENDED_TEXT, "1");
    // A failed start on the system's own driver ends in the off-screen one and still counts as
    // started. That is why has_display() looks at the driver's name afterwards.
    started = (!offscreen && SDL_VideoInit(nullptr) == 0) || SDL_VideoInit("offscreen") == 0;
    return started;
}

// So does the driver: one that is unloaded and loaded again loses memory. Most of a start goes by in here.
void load_driver() { [[maybe_unused]] static const int once = SDL_GL_LoadLibrary(nullptr); }

bool shows_something(std::string_view driver) { return driver != "offscreen" && driver != "dummy"; }

// In its shape, so that all of it and its title lie on the display.
extent fitting(extent wanted) {
    constexpr float title = 48;
    SDL_Rect free{};
    if (SDL_GetDisplayUsableBounds(0, &free) != 0) return wanted;
    // The tightest of the three wins, and 1 keeps a small window from growing. 1000 by 2000 wanted
    // on a free 1920 by 1048 gives 1, 1.92 and 1000 / 2000, so the share is 0.5 and the window 500
    // by 1000.
    const float share =
        std::min({1.f, float(free.w) / wanted.width, (float(free.h) - title) / wanted.height});
    return {std::floor(wanted.width * share), std::floor(wanted.height * share)};
}

[[noreturn]] void fail(const char* what) {
    throw std::runtime_error(std::string(what) + ": " + SDL_GetError());
}

// Reads whichever framebuffer is bound. GL gives the lowest row first, so rows are swapped from
// both ends inwards; of five rows, 0 changes with 4 and 1 with 3, and row 2 stays.
bitmap read_pixels(extent size) {
    bitmap made{int(size.width), int(size.height), {}};
    made.pixels.resize(std::size_t(made.width) * std::size_t(made.height));
    glPixelStorei(GL_PACK_ALIGNMENT, 1);
    glReadPixels(0, 0, made.width, made.height, GL_RGBA, GL_UNSIGNED_BYTE, made.pixels.data());
    for (int top = 0, foot = made.height - 1; top < foot; ++top, --foot)
        std::swap_ranges(made.pixels.begin() + std::ptrdiff_t(top) * made.width,
                         made.pixels.begin() + std::ptrdiff_t(top + 1) * made.width,
                         made.pixels.begin() + std::ptrdiff_t(foot) * made.width);
    return made;
}

std::string told_by_driver(GLenum what) {
    // Null without a current context, and a string cannot be made from that.
    const auto* text = reinterpret_cast<const char*>(glGetString(what));
    return text ? text : "";
}

bool draws_in_software() {
    const std::string name = told_by_driver(GL_RENDERER);
    return name.find("llvmpipe") != name.npos || name.find("softpipe") != name.npos;
}

// By EGL_EXT_buffer_age; 0 where the driver does not tell.
int age_told_by_driver() {
    constexpr int draw_surface = 0x3059, buffer_age = 0x313d;
    static const auto display = reinterpret_cast<void* (*)()>(SDL_GL_GetProcAddress("eglGetCurrentDisplay"));
    static const auto surface =
        reinterpret_cast<void* (*)(int)>(SDL_GL_GetProcAddress("eglGetCurrentSurface"));
    static const auto query =
        reinterpret_cast<unsigned (*)(void*, void*, int, int*)>(SDL_GL_GetProcAddress("eglQuerySurface"));
    int age = 0;
    // A missing function or a failed query gives 0 as well, which makes the next frame a whole
    // one.
    return display && surface && query && query(display(), surface(draw_surface), buffer_age, &age) ? age : 0;
}

}  // namespace

// What lives and dies with the context. The order counts: in_software is asked of the driver
// first, because the painter is built with it.
struct window::tools {
    const bool in_software = draws_in_software();
    gl_canvas pen{fonts().first_page()};
    damage changes;
    gl_painter painter{in_software};
    extent painted_at;  // the window's size in the last frame
};

// Behind one that is named there may be nobody; the library then falls back on drawing off screen, silently.
bool has_display() {
    const char* driver = std::getenv("SDL_VIDEODRIVER");
    // An empty variable counts as unset, and then either display variable will do.
    const bool named = driver && *driver ? shows_something(driver)
                                         : std::getenv("DISPLAY") || std::getenv("WAYLAND_DISPLAY");
    // The name can be asked for only once video has started, as it is null before.
    return named && start_video(false) && shows_something(SDL_GetCurrentVideoDriver());
}

window::window(const std::string& title, extent pixels, bool offscreen)
    : in_memory(offscreen || !has_display()) {
    const in_the_driver meanwhile;
    if (!start_video(in_memory)) fail("no video");
    load_driver();
    // The attributes shape the window's pixel format, so they have to be set before the window is
    // made.
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_PROFILE_MASK, SDL_GL_CONTEXT_PROFILE_ES);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MAJOR_VERSION, 2);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MINOR_VERSION, 0);
    SDL_GL_SetAttribute(SDL_GL_STENCIL_SIZE, 8);
    SDL_GL_SetAttribute(SDL_GL_ALPHA_SIZE, 8);
    if (!in_memory) pixels = fitting(pixels);
    shown = SDL_CreateWindow(title.c_str(), SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED, int(pixels.width),
                             int(pixels.height),
                             SDL_WINDOW_OPENGL | SDL_WINDOW_RESIZABLE | SDL_WINDOW_ALLOW_HIGHDPI);
    if (!shown) fail("no window");
    context = SDL_GL_CreateContext(shown);
    if (!context) {
        // The destructor does not run when a constructor throws, so the window has to go here.
        SDL_DestroyWindow(shown);
        fail("no graphics");
    }
    SDL_GL_SetSwapInterval(1);
    SDL_StopTextInput();  // on from the start, where there is a keyboard
    set_current_context(true);
    // Comes after the context, since its members question the driver as they are built.
    with = std::make_unique<tools>();
}

window::~window() {
    // Goes first, while the context that its GL objects belong to is still there.
    with.reset();
    set_current_context(false);
    SDL_GL_DeleteContext(context);
    SDL_DestroyWindow(shown);
}

std::string window::driver() const { return told_by_driver(GL_RENDERER) + ", " + told_by_driver(GL_VERSION); }

bool window::minimised() const {
    return SDL_GetWindowFlags(shown) & (SDL_WINDOW_MINIMIZED | SDL_WINDOW_HIDDEN);
}

extent window::pixels() const {
    int width = 0, height = 0;
    SDL_GL_GetDrawableSize(shown, &width, &height);
    return {float(width), float(height)};
}

void window::resize(extent pixels) { SDL_SetWindowSize(shown, int(pixels.width), int(pixels.height)); }

void window::paint(extent units, const painter& paint) {
    fonts().tidy();
    const extent target = pixels();
    with->pen.begin(units, target, {0, 0, 0, 255});
    paint(with->pen);
    const drawn_frame& frame = with->pen.finish();
    calls = frame.batches.size();

    // Has to come before picture_age(), which reads the mark. The new size is stored in either
    // case, so one resize costs one whole frame.
    is_stale |= std::exchange(with->painted_at, target) != target;
    // No value means that everything must be painted; an empty list means that nothing changed.
    const auto patches = with->changes.find(frame, picture_age());
    if (patches)
        with->painter.paint(frame, target, *patches);
    else
        with->painter.paint(frame, target);
    is_stale = false;

    constexpr double tile = damage::tile_side * damage::tile_side;
    share = patches ? 0 : 1;
    if (patches)
        for (const patch& each : *patches)
            share += each.tiles.area() * tile / (frame.pixels.width * frame.pixels.height);
    // Added to, not overwritten: a second paint() without changes must not cancel a picture that
    // still waits for show().
    has_news |= share > 0;
}

// Frames since the picture that lies in the back buffer. A picture in memory is the only one, and a driver in
// software shows a copy of its own.
int window::picture_age() const {
    if (is_stale) return 0;
    return in_memory || with->in_software ? 1 : age_told_by_driver();
}

bitmap window::read() const { return read_pixels(pixels()); }

void window::show() {
    // Without news the picture on the display is still right, and the buffers keep their places.
    if (!std::exchange(has_news, false)) return;
    const in_the_driver meanwhile;
    SDL_GL_SwapWindow(shown);
    if (in_memory) glFinish();  // there a swap paints nothing, and every measure would flatter
}

bitmap window::paint_apart(extent units, const painter& paint) {
    // Part of a unit gets a whole pixel, so 10.2 becomes 11. An empty or negative extent ends in
    // an empty bitmap.
    const int width = int(std::ceil(units.width)), height = int(std::ceil(units.height));
    if (width < 1 || height < 1) return {};
    unsigned target = 0, stencil = 0, picture = 0;
    glGenTextures(1, &picture);
    glBindTexture(GL_TEXTURE_2D, picture);
    glTexImage2D(GL_TEXTURE_2D, 0, GL_RGBA, width, height, 0, GL_RGBA, GL_UNSIGNED_BYTE, nullptr);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, GL_LINEAR);
    glGenRenderbuffers(1, &stencil);
    glBindRenderbuffer(GL_RENDERBUFFER, stencil);
    glRenderbufferStorage(GL_RENDERBUFFER, GL_STENCIL_INDEX8, width, height);
    glGenFramebuffers(1, &target);
    glBindFramebuffer(GL_FRAMEBUFFER, target);
    glFramebufferTexture2D(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_TEXTURE_2D, picture, 0);
    glFramebufferRenderbuffer(GL_FRAMEBUFFER, GL_STENCIL_ATTACHMENT, GL_RENDERBUFFER, stencil);

    bitmap made;
    // If the driver refuses this framebuffer the result is an empty bitmap; the clean-up below
    // runs either way.
    if (glCheckFramebufferStatus(GL_FRAMEBUFFER) == GL_FRAMEBUFFER_COMPLETE) {
        const extent size{float(width), float(height)};
        with->pen.begin(size, size, {0, 0, 0, 0});
        paint(with->pen);
        // Painted whole and without with->changes, which goes on comparing the window's own
        // frames.
        with->painter.paint(with->pen.finish(), size);
        // Must be read before the window's framebuffer is bound again, or the pixels would come
        // from there.
        made = read_pixels(size);
    }
    glBindFramebuffer(GL_FRAMEBUFFER, 0);
    glDeleteFramebuffers(1, &target);
    glDeleteRenderbuffers(1, &stencil);
    glDeleteTextures(1, &picture);
    return made;
}

int window::descriptor() const {
    SDL_SysWMinfo info;
    // The library compares this version with its own and refuses the call if it is not filled in.
    SDL_VERSION(&info.version);
    if (in_memory || !SDL_GetWindowWMInfo(shown, &info)) return -1;
#ifdef SDL_VIDEO_DRIVER_X11
    // The socket to the X server; on other systems the caller gets −1 and has to poll.
    if (info.subsystem == SDL_SYSWM_X11) return ConnectionNumber(info.info.x11.display);
#endif
    return -1;
}

// The library takes a button for held until the system tells it otherwise, and drops the next press as no
// news. It has no call for this, so the release is laid where it reads the system's events.
void window::release_mouse() {
    SDL_SysWMinfo info;
    SDL_VERSION(&info.version);
    if (!(SDL_GetMouseState(nullptr, nullptr) & SDL_BUTTON_LMASK) || !SDL_GetWindowWMInfo(shown, &info))
        return;
#ifdef SDL_VIDEO_DRIVER_X11
    if (info.subsystem != SDL_SYSWM_X11) return;
    static const auto put_back = reinterpret_cast<decltype(&XPutBackEvent)>(
        SDL_LoadFunction(SDL_LoadObject("libX11.so.6"), "XPutBackEvent"));
    XEvent release{};
    release.xbutton.type = ButtonRelease;
    release.xbutton.display = info.info.x11.display;
    release.xbutton.window = info.info.x11.window;
    release.xbutton.button = Button1;
    // Lands at the head of the queue, so it is the next event read from this display.
    if (put_back) put_back(info.info.x11.display, &release);
#endif
}

}  // namespace lumora
