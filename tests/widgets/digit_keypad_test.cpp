/*
 * Drives two keypads by tapping their buttons: digit_keypad, which gets its limit and its listener
 * through keypad_rules, and input_common_view, which takes the listener alone. The fixture gathers
 * each code handed on in codes, so a test can check both what arrived and whether the pad is
 * closing.
 */
#include "widgets/dialogs/digit_keypad.h"

#include <gmock/gmock.h>

#include "session/events.h"
#include "with_client.h"

namespace lumora {
namespace {

struct keypad : with_client {
    std::vector<std::string> codes;
    handle<view> pad;

    void SetUp() override {
        with_client::SetUp();
        start();
    }
    auto gather() {
        return [this](const std::string& code) { codes.push_back(code); };
    }
    void keys(std::initializer_list<const char*> names) {
        running.pass(0.3);
        for (const char* name : names) tap(*pad->find(std::string("bt_") + name));
    }
};

TEST_F(keypad, hands_on_the_digits_as_typed_and_no_more_than_it_takes) {
    pad = open<digit_keypad>(*scene, keypad_rules{.okFunc = gather(), .longest = 3});
    // The first delete meets an empty entry and changes nothing. bt_10 types a 0, so two presses
    // give 00; 5 makes 005, 9 is refused as a fourth digit, delete leaves 00 and 7 makes 007.
    keys({"delete", "10", "10", "5", "9", "delete", "7", "ok"});
    EXPECT_THAT(codes, testing::ElementsAre("007"));
    EXPECT_TRUE(pad->closing());
    EXPECT_THAT(warnings, testing::IsEmpty());
}

TEST_F(keypad, the_general_one_asks_for_a_code_and_closes_when_told) {
    std::string box;
    auto hears =
        events().listen(ui_notify_open_msg_box, [&](const msg_box_data& asked) { box = asked.text; });
    pad = open<input_common_view>(*scene, gather());
    keys({"ok"});
    EXPECT_EQ(box, "请输入邀请码!");
    EXPECT_FALSE(pad->closing());
    events().raise(ui_notify_close_common_code_input);
    EXPECT_TRUE(pad->closing());
    EXPECT_THAT(codes, testing::IsEmpty());
}

}  // namespace
}  // namespace lumora
