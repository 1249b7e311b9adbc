// What a player presses while his phone stands still: it is meant for what the last picture showed him.
#include <SDL.h>

#include "engine/controls/controls.h"
#include "engine/net/web_socket.h"
#include "engine/system/io.h"
#include "engine/with_engine.h"
#include "stand_in/server.h"

namespace lumora {
namespace {

struct late_presses : with_engine {
    struct slow_picture : node {
        std::function<void()> drawing;
        void draw(canvas&) override {
            if (drawing) std::exchange(drawing, {})();
        }
    };
    slow_picture* slow = nullptr;
    std::string told;

    void SetUp() override {
        with_engine::SetUp();
        slow = &scene->add<slow_picture>();
    }

    static void tap(int times = 1) {
        while (times-- > 0)
            for (const auto what : {SDL_MOUSEBUTTONDOWN, SDL_MOUSEBUTTONUP}) {
                SDL_Event one{};
                one.button = {.type = what, .button = SDL_BUTTON_LEFT, .x = 100, .y = 100};
                SDL_PushEvent(&one);
            }
    }

    node& control(const std::string& name, std::function<void(node&)> pressed = {}) {
        auto& made = scene->add<button>();
        made.set_size({200, 200});
        made.set_position({100, 620});
        made.on_click([=, this, &made] {
            told += name + " ";
            if (pressed) pressed(made);
        });
        return made;
    }

    // Once the first picture is there.
    void run(std::function<void()> what) {
        const auto then = [=, this] {
            what();
            the_clock().after(0.2, [this] { running.quit(); });
        };
        the_clock().after(0, [then] { the_clock().after(0.03, then); });
        running.run();
    }
};

TEST_F(late_presses, reach_nothing_that_the_next_picture_uncovers) {
    control("tile");
    node& veil = control("veil");
    run([&] {
        veil.set_visible(false);
        slow->drawing = [] { tap(); };
        the_clock().after(0.1, [] { tap(); });  // he sees the tile now
    });
    EXPECT_EQ(told, "tile ");
}

TEST_F(late_presses, reach_nothing_that_the_next_picture_brings) {
    run([&] {
        control("box");
        slow->drawing = [] { tap(); };
        the_clock().after(0.1, [] { tap(); });
    });
    EXPECT_EQ(told, "box ");
}

TEST_F(late_presses, count_once_where_the_first_has_changed_what_lies_there) {
    control("key");
    run([] { tap(3); });
    EXPECT_EQ(told, "key key key ");

    told.clear();
    control("card", [](node& card) { card.set_y(card.position().y + 25); });
    run([] {
        tap(2);
        the_clock().after(0.1, [] { tap(); });
    });
    EXPECT_EQ(told, "card card ");
}

TEST_F(late_presses, are_heard_before_what_a_server_has_said_meanwhile) {
    stand_in_server server;
    std::shared_ptr<socket_guest> at_server;
    server.receive("/", [&](auto& guest) { at_server = guest; });
    node& pass = control("pass", [](node& menu) { menu.set_visible(false); });
    web_socket link(server.socket_url("/"), {.text = [&](const std::string&) {
                        told += "news ";
                        pass.set_visible(true);
                    }});
    run([&] {
        at_server->send_text("the next trick");
        tap(2);
        // No frame comes before the news has.
        while (told.find("news") == told.npos) io().poll();
    });
    EXPECT_EQ(told, "pass news ");
}

}  // namespace
}  // namespace lumora
