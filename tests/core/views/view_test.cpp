/*
 * Opens small views from a written layout and drives them with simulated touches and time. A touch
 * runs from the screen through the topmost view to its control, which may call a handler, raise an
 * event for the table or close the view. Closing can take a pop-out animation, so handles are used
 * to see when a view is really gone. Toasts, button animations and scaling for tablets are checked
 * on the same fixture, whose scene pointer must follow each change of scene.
 */
#include "core/views/view.h"

#include "core/app/client.h"
#include "core/player/room_users.h"
#include "core/player/user_record.h"
#include "core/views/buttons.h"
#include "core/views/toast.h"
#include "engine/scene/action.h"
#include "engine/scene/image.h"
#include "engine/scene/tree.h"
#include "with_client.h"

namespace lumora {
namespace {

// Makes the protected helpers of a view callable and notes what happens to it. Whether it pops in
// and out is chosen when it is opened.
class sample final : public view {
public:
    static constexpr auto layout = "test/sample";

    explicit sample(bool pops = false) { is_easebackout = pops; }

    using view::auto_close_at_clicked;
    using view::auto_close_at_clicked_delay;
    using view::cancelViewFun;
    using view::checkIpaScale;
    using view::delayViewFun;
    using view::get;
    using view::on_press;
    using view::set_text;

    bool fully_shown = false;
    std::vector<std::string> touched;

private:
    void on_easebackout() override { fully_shown = true; }
    // Notes only the beginning of a touch, so a tap leaves one entry. It returns false, and
    // handlers wired with on_press still run.
    bool control_touched(const touch& what) override {
        if (what.phase == touch::began) touched.push_back(what.target.name());
        return false;
    }
};

struct viewed : with_client {
    void SetUp() override {
        with_client::SetUp();
        // At scale 1.5 the panel covers 340 to 940 across and 135 to 585 up, with bt_ok in its
        // middle at 640, 360. A tap at 100, 600 therefore lies outside. The two side panels hold
        // labels of the same name on purpose.
        write("test/sample.json", R"({"size": [1280, 720], "nodes": [
            {"panel": "auto_bg", "at": [640, 360], "anchor": "centre", "size": [400, 300], "scale": 1.5, "nodes": [
                {"button": "bt_ok", "at": [200, 150], "size": [100, 60]}]},
            {"button": "auto_bt_voice", "at": [60, 60], "size": [100, 100]},
            {"panel": "auto_user_portrait_3", "at": [1100, 600], "size": [100, 100], "touch": true},
            {"button": "bt_off", "at": [1000, 100], "size": [100, 60], "enabled": false},
            {"image": "im_link", "at": [1000, 300], "size": [100, 60]},
            {"label": "label_link", "text": "用户协议", "at": [1000, 400], "touch": true},
            {"panel": "panel_left", "nodes": [{"label": "label_name", "text": "左"}]},
            {"panel": "panel_right", "nodes": [{"label": "label_name"}]}]})");
        start();
    }
    sample& show(bool pops = false) { return *open<sample>(*scene, pops); }
    static constexpr vec2 ok{640, 360};
};

TEST_F(viewed, pops_in_to_the_scale_of_its_layout_and_is_gone_after_the_pop_out) {
    auto& shown = show(true);
    EXPECT_LT(shown.get("auto_bg").scale().x, 1.5f);
    running.pass(0.5);
    EXPECT_EQ(shown.get("auto_bg").scale(), (vec2{1.5f, 1.5f}));
    EXPECT_TRUE(shown.fully_shown);

    // The handle turns false once the view is destroyed, which a plain reference could not tell.
    // The pop-out keeps the view for more than 0.25 and less than 0.35 seconds.
    handle<sample> alive = shown;
    shown.remove();
    running.pass(0.25);
    EXPECT_TRUE(alive);
    running.pass(0.1);
    EXPECT_FALSE(alive);
}

// Its pop-out would wait for the scene, and then lie there deaf.
TEST_F(viewed, closed_before_its_scene_runs_it_never_shows) {
    auto next = std::make_unique<node>();
    // The scene is not on the screen yet, so no animation would run in it; the view has to go
    // without one.
    scene = next.get();
    show(true).remove();
    the_screen().replace_scene(std::move(next));
    running.pass(0.1);
    EXPECT_TRUE(scene->children().empty());
}

// However a control was wired: pressed twice in a hurry, a purchase would be made twice.
TEST_F(viewed, answers_nothing_while_it_closes_but_still_takes_the_touch) {
    auto& below = show();
    auto& shown = show(true);
    int pressed = 0;
    shown.on_press("bt_ok", [&] {
        ++pressed;
        shown.remove();
    });
    tap(ok);
    // The second tap lands during the pop-out and must not reach the handler again.
    tap(ok);
    EXPECT_EQ(pressed, 1);

    auto& other = show(true);
    // Wired past the view's own on_press, so the block has to hold for the whole view and not just
    // for handlers it knows.
    gt::addWidgetBtnTouchListener(other.get("bt_ok"), [&] { ++pressed; });
    other.remove();
    tap(ok);
    EXPECT_EQ(pressed, 1);
    // An entry here would mean that a closing view lets its touches fall through to the one
    // beneath.
    EXPECT_TRUE(below.touched.empty());
}

TEST_F(viewed, a_press_outside_closes_it_but_not_through_a_box_above) {
    auto& shown = show();
    handle<sample> alive = shown;
    shown.auto_close_at_clicked();
    int pressed = 0;
    shown.on_press("bt_ok", [&] { ++pressed; });
    tap(ok);
    EXPECT_EQ(pressed, 1) << "what lies inside keeps its touch";

    auto& above = show();
    // This point is outside the panels of both views; the upper one takes the tap, so the lower
    // must stay.
    tap({100, 600});
    EXPECT_TRUE(alive);
    static_cast<node&>(above).remove();
    tap({100, 600});
    EXPECT_TRUE(alive) << "the second half of a double tap";
    // For a short while after the box above has gone a press outside does not count; 0.3 seconds
    // later it does.
    running.pass(0.3);
    tap({100, 600});
    EXPECT_FALSE(alive);
}

TEST_F(viewed, a_delay_ends_with_its_view_and_gives_way_to_a_later_one) {
    auto& shown = show();
    std::string said;
    shown.delayViewFun("talk", 1, [&] { said += "a"; });
    // The same name replaces the delay that is waiting, so a is dropped and only b is said.
    shown.delayViewFun("talk", 1, [&] { said += "b"; });
    shown.auto_close_at_clicked_delay();
    running.pass(1.1);
    EXPECT_EQ(said, "b");
    shown.delayViewFun("talk", 1, [&] { said += "c"; });
    // This delay waits beside the one named talk. Both are pending when the view goes, and neither
    // may run afterwards.
    shown.auto_close_at_clicked_delay();
    shown.remove();
    running.pass(2);
    EXPECT_EQ(said, "b");
}

TEST_F(viewed, the_frame_hears_the_voice_button_of_those_who_sit) {
    auto& shown = show();
    std::vector<std::string> heard;
    auto began = events().listen(notify_frame_user_start_record, [&] { heard.push_back("start"); });
    auto moved = events().listen(notify_frame_user_move_record, [&] { heard.push_back("move"); });
    auto ended = events().listen(notify_frame_user_stop_record, [&] { heard.push_back("stop"); });
    int portrait = 0;
    auto tapped = events().listen(notify_frame_show_user_info,
                                  [&](const portrait_press& p) { portrait = p.response_data; });

    // Presses the voice button, drags and lets go. A way of 20 is still taken for a shaking
    // finger, 21 is a move, and the further drag to 90 is not reported a second time.
    auto speak = [&] {
        heard.clear();
        press({60, 60});
        the_screen().drag({80, 60});  // just as far as a finger may shake
        the_screen().drag({81, 60});
        the_screen().drag({90, 60});
        the_screen().release({90, 60});
        return heard;
    };
    EXPECT_TRUE(speak().empty()) << "no table runs";

    g_client.CURRENT_SCENE = app_state::game;
    EXPECT_TRUE(speak().empty()) << "a watcher has nothing to say";

    set_user_info({{"userId", 7}});
    // Being logged in is not enough: the player's id has to stand among the users of the room,
    // here at position 0.
    room_info room;
    room.gameId = 10000100;
    room.users.push_back({.userId = 7, .position = 0});
    set_room_info(room);
    EXPECT_EQ(speak(), (std::vector<std::string>{"start", "move", "stop"}));

    tap({1150, 650});
    // The 3 is the number at the end of the portrait's name in the layout.
    EXPECT_EQ(portrait, 3);
    EXPECT_EQ(shown.touched.back(), "auto_user_portrait_3") << "the table hears of it too";
}

TEST_F(viewed, a_control_answers_as_its_layout_and_its_screen_want) {
    auto& shown = show();
    int pressed = 0;
    // Both are wired alike: this makes a plain picture touchable but does not switch on a button
    // that the layout has disabled.
    for (const char* name : {"bt_off", "im_link"}) shown.on_press(name, [&] { ++pressed; });
    tap({1000, 100});
    EXPECT_EQ(pressed, 0) << "the layout has switched the button off";
    tap({1000, 300});
    EXPECT_EQ(pressed, 1) << "a picture that the layout did not make touchable";

    // Both panels have a label_name, so the path has to pick the right one.
    shown.set_text("panel_right/label_name", "右");
    EXPECT_EQ(shown.get<label>("panel_right/label_name").text(), "右");
    EXPECT_EQ(shown.get<label>("panel_left/label_name").text(), "左");
}

TEST_F(viewed, what_its_layout_lacks_does_nothing_for_as_long_as_it_is_open) {
    auto& shown = show();
    // A missing name still gives a usable node. The label must be the same one on each call, even
    // if the name was asked for as an image in between, or the reference would lose its text.
    auto& words = shown.get<label>("nowhere");
    shown.get<image>("nowhere").set_visible(false);
    words.set_text("听");
    EXPECT_EQ(shown.get<label>("nowhere").text(), "听");
}

// Without its buttons nobody could close it, and it would lie over everything.
TEST_F(viewed, a_dialog_that_breaks_while_it_opens_is_gone) {
    struct broken final : view {
        // A local class cannot have static data members, so the layout is an ordinary member here.
        std::string layout = "test/sample";
        void opened() override { throw std::runtime_error("no club"); }
    };
    // The exception thrown in opened() must not leave open(); the half-built view is taken out by
    // the next step.
    open<broken>(*scene);
    running.step(0);
    EXPECT_TRUE(scene->children().empty());
}

TEST_F(viewed, a_button_returns_to_its_first_scale_and_may_end_in_its_own_click) {
    auto& one = scene->add<node>();
    one.set_size({100, 100});
    one.set_position({600, 300});
    int clicks = 0;
    gt::addWidgetBtnTouchListener(one, [&] { ++clicks; });
    press({650, 350});
    EXPECT_FLOAT_EQ(one.scale().x, 1.02f);
    // Wired again in the middle of a press, at scale 1.02. The new handler replaces the old, so
    // the release counts one click and not two. It also removes its own button, which nothing
    // after the click may then rely on.
    gt::addWidgetBtnTouchListener(one, [&] {
        ++clicks;
        one.remove();
    });
    the_screen().release({650, 350});
    EXPECT_EQ(clicks, 1);
    running.pass(0.2);
    EXPECT_EQ(scene->children().size(), 0u);
}

TEST_F(viewed, a_press_ends_no_other_movement_of_its_button) {
    for (const gt::press_scale scale : {gt::press_scale::usual, gt::press_scale::none}) {
        // Each round opens another view on top, so the tap at ok meets the newest button.
        node& button = show().get("bt_ok");
        gt::addWidgetBtnTouchListener(
            button, [] {}, scale);
        button.set_opacity(0);
        // The fade is under way while the press starts its own scaling; stopping all actions of
        // the button would leave it half transparent.
        button.run(fade_to(0.2, 255));
        press(ok);
        the_screen().release(ok);
        running.pass(0.3);
        EXPECT_EQ(button.opacity(), 255);
        EXPECT_EQ(button.scale(), (vec2{1, 1}));
    }
}

// ---- toasts

TEST_F(viewed, toasts_rise_as_newer_ones_come_and_outlive_no_scene) {
    // Maps the text of each toast to its rounded height; children without a text are passed over.
    auto heights = [&] {
        std::map<std::string, int> found;
        for (auto& child : scene->children())
            if (child->has_value("text"))
                found[child->value<std::string>("text")] = int(std::lround(child->position().y));
        return found;
    };
    show_finish_tip("一", 3);
    running.pass(0.1);
    show_finish_tip("二", 0.5);
    running.pass(0.1);
    // This text is already showing and must not add a step: toasts stand 95 apart, so a fourth one
    // would have lifted the first to 573.
    show_finish_tip("二", 0.5);
    show_finish_tip("三", 0.5);
    running.pass(0.1);
    EXPECT_EQ(heights(), (std::map<std::string, int>{{"一", 478}, {"二", 383}, {"三", 288}}));

    // The two short toasts are gone by now and the long one remains, so the new toast takes the
    // lowest place beneath it.
    running.pass(1.2);
    show_finish_tip("四");
    running.pass(0.1);
    EXPECT_EQ(heights().at("四"), 288);
    EXPECT_GE(heights().at("一"), 383) << "the newest would cover it";

    the_screen().replace_scene(std::make_unique<node>());
    running.step(0);
    // The old scene is destroyed, so the pointer has to be fetched again before the children are
    // read.
    scene = the_screen().scene();
    show_finish_tip("一");
    EXPECT_EQ(heights().size(), 1u) << "a text stays marked as shown after its scene";
}

TEST_F(viewed, a_dialog_opens_in_front_of_those_that_stand_whatever_its_parent) {
    // Added before the first view, so in plain tree order anything inside it would lie behind that
    // view.
    auto& behind = scene->add<node>();
    show();
    auto& later = *open<sample>(behind);
    tap(ok);
    EXPECT_EQ(later.touched, std::vector<std::string>{"bt_ok"});
}

TEST_F(viewed, a_label_takes_a_press_and_a_disabled_button_none) {
    auto& shown = show();
    std::string pressed;
    shown.on_press("label_link", [&] { pressed += "label"; });
    gt::addWidgetBtnTouchListener(shown.get("bt_off"), [&] { pressed += "disabled"; });
    tap(shown.get("label_link"));
    tap(shown.get("bt_off"));
    EXPECT_EQ(pressed, "label");
}

TEST_F(viewed, a_delay_can_be_cancelled_by_its_name) {
    auto& shown = show();
    std::string called;
    // The name is captured by value because the loop variable is gone when the delay runs.
    for (const char* name : {"a", "b"}) shown.delayViewFun(name, 1, [&called, name] { called += name; });
    shown.cancelViewFun("a");
    running.pass(2);
    EXPECT_EQ(called, "b");
}

TEST_F(viewed, a_toast_lies_over_dialogs_and_never_moves_down) {
    show_finish_tip("长", 5);
    node& oldest = *scene->child("show_vinish_tip");
    // The dialog is opened after the toast and still has to lie behind it.
    EXPECT_TRUE(tree::in_front(oldest, show()));
    // These two push the oldest up and then vanish; the gap they leave must not pull it down when
    // the next one comes.
    for (const char* brief : {"一", "二"}) show_finish_tip(brief, 0.1);
    running.pass(1);
    const float height = oldest.position().y;
    show_finish_tip("三");
    running.pass(0.2);
    EXPECT_GE(oldest.position().y, height);
}

TEST_F(viewed, a_tablet_shrinks_the_panel_that_is_named_and_only_once) {
    for (const auto& [window, factor] : {std::pair{extent{1280, 720}, 1.f}, {{1440, 1080}, 0.5f}}) {
        the_screen().set_frame_size(window);
        auto& shown = show();
        shown.checkIpaScale(shown.get("panel_left"), 0.5f);
        // A second call must not multiply the scale again: it stays 0.5 and does not become 0.25.
        shown.checkIpaScale(shown.get("panel_left"), 0.5f);
        shown.checkIpaScale();
        EXPECT_EQ(shown.get("panel_left").scale(), (vec2{factor, factor}));
        EXPECT_EQ(shown.get("auto_bg").scale().x, 1.5f);
    }
}

TEST_F(viewed, a_jelly_wobbles_in_and_comes_to_rest) {
    node& button = show().get("bt_ok");
    button.set_opacity(0);
    gt::touch_button_action_jelly(button);
    // Caught in the middle of the wobble, when the button is narrow and tall; 0.4 seconds later
    // both scale and opacity are back to full.
    running.pass(0.13);
    EXPECT_LT(button.scale().x, 0.7f);
    EXPECT_GT(button.scale().y, 1.2f);
    running.pass(0.4);
    EXPECT_EQ(button.scale(), (vec2{1, 1}));
    EXPECT_EQ(button.opacity(), 255);
}

}  // namespace
}  // namespace lumora
