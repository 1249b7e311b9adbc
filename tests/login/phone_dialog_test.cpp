#include <gmock/gmock.h>

#include "core/app/build_settings.h"
#include "core/player/stored_settings.h"
#include "login/login_dialog_view.h"
#include "session/web/phone_codes.h"
#include "session/with_hall.h"

namespace lumora {
namespace {

struct phone_dialogs : with_hall {
    handle<login_dialog_view> dialog;
    subscription answers = events().listen(core_notify_http_response_successful, hear_phone_answer);

    void SetUp() override {
        with_hall::SetUp();
        the_build().im_code = "1234";
    }

    void show(phone_purpose why) {
        dialog = open<login_dialog_view>(*scene, why);
        wait(0.5);
    }
    void type(const std::string& phone, const std::string& code = "") {
        dialog->find<edit_box>("bg_edit_verify_phone")->set_text(phone);
        dialog->find<edit_box>("bg_edit_verify")->set_text(code);
    }
    void press_on(const char* name) {
        tap(*dialog->find(name));
        wait(0.25);
    }
    bool shows(const char* name) const { return dialog->find(name)->shown(); }
    std::string seconds() const { return dialog->find<digit_label>("atlas_count")->text(); }
};

TEST_F(phone_dialogs, refuse_what_is_no_phone_number) {
    show(phone_purpose::bind);
    for (const char* typed : {"", "1380013800", "138001380001", "1380013800a", "手机号码手机号码手机号"}) {
        type(typed);
        press_on("bt_get_verify");
        press_on("bt_ok");
        EXPECT_EQ(take_told(), std::vector<std::string>(2, "box 手机号只能是11位数字!")) << typed;
    }
    EXPECT_EQ(hall.web.times_asked("/user/message/send"), 0);
    EXPECT_EQ(hall.web.times_asked("/user/wxPhoneBind"), 0);
}

TEST_F(phone_dialogs, send_no_sms_before_the_picture_code_has_come) {
    hall.web.answer("/user/pic/pic", {{"code", 200}, {"data", {{"sid", ""}}}});
    show(phone_purpose::bind);
    hall.web.answer("/user/pic/pic", {{"code", 200}, {"data", {{"sid", "late"}}}});
    type("13800138000");
    press_on("bt_get_verify");
    EXPECT_EQ(hall.web.form("/user/message/send"),
              (std::map<std::string, std::string>{
                  {"phone", "13800138000"}, {"sid", "late"}, {"verify", "1234"}, {"userId", "1001"}}));
}

TEST_F(phone_dialogs, count_a_minute_until_the_next_code) {
    show(phone_purpose::bind);
    type("13800138000");
    press_on("bt_get_verify");
    EXPECT_FALSE(shows("bt_get_verify"));
    EXPECT_EQ(seconds(), "60");
    wait(59);
    EXPECT_EQ(seconds(), "1");
    EXPECT_FALSE(shows("bt_get_verify"));
    wait(1);
    EXPECT_TRUE(shows("bt_get_verify"));
}

TEST_F(phone_dialogs, bind_a_first_phone_and_then_another_one) {
    show(phone_purpose::bind);
    type("13800138000", "4711");
    press_on("bt_ok");
    EXPECT_EQ(hall.web.form("/user/wxPhoneBind")["verifyCode"], "4711");
    EXPECT_EQ(get_my_phone(), "13800138000");
    wait(1);
    EXPECT_FALSE(dialog);

    show(phone_purpose::change);
    type("13900139000", "4712");
    press_on("bt_ok");
    EXPECT_EQ(hall.web.form("/user/updateBindPhone")["newPhone"], "13900139000");
    EXPECT_EQ(get_my_phone(), "13900139000");
}

TEST_F(phone_dialogs, in_the_wzq_mode_bind_under_an_id_of_their_own) {
    show(phone_purpose::bind_wzq);
    note(core_notify_http_response_successful, [](auto& answer) { return answer.event_name; });
    type("13800138000", "4711");
    press_on("bt_ok");
    EXPECT_EQ(hall.web.form("/user/wxPhoneBind")["phone"], "13800138000");
    EXPECT_THAT(take_told(), testing::Contains("wzq_phone_bind_event"));
}

}  // namespace
}  // namespace lumora
