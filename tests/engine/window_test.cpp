/*
 * Puts made-up SDL events into the queue and lets the engine's own loop take them out, then looks
 * at the touches, scroll offsets, notices and text that come of it. A test sets up its nodes and
 * listeners, hands its events to happen, and checks once that returns. The loop blocks, so events
 * are sent from a timer inside it, and a quit event at the end lets it return. Window positions
 * count from the top, those of the scene from the bottom.
 */
#include <SDL.h>

#include "engine/controls/controls.h"
#include "engine/controls/scrolling.h"
#include "engine/scene/events.h"
#include "engine/with_engine.h"

namespace lumora {
namespace {

// What the system tells of a window, heard by the client's own loop.
struct windows : with_engine {
    // Ends with a press on the window's cross.
    void happen(std::vector<SDL_Event> all) {
        all.push_back({.type = SDL_QUIT});
        // Copied into the timer, which fires only once run has begun.
        the_clock().after(0.02, [all] { send(all); });
        running.run();
    }
    // As SDL2 is from 2.32.50 on. Some events that a program makes up arrive otherwise there.
    static bool over_sdl3() {
        // Asks the library that is linked when the test runs, not the headers it was compiled
        // with.
        SDL_version linked;
        SDL_GetVersion(&linked);
        return linked.patch >= 50;
    }
    static void send(const std::vector<SDL_Event>& all) {
        // SDL wants a pointer to an event that isn't const and copies it into the queue, so a
        // local copy will do.
        for (SDL_Event one : all) SDL_PushEvent(&one);
    }

    static SDL_Event mouse(SDL_EventType what, int x, int y) {
        SDL_Event made{};
        made.button = {.type = what, .button = SDL_BUTTON_LEFT, .x = x, .y = y};
        return made;
    }
    static SDL_Event wheel(int x, int y, float notches) {
        SDL_Event made{};
        made.wheel = {.type = SDL_MOUSEWHEEL, .preciseY = notches, .mouseX = x, .mouseY = y};
        return made;
    }
    // SDL gives fingers as shares of the window: 0.25 of a width of 1280 is 320.
    static SDL_Event finger(SDL_EventType what, SDL_FingerID id, float x) {
        SDL_Event made{};
        made.tfinger = {.type = what, .fingerId = id, .x = x, .y = 0.5f};
        return made;
    }
    static SDL_Event state(SDL_WindowEventID what) {
        SDL_Event made{};
        made.window = {.type = SDL_WINDOWEVENT, .event = Uint8(what)};
        return made;
    }
};

TEST_F(windows, tell_where_the_finger_is_whatever_their_shape) {
    the_screen().set_frame_size({1280, 800});  // 40 are left over above and below
    node& corner = scene->add<node>();
    corner.set_size({20, 20});
    corner.set_position({0, 700});
    std::vector<vec2> touched;
    corner.on_touch([&](const touch& what) { touched.push_back(what.at); });
    // The height is turned round after the strip is taken off: 50 becomes 720 - (50 - 40) = 710,
    // and 45 becomes 715. The last press, at 30, falls into the strip above the picture and is
    // told to nobody.
    happen({mouse(SDL_MOUSEBUTTONDOWN, 10, 50), mouse(SDL_MOUSEBUTTONUP, 5, 45),
            mouse(SDL_MOUSEBUTTONDOWN, 10, 30)});
    EXPECT_EQ(touched, (std::vector<vec2>{{10, 710}, {5, 715}}));
}

TEST_F(windows, follow_each_finger) {
    std::string told;
    for (const float place : {0.f, 640.f}) {
        node& half = scene->add<node>();
        half.set_size({640, 720});
        half.set_position({place, 0});
        half.on_touch([&](const touch& what) {
            // The phase picks the sign: "(" for began, "~" for moved, ")" for ended.
            told += "(~)x"[what.phase] + std::to_string(std::lround(what.at.x)) + " ";
        });
    }
    // All within one frame, as on a slow phone.
    happen({finger(SDL_FINGERDOWN, 7, 0.25f), finger(SDL_FINGERDOWN, 8, 0.75f),
            finger(SDL_FINGERMOTION, 8, 0.7f), finger(SDL_FINGERUP, 8, 0.7f),
            finger(SDL_FINGERDOWN, 8, 0.75f), finger(SDL_FINGERMOTION, 7, 0.4f),
            finger(SDL_FINGERUP, 7, 0.4f), finger(SDL_FINGERUP, 8, 0.75f)});
    // Finger 8 is lifted and put down again between two moves of finger 7, and none of these steps
    // may be merged or lost, although all arrive together. The places are 0.25, 0.75, 0.7 and 0.4
    // of 1280.
    EXPECT_EQ(told, "(320 (960 ~896 )896 (960 ~512 )512 )960 ");
}

TEST_F(windows, keep_a_held_mouse_inside) {
    std::vector<vec2> released;
    scene->on_touch([&](const touch& what) {
        if (what.phase == touch::ended) released.push_back(what.at);
    });
    happen({mouse(SDL_MOUSEBUTTONDOWN, 200, 600), mouse(SDL_MOUSEBUTTONUP, 200, 800),
            mouse(SDL_MOUSEBUTTONDOWN, 200, 600), mouse(SDL_MOUSEBUTTONUP, 1300, -40)});
    // Let go outside, the mouse is held to the last pixel within: 800 is 80 below the bottom and
    // becomes 0, while 1300 and -40 become 1279 and 719.
    EXPECT_EQ(released, (std::vector<vec2>{{200, 0}, {1279, 719}}));
}

// The first goes down, the second sideways, and a dialog covers the third.
TEST_F(windows, turn_the_list_beneath_the_mouse) {
    if (over_sdl3()) GTEST_SKIP() << "this event can't be made up over SDL3";
    std::string pressed;
    std::vector<scroll_view*> lists;
    for (int i = 0; i < 3; ++i) {
        auto& list = scene->add<scroll_view>(extent{400, 720});
        list.set_direction(i == 1 ? scroll_view::direction::horizontal : scroll_view::direction::vertical);
        list.set_position({float(i) * 440, 0});
        list.set_content_size({800, 1440});
        // A slider that fills the content and would take a press, to show that turning the wheel
        // isn't taken for one.
        auto& row = list.content().add<slider>();
        row.set_size({800, 1440});
        row.set_position({400, 720});
        row.on_touch([&](const touch&) { pressed += "x"; });
        lists.push_back(&list);
    }
    auto& dialog = scene->add<node>();
    dialog.set_size({400, 720});
    dialog.set_position({880, 0});
    dialog.set_touchable(true);
    // One notch moves a list by 100, so half a notch gives 50. The three places lie over the
    // first, second and third list; the last is under the dialog, which can be touched and so
    // keeps the wheel from it.
    happen({wheel(100, 400, -1), wheel(540, 400, -0.5), wheel(980, 400, -1)});
    EXPECT_EQ(lists[0]->offset(), (vec2{0, 100}));
    EXPECT_EQ(lists[1]->offset(), (vec2{50, 0}));
    EXPECT_EQ(lists[2]->offset(), vec2{});
    EXPECT_EQ(pressed, "");

    // Half a notch back takes 100 to 50. The full notch after it comes while the button is down
    // and must change nothing, or the offset would be 150.
    happen({wheel(100, 400, 0.5), mouse(SDL_MOUSEBUTTONDOWN, 100, 400), wheel(100, 400, -1)});
    EXPECT_EQ(lists[0]->offset(), (vec2{0, 50})) << "a hand that presses jogs the wheel";
}

TEST_F(windows, break_a_press_off_when_the_focus_goes) {
    std::string told;
    scene->on_touch([&](const touch& what) { told += what.broken_off ? '!' : "(~)x"[what.phase]; });
    happen({mouse(SDL_MOUSEBUTTONDOWN, 10, 10), state(SDL_WINDOWEVENT_FOCUS_LOST),
            mouse(SDL_MOUSEBUTTONUP, 10, 10),
            // This finger is never lifted, and must not keep the next one out.
            finger(SDL_FINGERDOWN, 7, 0.25f), state(SDL_WINDOWEVENT_FOCUS_LOST),
            finger(SDL_FINGERDOWN, 8, 0.5f), finger(SDL_FINGERUP, 8, 0.5f)});
    // Each lost focus ends its press with one "!", and the mouse button let go afterwards adds
    // nothing. Finger 8 then gets a whole touch of its own.
    EXPECT_EQ(told, "(!(!()");
}

TEST_F(windows, know_a_double_tap_whose_second_half_had_to_wait) {
    double leapt = 0;
    // Adds a leap to the real clock, so that a second can go by without waiting for it.
    the_world().monotonic = [&] { return world.monotonic() + leapt; };
    int reached = 0;
    scene->on_touch([&](const touch& what) {
        if (what.phase != touch::ended) return;
        auto next = std::make_unique<node>();
        next->set_size(scene->size());
        next->on_touch([&](const touch&) { ++reached; });
        the_screen().replace_scene(std::move(next));
        // Sent after the scene has been replaced, with the clock moved on by a second. The new
        // scene must still not be touched: the tap is the second half of a double tap, however
        // long it seems to have waited. The quit event goes along, which is why this test calls
        // run itself.
        the_clock().after(0, [&] {
            leapt += 1;  // its first frame takes long
            send({mouse(SDL_MOUSEBUTTONDOWN, 10, 10), mouse(SDL_MOUSEBUTTONUP, 10, 10), {.type = SDL_QUIT}});
        });
    });
    the_clock().after(0, [] {
        send({mouse(SDL_MOUSEBUTTONDOWN, 10, 10), mouse(SDL_MOUSEBUTTONUP, 10, 10)});
    });
    running.run();
    EXPECT_EQ(reached, 0);
}

TEST_F(windows, tell_when_the_player_goes_comes_back_and_leaves) {
    std::string heard;
    const subscription all[] = {events().listen(notify_app_background, [&] { heard += "background "; }),
                                events().listen(notify_app_resume, [&] { heard += "resume "; }),
                                events().listen(notify_app_quit, [&] { heard += "quit"; })};
    happen({state(SDL_WINDOWEVENT_MINIMIZED), state(SDL_WINDOWEVENT_RESTORED),
            state(SDL_WINDOWEVENT_MAXIMIZED), state(SDL_WINDOWEVENT_RESTORED)});
    // Restored counts as coming back only after minimized; after maximized it says nothing. The
    // quit is the event that happen adds.
    EXPECT_EQ(heard, "background resume quit");
}

TEST_F(windows, bring_what_an_input_method_says) {
    if (over_sdl3()) GTEST_SKIP() << "this event can't be made up over SDL3";
    auto& field = scene->add<edit_box>(extent{900, 60});
    field.set_position({640, 360});
    field.focus();
    const float empty = field.cursor_place().origin.x;

    const std::string sounds = "jin'tian'wan'shang'ba'dian'da'ma'jiang";  // longer than one event holds
    SDL_Event composed{};
    // Whoever takes this event out frees its text with SDL_free, so it has to be a copy made by
    // SDL.
    composed.editExt = {.type = SDL_TEXTEDITING_EXT, .text = SDL_strdup(sounds.c_str())};
    happen({composed});
    // The cursor moves along behind sounds that are only being composed.
    EXPECT_GT(field.cursor_place().origin.x, empty + 300);

    SDL_Event chosen{};
    // This kind of event holds its text in an array of 32 bytes; seven characters of three bytes
    // each fit.
    chosen.text = {.type = SDL_TEXTINPUT, .text = "今晚八点打麻将"};
    happen({chosen});
    // Exact, so nothing of the composed sounds may be left beside the chosen text.
    EXPECT_EQ(field.text(), "今晚八点打麻将");
}

}  // namespace
}  // namespace lumora
