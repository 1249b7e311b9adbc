/*
 * Checks the message boxes, the loading locks and the counter shown while players are sought.
 * some_root hands its static rules to show_notices when it opens, so a test sets the rules first,
 * opens the root and then sends requests as events through ask, lock and unlock. What came of them
 * is read from the scene tree with shown, from the callbacks of the boxes and from timed_out.
 * Closing takes time, so tests let some pass before they count what is left.
 */
#include "widgets/notices/notices.h"

#include "core/app/notify_center.h"
#include "engine/controls/controls.h"
#include "session/events.h"
#include "session/install.h"
#include "widgets/events.h"
#include "widgets/notices/loading.h"
#include "widgets/notices/loading_matching.h"
#include "widgets/notices/msg_box.h"
#include "with_client.h"

namespace lumora {
namespace {

class some_root final : public view {
public:
    static constexpr auto layout = "theme/veil";
    // Static because open() creates the view itself; the rules outlive each test, so SetUp resets
    // them.
    static inline notice_rules rules;

private:
    void opened() override { show_notices(*this, rules); }
};

struct noticed : with_client {
    std::vector<std::string> timed_out;
    subscription hears;

    void SetUp() override {
        with_client::SetUp();
        install_session(client->hooks);
        start();
        some_root::rules = {};
        hears = events().listen(ui_notify_loading_timeout, [this](const loading_timeout& over) {
            timed_out.push_back(over.loading_name);
        });
    }
    void ask(msg_box_data data) { g_notifyer->notify_ui_event(ui_notify_open_msg_box, std::move(data)); }
    void lock(lock_request request) {
        g_notifyer->notify_ui_event(ui_notify_lock_screen, std::move(request));
    }
    void unlock() { g_notifyer->notify_ui_event(ui_notify_unlock_screen); }

    // Walks the tree depth first, parents before children and children in order. back() is thus
    // the last one found, which the helpers below take as the box in question.
    template <class View>
    std::vector<View*> shown(node& from) {
        std::vector<View*> found;
        if (auto* one = dynamic_cast<View*>(&from)) found.push_back(one);
        for (auto& child : from.children())
            for (View* one : shown<View>(*child)) found.push_back(one);
        return found;
    }
    template <class View>
    std::vector<View*> shown() {
        return shown<View>(*scene);
    }
    void press_button(const char* name) {
        running.pass(0.3);
        node* button = shown<msg_box>().back()->find(name);
        ASSERT_TRUE(button && button->shown()) << name;
        tap(*button);
    }
    // Gives a place in the window for a tap by position, which reaches whatever lies there, unlike
    // a tap aimed at a node.
    static vec2 visible_middle(const node& one) {
        const rect area = one.window_bounds();
        return area.origin + vec2{area.size.width, area.size.height} * 0.5f;
    }
    std::string text_on_box() { return shown<msg_box>().back()->find<label>("label_node")->text(); }
};

TEST_F(noticed, the_latest_box_wins_and_the_old_one_is_never_answered) {
    open<some_root>(*scene);
    bool answered = false;
    ask({.text = "one", .confirm = [&] { answered = true; }});
    // The second request takes the place of the first box, whose callback must not run, neither
    // now nor when the second is closed.
    ask({.text = "two"});
    EXPECT_EQ(shown<msg_box>().size(), 1u);
    EXPECT_EQ(text_on_box(), "two");
    press_button("bt_kown");
    running.pass(0.4);
    EXPECT_TRUE(shown<msg_box>().empty());
    EXPECT_FALSE(answered);
}

// He taps in a number, and a question comes up under his finger.
TEST_F(noticed, a_box_that_no_press_has_opened_takes_none_at_first) {
    auto& below = open<some_root>(*scene)->root_node().add<button>();
    int answered = 0;
    const auto ask_him = [&] { ask({.text = "move?", .confirm = [&] { ++answered; }}); };
    const auto button_place = [&] { return visible_middle(*shown<msg_box>().back()->find("bt_kown")); };
    below.set_size({100, 100});
    below.set_position({100, 100});
    below.on_click(ask_him);

    // This box comes without a press. Half a second later its button still refuses, and after
    // another half it answers.
    ask_him();
    running.pass(0.5);
    tap(button_place());
    EXPECT_EQ(answered, 0);
    running.pass(0.5);
    tap(button_place());
    EXPECT_EQ(answered, 1);

    running.pass(0.5);
    // Now the box follows from a press on the button below, so 0.3 seconds are enough and the
    // count goes from 1 to 2.
    tap(below);
    running.pass(0.3);
    tap(button_place());
    EXPECT_EQ(answered, 2) << "he has asked for this one";
}

TEST_F(noticed, an_answer_may_ask_for_the_next_box) {
    open<some_root>(*scene);
    std::string said;
    ask({.type = msgbox_type::confirm,
         .text = "leave?",
         .confirm = [&] { said += "yes"; },
         .cancel =
             [&] {
                 said += "no";
                 // The new box is asked for while the first is still handling its button. The
                 // closing of the first must not take the second along.
                 ask({.text = "stay"});
             }});
    press_button("bt_cancel");
    EXPECT_EQ(said, "no");
    running.pass(0.4);
    ASSERT_EQ(shown<msg_box>().size(), 1u);
    EXPECT_EQ(text_on_box(), "stay");
}

// On a long phone the box still lies in the middle, and what it covered can be pressed while it fades.
TEST_F(noticed, an_answered_box_is_out_of_the_way) {
    the_screen().set_design_size({1560, 720});
    auto& below = open<some_root>(*scene)->root_node().add<button>();
    int pressed = 0;
    below.set_size({100, 100});
    below.set_position({100, 100});
    below.on_click([&] { ++pressed; });
    ask({.text = "one"});
    running.pass(0.3);
    const rect panel = shown<msg_box>()[0]->find("auto_bg")->window_bounds();
    // The middle of 1560 is 780; a box laid out for a width of 1280 and not moved would stand at
    // 640.
    EXPECT_EQ(panel.origin.x + panel.size.width / 2, 780);
    tap({100, 100});
    EXPECT_EQ(pressed, 0);
    press_button("bt_kown");
    // No time passes after the press, so the box is still fading when the button beneath it is
    // tapped.
    tap({100, 100});
    EXPECT_EQ(pressed, 1);
}

// Servers write as much as they like.
TEST_F(noticed, a_long_text_stays_between_title_and_buttons) {
    open<some_root>(*scene);
    std::string text;
    for (int i = 0; i < 22; ++i) text += "服务器将于今晚停机维护";
    // Twice the text is too much and ends in an ellipsis, but at least the first half must remain.
    // The single text has to fit whole, with letters no smaller than 20.
    ask({.text = text + text});
    EXPECT_TRUE(text_on_box().starts_with(text));
    EXPECT_TRUE(text_on_box().ends_with("…"));
    ask({.text = text});
    EXPECT_EQ(text_on_box(), text);
    running.pass(0.3);
    msg_box& box = *shown<msg_box>()[0];
    const auto& words = *box.find<label>("label_node");
    EXPECT_LE(measure_text(text, words.style(), words.size().width).height, words.size().height);
    EXPECT_GE(words.style().size, 20);
    const rect place = words.window_bounds(), button = box.find("bt_kown")->window_bounds();
    // y grows upwards: the top of the words must lie below the title, and their bottom above the
    // button.
    EXPECT_LT(place.origin.y + place.size.height, box.find("label_title")->window_bounds().origin.y);
    EXPECT_GT(place.origin.y, button.origin.y + button.size.height);
}

TEST_F(noticed, a_table_has_boxes_of_its_own) {
    some_root::rules = {.closes_boxes = true};
    open<some_root>(*scene);
    auto texts = [&] {
        std::set<std::string> all;
        for (msg_box* box : shown<msg_box>()) all.insert(box->find<label>("label_node")->text());
        return all;
    };
    using boxes = std::set<std::string>;
    ask({.text = "first"});
    // The three kinds of box stand side by side and differ in what a repeat does. Of the room
    // messages the later one stays, of the socket messages the first.
    for (const char* text : {"room closed", "room gone"})
        g_notifyer->notify_ui_event(ui_notify_open_msg_box_1, {.text = text});
    for (const char* text : {"lost", "lost again"})
        g_notifyer->notify_ui_event(ui_notify_socket_msg_box, {.text = text});
    EXPECT_EQ(texts(), (boxes{"first", "room gone", "lost"}));
    // Closes the ordinary box alone; the other two kinds stay.
    g_notifyer->notify_ui_event(ui_notify_close_msg_box);
    running.pass(0.4);
    EXPECT_EQ(texts(), (boxes{"room gone", "lost"}));
}

TEST_F(noticed, a_box_can_be_answered_over_a_lock) {
    open<some_root>(*scene);
    bool answered = false;
    ask({.text = "gone", .confirm = [&] { answered = true; }});
    // The lock comes after the box and must neither cover its button nor swallow the press.
    lock({.timeout = 60});
    press_button("bt_kown");
    EXPECT_TRUE(answered);
}

TEST_F(noticed, one_lock_that_starts_anew_with_each_request) {
    some_root::rules = {.enters_rooms = true};
    open<some_root>(*scene);
    lock({.timeout = 4, .loading_name = "connect_room_socket"});
    running.pass(3);
    // The second request reuses the lock and starts its 4 seconds anew: it is still there at 6 and
    // gone at 7.1. It brings no name, so the time-out reports the name from the first request.
    // show_ani = 0 hides the text.
    lock({.timeout = 4, .show_ani = 0});
    ASSERT_EQ(shown<loading>().size(), 1u);
    EXPECT_FALSE(shown<loading>()[0]->find("auto_text")->visible());
    running.pass(3);
    EXPECT_EQ(shown<loading>().size(), 1u);
    running.pass(1.1);
    EXPECT_TRUE(shown<loading>().empty());
    EXPECT_EQ(timed_out, (std::vector<std::string>{"connect_room_socket"}));
    EXPECT_EQ(text_on_box(), "链接游戏内服务器超时，请重试");

    lock({});
    unlock();
    EXPECT_TRUE(shown<loading>().empty());
    EXPECT_EQ(timed_out.size(), 1u) << "an unlock is no time-out";
}

// An answer may lift a lock and set a new one in one event.
TEST_F(noticed, a_lock_may_follow_an_unlock_at_once) {
    open<some_root>(*scene);
    lock({.text = "one"});
    unlock();
    lock({.text = "two"});
    // The unlocked one must be gone or replaced at once, and its end must not carry off the new
    // lock.
    ASSERT_EQ(shown<loading>().size(), 1u);
    EXPECT_EQ(shown<loading>()[0]->find<label>("auto_text")->text(), "two");
}

TEST_F(noticed, states_keep_their_own_rules) {
    bool ignores = true;
    // ignores_locks is a function and is asked at each request, so changing the variable later
    // takes effect without opening the root again.
    some_root::rules = {.ignores_locks = [&] { return ignores; }, .knows_strong_locks = true, .dims = 0.6f};
    open<some_root>(*scene);
    lock({});
    EXPECT_TRUE(shown<loading>().empty());
    ignores = false;
    lock({.is_strong = true, .isShowBg = true});
    // 0.6 of 255 is 153. The dimming needs both the rule and isShowBg, and the plain request that
    // follows takes it away again.
    EXPECT_EQ(shown<loading>()[0]->find("loading_bg")->opacity(), 153);
    lock({});
    EXPECT_EQ(shown<loading>()[0]->find("loading_bg")->opacity(), 0);
    // The plain lock in between has not weakened the strong one, so a plain unlock leaves it
    // standing.
    unlock();
    EXPECT_EQ(shown<loading>().size(), 1u) << "a strong lock yields to a strong unlock alone";
    g_notifyer->notify_ui_event(ui_notify_unlock_screen, {.is_strong = true});
    EXPECT_TRUE(shown<loading>().empty());
}

TEST_F(noticed, seconds_are_counted_from_each_search_for_players) {
    auto& table = scene->add<panel>(extent{1280, 720});
    auto seconds = [&] { return table.find<label>("label_timer")->text(); };
    loading_matching::show_in(table);
    running.pass(2.1);
    // Shown a second time, the counter runs on. It begins at 1s, so after 2.1 seconds it reads 3s;
    // only hiding it makes the next search begin at 1s again.
    loading_matching::show_in(table);
    EXPECT_EQ(seconds(), "3s");
    loading_matching::hide_in(table);
    EXPECT_EQ(table.find("label_timer"), nullptr);
    loading_matching::show_in(table);
    EXPECT_EQ(seconds(), "1s");
}

TEST_F(noticed, a_box_lies_over_a_dialog_on_the_scene_and_closes_when_its_wish_throws) {
    struct result final : view {
        // A plain member, because a class declared inside a function cannot have static data
        // members.
        const std::string layout = "theme/veil";
    };
    open<some_root>(*scene);
    ask({.text = "连接超时", .confirm = [] { throw std::runtime_error("no way"); }});
    // This view is opened on the scene after the box, yet the button must still be reachable. The
    // callback then throws, and the box has to close regardless.
    open<result>(*scene);
    press_button("bt_kown");
    running.pass(0.5);
    EXPECT_TRUE(shown<msg_box>().empty());
}

}  // namespace
}  // namespace lumora
