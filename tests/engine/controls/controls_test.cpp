/*
 * Drives buttons, check boxes, sliders, progress displays and edit boxes through a simulated
 * screen, with presses, drags, keys and typed text, and checks what they tell their listeners.
 * Controls are put at one fixed place, so a test can speak of a point inside and one outside. The
 * edit box tests share a field whose notices are gathered as letters in one string, which makes
 * their order testable. Typed text goes to the field that has the focus, so those tests tap first.
 */
#include "engine/controls/controls.h"

#include "engine/scene/tree.h"
#include "engine/with_engine.h"

namespace lumora {
namespace {

struct controls : with_engine {
    // Centres the control on 200 by 200: one that is 100 wide reaches from 150 to 250. The
    // positions in the slider and cursor tests are reckoned from this.
    template <class T, class... Arguments>
    T& put(extent size, Arguments&&... arguments) {
        auto& made = scene->add<T>(std::forward<Arguments>(arguments)...);
        made.set_size(size);
        made.set_position({200, 200});
        return made;
    }
    static constexpr vec2 inside{200, 200}, outside{600, 200};
};

TEST_F(controls, a_button_answers_a_release_inside_only) {
    auto& one = put<button>({100, 40});
    int clicks = 0;
    one.on_click([&] { ++clicks; });
    press(inside);
    EXPECT_TRUE(one.looks_pressed());
    the_screen().drag(outside);
    the_screen().release(outside);
    EXPECT_FALSE(one.looks_pressed());
    EXPECT_EQ(clicks, 0);
    tap(inside);
    EXPECT_EQ(clicks, 1);
    // The count must stay at 1: a disabled button takes no click.
    one.set_enabled(false);
    tap(inside);
    EXPECT_EQ(clicks, 1);
}

TEST_F(controls, a_button_made_untouchable_while_held_gets_no_release) {
    auto& one = put<button>({100, 40});
    int heard = 0;
    one.on_touch([&](const touch&) { ++heard; });
    one.on_click([&] { ++heard; });
    press(inside);
    EXPECT_EQ(heard, 1);
    // The first count came from the beginning of the press. From here on neither the release nor a
    // click may arrive, yet the button must stop looking pressed.
    one.set_touchable(false);
    the_screen().release(inside);
    EXPECT_EQ(heard, 1);
    EXPECT_FALSE(one.looks_pressed());
}

TEST_F(controls, a_button_may_end_itself_in_its_click) {
    auto& one = put<button>({100, 40});
    bool clicked = false;
    one.on_touch([&](const touch& what) {
        // The touch listener hears the release before the click is told, so the button has left
        // the scene by then. The click must still come, which needs the button to stay alive until
        // the release is dealt with.
        if (what.phase == touch::ended) one.remove();
    });
    one.on_click([&] { clicked = true; });
    tap(inside);
    EXPECT_TRUE(clicked);
    EXPECT_TRUE(scene->children().empty());
}

TEST_F(controls, copies_have_parts_of_their_own) {
    auto& one = put<button>({100, 40});
    one.set_text("确定");
    one.set_caption_way({0, 3});
    auto copy = one.clone();
    auto& twin = static_cast<button&>(*copy);
    EXPECT_EQ(twin.caption().text(), "确定");
    EXPECT_EQ(twin.caption().position(), one.caption().position());
    twin.set_text("取消");
    EXPECT_EQ(one.caption().text(), "确定");
    // One child means that the copy has one caption; a caption copied and another one made anew
    // would give two.
    EXPECT_EQ(twin.children().size(), 1u);
}

TEST_F(controls, a_check_box_tells_of_presses_and_not_of_code) {
    auto& one = put<check_box>({40, 40});
    std::vector<bool> told;
    one.on_change([&](bool checked) { told.push_back(checked); });
    one.set_checked(true);
    tap(inside);
    tap(inside);
    // Setting it from code checks it silently, so the first tap unchecks it and the second checks
    // it again.
    EXPECT_EQ(told, (std::vector{false, true}));
}

TEST_F(controls, a_slider_follows_the_finger) {
    auto& one = put<slider>({100, 20}, "", "", "");
    std::vector<float> told;
    one.on_change([&](float percent) { told.push_back(percent); });
    // The slider begins at 150 and is 100 wide, so 175 is 25 percent. The drag to 400 is held at
    // 100 although it also leaves the slider upwards, and the release there tells nothing more.
    press({175, 200});
    the_screen().drag({400, 300});
    the_screen().release({400, 300});
    EXPECT_EQ(told, (std::vector{25.f, 100.f}));
    EXPECT_EQ(one.percent(), 100);
}

TEST_F(controls, show_a_new_share_in_the_next_frame_and_the_same_one_in_none) {
    auto asks_for_a_frame = [](auto& one, float percent) {
        // Forgetting first means that whatever is noted afterwards was asked for by set_percent
        // alone.
        unseen_changes::forget();
        one.set_percent(percent);
        return unseen_changes::now() == unseen_changes::kind::all;
    };
    auto& bar = put<loading_bar>({100, 20});
    auto& sector = put<radial_progress>({100, 100});
    EXPECT_TRUE(asks_for_a_frame(bar, 40));
    EXPECT_FALSE(asks_for_a_frame(bar, 40));
    EXPECT_TRUE(asks_for_a_frame(sector, 40));
    EXPECT_FALSE(asks_for_a_frame(sector, 40));
}

struct edit_boxes : controls {
    edit_box* field = nullptr;
    std::string told;

    void SetUp() override {
        controls::SetUp();
        field = &put<edit_box>({200, 40});
        field->on_notice([this](edit_box::notice what) {
            // The notice's number picks the letter, so the string must keep the order of the enum.
            told += "bcre"[static_cast<int>(what)];  // began, changed, returned, ended
        });
    }
};

TEST_F(edit_boxes, take_what_is_typed_and_tell_of_it) {
    the_screen().type("x");
    EXPECT_EQ(field->text(), "");
    tap(inside);
    EXPECT_TRUE(field->focused());
    the_screen().type("麻将a");
    // The cursor steps before the a, backspace takes the second character, and the new one goes in
    // at the same spot. Typing, deleting and typing make three changes; moving the cursor makes
    // none.
    the_screen().key("left");
    the_screen().key("backspace");
    the_screen().type("雀");
    EXPECT_EQ(field->text(), "麻雀a");
    the_screen().key("return");
    EXPECT_FALSE(field->focused());
    EXPECT_EQ(told, "bcccre");
}

TEST_F(edit_boxes, end_when_something_else_is_pressed_or_they_leave) {
    tap(inside);
    tap(outside);
    EXPECT_EQ(told, "be");
    tap(inside);
    // Leaving the scene must end the editing and also give up the focus, or the screen would go on
    // pointing at a field that has gone.
    field->remove();
    EXPECT_EQ(told, "bebe");
    EXPECT_FALSE(the_screen().focus());
}

TEST_F(edit_boxes, end_before_a_press_elsewhere_is_heard_and_not_by_their_own) {
    // Brackets mark the beginning and end of touches that reach the scene. In the last string the
    // e stands before the opening bracket, so the field has ended before anyone hears of the press
    // elsewhere.
    scene->on_touch([this](const touch& what) { told += what.phase == touch::began ? "(" : ")"; });
    tap(inside);
    tap(inside);
    EXPECT_EQ(told, "b");
    tap(outside);
    EXPECT_EQ(told, "be()");
}

TEST_F(edit_boxes, count_characters_and_refuse_what_does_not_fit) {
    // The limit counts characters and not bytes: each of these takes three bytes in UTF-8, and
    // four of them fit.
    field->set_longest(4);
    tap(inside);
    the_screen().type("一二三四五六");
    EXPECT_EQ(field->text(), "一二三四");
    field->set_text("");
    field->set_mode(edit_box::mode::numeric);
    the_screen().type("1a2-3");
    EXPECT_EQ(field->text(), "123");
    field->set_mode(edit_box::mode::any);
    field->set_text("");
    the_screen().type("a\nb\t");
    EXPECT_EQ(field->text(), "ab");
    field->set_text("");
    // Stray and cut-off bytes, an overlong form, a surrogate half and a value above U+10FFFF are
    // dropped one by one, and the two whole characters among them stay.
    the_screen().type("\xff麻\xe9\xba\xc0\xaf\xed\xa0\x80\xf4\x90\x80\x80\x80😀");
    EXPECT_EQ(field->text(), "麻😀") << "pasted from who knows where";
}

TEST_F(edit_boxes, can_be_copied) {
    field->set_text("麻将");
    auto& twin = static_cast<edit_box&>(scene->adopt(field->clone()));
    twin.set_position({600, 200});
    EXPECT_EQ(twin.children().size(), field->children().size());
    // The point outside is now the middle of the copy. Its text is 48 wide and ends left of there,
    // so the cursor goes to the end and the mark is added to the copy alone.
    tap(outside);
    the_screen().type("!");
    EXPECT_EQ(twin.text(), "麻将!");
    EXPECT_EQ(field->text(), "麻将");
}

TEST_F(edit_boxes, put_the_cursor_where_the_finger_was) {
    field->set_text("一二三四五六");
    // 100 is the left edge, 20 the margin, and two letters make 48, so the tap falls between the
    // second and third.
    tap({100 + 20 + 24 * 2, 200});  // letters are 24 wide
    the_screen().type("|");
    EXPECT_EQ(field->text(), "一二|三四五六");
}

TEST_F(edit_boxes, put_the_cursor_into_the_line_that_was_tapped) {
    field->set_mode(edit_box::mode::several_lines);
    // Room for three letters between margins of 20, so seven letters break into lines of three,
    // three and one.
    field->set_size({20 + 24 * 3 + 20, 200});  // letters are 24 wide, lines 30 high
    const vec2 corner = field->window_bounds().origin + vec2{20, 200 - 20};
    const char *seven = "一二三四五六七", *gap = "一\n\n四";
    struct {
        const char* text;
        float letter, line;
        const char* after;
    } const taps[] = {{seven, 1.1f, 0.5f, "一|二三四五六七"},
                      {seven, 1.9f, 1.5f, "一二三四五|六七"},
                      {seven, 3.5f, 0.5f, "一二三|四五六七"},
                      {seven, 3.5f, 1.5f, "一二三四五六|七"},
                      {seven, 3.5f, 4, "一二三四五六七|"},
                      {gap, 1, 0.5f, "一|\n\n四"},
                      {gap, 1, 1.5f, "一\n|\n四"},
                      {"", 1, 2, "|"}};
    for (const auto& one : taps) {
        field->set_text(one.text);
        // Heights grow upwards, hence the minus. A tap goes to the nearest gap: 1.9 letters into
        // the second line is gap two there, so 3 + 2 = 5 letters stand before the cursor. Right of
        // a line means its end, and below the last line means the end of the text.
        tap(corner + vec2{one.letter * 24, -one.line * 30});
        the_screen().type("|");
        EXPECT_EQ(field->text(), one.after);
    }
}

// An input method shows the sounds of a word until one is chosen; it opens beside the cursor.
TEST_F(edit_boxes, show_a_word_that_is_not_chosen_yet) {
    field->set_text("一三");
    tap({100 + 20 + 24, 200});
    const rect before = field->cursor_place();
    EXPECT_NEAR(before.origin.x, 100 + 20 + 24, 1);
    EXPECT_NEAR(before.origin.y + before.size.height / 2, 200, 2);
    // The unfinished word moves the cursor along but is not part of the text yet. Typing then
    // replaces it, which leaves the cursor one letter, 24, further than before.
    the_screen().compose("er");
    EXPECT_GT(field->cursor_place().origin.x, before.origin.x + 10);
    EXPECT_EQ(field->text(), "一三");
    the_screen().type("二");
    EXPECT_EQ(field->text(), "一二三");
    EXPECT_NEAR(field->cursor_place().origin.x, before.origin.x + 24, 1);
}

TEST_F(edit_boxes, keep_a_word_that_was_seen_but_never_chosen) {
    tap(inside);
    the_screen().compose("世界");
    // Ending the editing takes over the unfinished word as if it had been chosen.
    tap(outside);
    EXPECT_EQ(field->text(), "世界");
    EXPECT_FALSE(field->focused());
}

TEST_F(edit_boxes, can_centre_and_capitalise) {
    field->set_centred(true);
    field->set_capitals(true);
    tap(inside);
    the_screen().type("1x");
    EXPECT_EQ(field->text(), "1X");
    // The box is 200 wide, so its middle is 100 from the left. Centred text has its start and its
    // end equally far from there.
    const float middle = field->window_bounds().origin.x + 100, end = field->cursor_place().origin.x;
    the_screen().key("home");
    EXPECT_NEAR(middle - field->cursor_place().origin.x, end - middle, 2);
}

}  // namespace
}  // namespace lumora
