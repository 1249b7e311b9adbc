#include <gmock/gmock.h>

#include "core/app/build_settings.h"
#include "core/app/launch_tools.h"
#include "core/player/stored_settings.h"
#include "login/login_dialog_view.h"
#include "session/web/phone_codes.h"
#include "session/with_hall.h"
#include "visit/in_the_lobby.h"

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
    // Sets both boxes each time, so a call without a code also clears an earlier one.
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
    // Nothing, 10 digits, 12 digits, and two of the right length, 11 characters, with a letter or
    // without a digit. Each of the two buttons has to refuse with a box of its own, and nothing
    // may be sent.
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
    // The answer changes after the dialog has opened. The SMS request must carry the newer sid, so
    // pressing the button has to ask for the picture code again and wait for it.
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
    // press_on has waited 0.25 seconds already: at 0.25 the label says 60, at 59.25 it says 1, and
    // at 60.25 the button is back.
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

    // The second phone goes to another address, under newPhone instead of phone.
    show(phone_purpose::change);
    type("13900139000", "4712");
    press_on("bt_ok");
    EXPECT_EQ(hall.web.form("/user/updateBindPhone")["newPhone"], "13900139000");
    EXPECT_EQ(get_my_phone(), "13900139000");
}

TEST_F(phone_dialogs, in_the_wzq_mode_bind_under_an_id_of_their_own) {
    show(phone_purpose::bind_wzq);
    // The address is the same as for bind, so the event's name is what tells the two apart.
    note(core_notify_http_response_successful, [](auto& answer) { return answer.event_name; });
    type("13800138000", "4711");
    press_on("bt_ok");
    EXPECT_EQ(hall.web.form("/user/wxPhoneBind")["phone"], "13800138000");
    EXPECT_THAT(take_told(), testing::Contains("wzq_phone_bind_event"));
}

// No button opens the dialog for this.
using by_phone_number = in_the_lobby;

TEST_F(by_phone_number, a_player_logs_in_with_the_code_that_he_was_sent) {
    run("hall\nsee login_view");
    // Opened on the login view, so the script has to see that view first.
    open<login_dialog_view>(the<view>("login_view").root_node(), phone_purpose::log_in);
    // type adds to what stands in the box, unlike set_text: 1380013800 is one digit short and
    // refused, and a further 0 makes 13800138000. The first login is refused by the server; the
    // second comes late, so that the waiting text can be seen.
    run(R"(see    "手机登录" text_tip
           expect login_dialog_view/bt_ok "登录"
           type   bg_edit_verify_phone 1380013800
           key    return
           press  login_dialog_view/bt_ok
           see    "手机号只能是11位数字!"
           press  bt_kown
           type   bg_edit_verify_phone 0
           key    return
           press  bt_get_verify
           asked  user/message/send phone=13800138000 sid=picture-1 channelId=
           see    "请求验证码成功" atlas_count
           press  bt_kown
           type   bg_edit_verify 4711
           key    return
           spoil  user/phoneLogin body '{"code":500,"msg":"验证码错误"}'
           press  login_dialog_view/bt_ok
           see    "登录失败,error:验证码错误"
           spoil  user/phoneLogin late 1
           press  bt_kown login_dialog_view/bt_ok
           see    "正在手机号登录，请稍等..."
           see    hall_view "ID:1001")");
    EXPECT_EQ(hall().web.form("/user/phoneLogin"),
              (std::map<std::string, std::string>{{"channelId", std::to_string(channelId)},
                                                  {"clientVersion", "2.3.1"},
                                                  {"phone", "13800138000"},
                                                  {"loginMode", "1"},
                                                  {"valiCode", "4711"}}));
    EXPECT_EQ(hall().web.times_asked("/user/phoneLogin"), 2);
}

}  // namespace
}  // namespace lumora
