/*
 * Measures what a screen costs while nobody touches it: a still scene, the same scene with moving
 * parts, and the log-in screen of a whole client. Each benchmark sets its screen up first and
 * makes left_alone afterwards, whose load and pace are then told. The two bare scenes share what
 * show_harbour puts in, so they differ only by what the second one adds.
 */
#include "engine/scene/action.h"
#include "engine/scene/clip.h"
#include "engine/scene/text.h"
#include "engine/system/clock.h"
#include "with_hall.h"

namespace lumora {
namespace {

void show_harbour(node& scene) {
    for (const char* name : {"common/load_img/launch_bg.png", "common/load_img/launch_logo.png"})
        scene.add<image>(name).set_position({640, 360});
    for (int i = 0; i < 20; ++i)
        scene.add<label>("牌桌 " + std::to_string(i), 24).set_position({100, 30.f * float(i)});
}

void show_an_unchanged_screen(benchmark::State& state) {
    bench_scene stage;
    show_harbour(stage.scene());
    const left_alone screen(state, 10);
    tell(state, screen.load(0.2), ", ", screen.pace(0));
}
MEASURED(show_an_unchanged_screen, 1);

void show_clips_and_a_notice(benchmark::State& state) {
    bench_scene stage;
    show_harbour(stage.scene());
    const std::vector<std::string> signs = {"common/load_img/login_wx.png",
                                            "common/load_img/login_guest.png"};
    for (int i = 0; i < 4; ++i)
        stage.scene().adopt(flip_book(signs, 0.1)).set_position({200.f * float(i + 1), 200});
    auto& notice = stage.scene().add<label>("欢迎来到灯塔下的牌桌", 26);
    // The callback holds a reference to the label, so the label must stay in the scene while the
    // clock can call it. A hundredth of a second moves it by 0.6, and past 1300 it starts again at
    // 0.
    the_clock().every(0.01, [&notice](double passed) {
        const decoration quietly;
        notice.set_x(notice.position().x > 1300 ? 0 : notice.position().x + float(passed) * 60);
    });
    const left_alone screen(state, 5);
    tell(state, screen.load(25), ", ", screen.pace(30));
}
MEASURED(show_clips_and_a_notice, 1);

void show_the_login(benchmark::State& state) {
    measured_client client("hall\nsee btn_guest");
    const left_alone screen(state, 10);
    tell(state, screen.load(25), ", ", screen.pace(30));
}
MEASURED(show_the_login, 1);

}  // namespace
}  // namespace lumora
