/*
 * Opens an SDL window with an OpenGL ES 2 context, on a display or in memory, and lets painters
 * draw into it through one canvas. A frame is paint(), then read() if its pixels are wanted, then
 * show(). paint_apart() sends the same canvas into a framebuffer of its own and returns the
 * picture. Video is started once and outlives each window; the canvas, the context and the window
 * go with the object, in this order.
 */
#include "engine/system/window.h"

#include <GLES2/gl2.h>
#include <SDL.h>
#include <SDL_syswm.h>

#include "engine/drawing/fonts.h"
#include "engine/drawing/gl_canvas.h"
#include "engine/system/log.h"
#include "engine/system/screen.h"

namespace lumora {

namespace {

// Stays up for the life of the process: a graphics driver that is unloaded and loaded again loses memory.
bool start_video(bool offscreen) {
    // The first start that succeeds settles the driver; later calls return true whatever they ask
    // for.
    static bool started = false;
    if (started) return true;
    // Makes SDL create its context by EGL under X11 too, instead of GLX.
    SDL_SetHint(SDL_HINT_VIDEO_X11_FORCE_EGL, "1");
    // Keeps SDL from asking the compositor to step aside for this window.
    SDL_SetHint(SDL_HINT_VIDEO_X11_NET_WM_BYPASS_COMPOSITOR, "0");
    // SDL would otherwise catch SIGINT and SIGTERM and turn them into quit events.
    SDL_SetHint(SDL_HINT_NO_SIGNAL_HANDLERS, "1");
    // Without these two a touch would also arrive as a mouse event, and a mouse click could arrive
    // as a touch, so that one press counted twice.
    SDL_SetHint(SDL_HINT_TOUCH_MOUSE_EVENTS, "0");
    SDL_SetHint(SDL_HINT_MOUSE_TOUCH_EVENTS, "0");
    // Long texts under composition then come whole in an event of their own kind, instead of being
    // cut to the fixed size of the usual one.
    SDL_SetHint(SDL_HINT_IME_SUPPORT_EXTENDED_TEXT, "1");
    // True also when no display could be had and drawing goes off screen, which is why
    // has_display() asks for the driver's name afterwards.
    started = (!offscreen && SDL_VideoInit(nullptr) == 0) || SDL_VideoInit("offscreen") == 0;
    // SDL counts the loads; this extra one keeps the library in memory when the last window goes.
    if (started) SDL_GL_LoadLibrary(nullptr);
    return started;
}

bool shows_something(std::string_view driver) { return driver != "offscreen" && driver != "dummy"; }

[[noreturn]] void fail(const char* what) {
    throw std::runtime_error(std::string(what) + ": " + SDL_GetError());
}

bitmap read_pixels(extent size) {
    bitmap made{int(size.width), int(size.height), {}};
    made.pixels.resize(std::size_t(made.width) * std::size_t(made.height));
    glPixelStorei(GL_PACK_ALIGNMENT, 1);
    glReadPixels(0, 0, made.width, made.height, GL_RGBA, GL_UNSIGNED_BYTE, made.pixels.data());
    // OpenGL gives the lowest row first, a bitmap here has the top one first. Of three rows the
    // outer two change places and the middle one stays.
    for (int top = 0, foot = made.height - 1; top < foot; ++top, --foot)
        std::swap_ranges(made.pixels.begin() + std::ptrdiff_t(top) * made.width,
                         made.pixels.begin() + std::ptrdiff_t(top + 1) * made.width,
                         made.pixels.begin() + std::ptrdiff_t(foot) * made.width);
    return made;
}

}  // namespace

// Behind one that is named there may be nobody; the library then falls back on drawing off screen, silently.
bool has_display() {
    const char* driver = std::getenv("SDL_VIDEODRIVER");
    const bool named = driver && *driver ? shows_something(driver)
                                         : std::getenv("DISPLAY") || std::getenv("WAYLAND_DISPLAY");
    // Video is started only if the environment names a display, and then stays up for the windows
    // that follow.
    return named && start_video(false) && shows_something(SDL_GetCurrentVideoDriver());
}

window::window(const std::string& title, extent pixels, bool offscreen)
    : in_memory(offscreen || !has_display()) {
    if (!start_video(in_memory)) fail("no video");
    // SDL reads these when it makes the window and the context, so they have to be set before
    // both.
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_PROFILE_MASK, SDL_GL_CONTEXT_PROFILE_ES);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MAJOR_VERSION, 2);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MINOR_VERSION, 0);
    SDL_GL_SetAttribute(SDL_GL_STENCIL_SIZE, 8);
    SDL_GL_SetAttribute(SDL_GL_ALPHA_SIZE, 8);
    shown = SDL_CreateWindow(title.c_str(), SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED, int(pixels.width),
                             int(pixels.height), SDL_WINDOW_OPENGL | SDL_WINDOW_RESIZABLE);
    if (!shown) fail("no window");
    context = SDL_GL_CreateContext(shown);
    if (!context) {
        // No destructor runs for an object whose constructor throws, so the window has to go here.
        SDL_DestroyWindow(shown);
        fail("no graphics");
    }
    // show() then waits for the screen's next refresh.
    SDL_GL_SetSwapInterval(1);
    SDL_StopTextInput();  // on from the start, where there is a keyboard
    set_current_context(true);
    pen = std::make_unique<gl_canvas>(fonts().first_page());
}

window::~window() {
    // The canvas goes while its context is still there, in reverse of the constructor.
    pen.reset();
    set_current_context(false);
    SDL_GL_DeleteContext(context);
    SDL_DestroyWindow(shown);
}

bool window::minimised() const {
    // A hidden window counts too, since nobody sees what is painted there.
    return SDL_GetWindowFlags(shown) & (SDL_WINDOW_MINIMIZED | SDL_WINDOW_HIDDEN);
}

extent window::pixels() const {
    int width = 0, height = 0;
    // Asked for in pixels of the drawing surface, which on a dense screen can be more than the
    // window's size.
    SDL_GL_GetDrawableSize(shown, &width, &height);
    return {float(width), float(height)};
}

void window::resize(extent pixels) { SDL_SetWindowSize(shown, int(pixels.width), int(pixels.height)); }

void window::paint(extent units, const painter& paint) {
    fonts().tidy();
    pen->begin(units, pixels(), {0, 0, 0, 255});
    paint(*pen);
    pen->finish();
}

// Reads the back buffer, whose content is undefined after a swap: call it between paint() and
// show().
bitmap window::read() const { return read_pixels(pixels()); }

void window::show() { SDL_GL_SwapWindow(shown); }

bitmap window::paint_apart(extent units, const painter& paint) {
    // One unit is one pixel here, and a fraction gets a whole one: 10.2 by 5 units make 11 by 5
    // pixels.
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
    // If the driver refuses this combination, the result is an empty bitmap, and the objects below
    // are released all the same.
    if (glCheckFramebufferStatus(GL_FRAMEBUFFER) == GL_FRAMEBUFFER_COMPLETE) {
        const extent size{float(width), float(height)};
        pen->begin(size, size, {0, 0, 0, 0});
        paint(*pen);
        pen->finish();
        made = read_pixels(size);
    }
    // Back to the window's own framebuffer, into which paint() draws.
    glBindFramebuffer(GL_FRAMEBUFFER, 0);
    glDeleteFramebuffers(1, &target);
    glDeleteRenderbuffers(1, &stencil);
    glDeleteTextures(1, &picture);
    return made;
}

std::uint64_t window::draw_calls() const { return pen->draw_calls(); }

// The socket to the X server, for a loop that wants to sleep until events come, or -1 where there
// is none: in memory or under another window system.
int window::descriptor() const {
    SDL_SysWMinfo info;
    // SDL compares this version with its own and refuses the call if it isn't filled in.
    SDL_VERSION(&info.version);
    if (in_memory || !SDL_GetWindowWMInfo(shown, &info)) return -1;
#ifdef SDL_VIDEO_DRIVER_X11
    if (info.subsystem == SDL_SYSWM_X11) return ConnectionNumber(info.info.x11.display);
#endif
    return -1;
}

}  // namespace lumora
