// Which ways to log in a player is offered, and which one his phone takes by itself when he has logged in
// before.
#include "core/app/build_settings.h"
#include "core/player/stored_settings.h"
#include "login/install.h"
#include "session/with_hall.h"
#include "stand_in/scripted_phone.h"

namespace lumora {
namespace {

// One row of the test: the device, the buttons its login screen has to show and what it then does
// unasked. The members with a default stand last, so that a row may leave them out.
struct way {
    const char* where;
    profile here;
    std::vector<std::string> buttons;
    std::string repeats;  // a call of the phone, or a path of the web API; empty: the player presses
    std::string test_password = {};
    bool official = true;
    int last_time = LOGIN_TYPE::WEIXIN;

    friend void PrintTo(const way& one, std::ostream* out) { *out << one.where; }
};

struct ways_in : with_hall, testing::WithParamInterface<way> {
    // The row's profile is in force from construction on, before SetUp; the former one is kept
    // here for TearDown.
    profile installed = std::exchange(the_profile(), GetParam().here);
    build_settings built = the_build();
    scripted_phone phone;

    // Every row stores a former login, the desktop ones too, so a row that repeats nothing does
    // not owe that to an empty store.
    void install_more(module_hooks& hooks) override {
        install_login(hooks);
        the_build().test_login_password = GetParam().test_password;
        the_build().server_official = GetParam().official;
        user_storage_data(login_openid_key, "o-1");
        user_storage_data(login_userType_key, std::to_string(GetParam().last_time));
    }
    // The base goes first, while the row's profile and build still hold; only then do the globals
    // get their former values back.
    void TearDown() override {
        with_hall::TearDown();
        the_profile() = installed;
        the_build() = built;
    }

    // Hidden buttons are looked up too, so all six have to exist in the scene. A row must name its
    // buttons in the order of this list to compare equal.
    std::vector<std::string> shown() const {
        std::vector<std::string> names;
        for (const char* name :
             {"auto_bt_wx_login", "btn_apple", "auto_bt_channel", "auto_yyb_qq", "auto_yyb_wx", "btn_guest"})
            if (the_screen().scene()->find(name)->shown()) names.push_back(name);
        return names;
    }
    // Calls of the phone and requests to the web API go into one list, so that a second login
    // beside the expected one shows up.
    std::vector<std::string> repeated() const {
        std::vector<std::string> asked;
        for (const char* call :
             {"vivo_login", "huawei_login", "yyb_auto_login", "weixin_login", "appleLogin"})
            if (phone.asked(call)) asked.push_back(call);
        if (hall.web.times_asked("/user/autoLogin")) asked.push_back("autoLogin");
        return asked;
    }
};

TEST_P(ways_in, fit_the_phone_and_its_store) {
    EXPECT_EQ(shown(), GetParam().buttons);
    // Nothing is pressed: whatever is asked for in this time, the client has started by itself.
    wait(1.5);
    const std::string& one = GetParam().repeats;
    EXPECT_EQ(repeated(), one.empty() ? std::vector<std::string>() : std::vector{one});
}

profile android(int channel) { return {.device = platform::android, .ChannleAppID = channel}; }

// Neighbouring rows differ in little: "android after a guest" changes only the last login type of
// "android", and "autoLogin" is no longer expected.
INSTANTIATE_TEST_SUITE_P(
    login, ways_in,
    testing::Values(
        way{"desktop", {}, {"auto_bt_wx_login", "btn_apple"}, ""},
        way{"desktop with a password", {}, {"auto_bt_wx_login", "btn_apple", "btn_guest"}, "", "p"},
        way{"android", android(C_ID::common), {"auto_bt_wx_login"}, "autoLogin", "p"},
        way{"android on a test server",
            android(C_ID::common),
            {"auto_bt_wx_login", "btn_guest"},
            "autoLogin",
            "p",
            false},
        way{"android after a guest",
            android(C_ID::common),
            {"auto_bt_wx_login"},
            "",
            "p",
            true,
            LOGIN_TYPE::GUEST},
        way{"vivo", android(C_ID::vivo), {"auto_bt_channel"}, "vivo_login"},
        way{"huawei", android(C_ID::huawei), {"auto_bt_channel"}, "huawei_login"},
        way{"yyb", android(C_ID::yyb), {"auto_yyb_qq", "auto_yyb_wx"}, "yyb_auto_login"},
        way{"ios", {.device = platform::ios}, {"auto_bt_wx_login", "btn_apple"}, "autoLogin"},
        way{"ios under review",
            {.device = platform::ios, .isReviewVersion = true},
            {"btn_apple"},
            "autoLogin"}));

}  // namespace
}  // namespace lumora
