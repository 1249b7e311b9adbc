#include "core/views/dialogs.h"
#include "core/views/view.h"
#include "login/install.h"
#include "session/with_hall.h"
#include "stand_in/scripted_phone.h"

namespace lumora {
namespace {

TEST_F(with_hall, shows_a_web_page_where_its_dialog_has_room) {
    install_login(client->hooks);
    scripted_phone phone;
    the_profile().device = platform::android;
    gt::openUrlWebView("https://lumora.test/terms", *scene, "用户协议");
    wait(0.1);

    node* dialog = the_screen().scene()->find("WebviewDlg");
    ASSERT_TRUE(dialog);
    EXPECT_EQ(phone.page.url, "https://lumora.test/terms");
    const rect window = dialog->find("auto_bg")->window_bounds();
    EXPECT_GT(phone.page.place.size.width, window.size.width * 0.8f);
    // From the top here, from the bottom there.
    EXPECT_GT(phone.page.place.origin.y, 720 - window.origin.y - window.size.height);

    static_cast<view*>(dialog)->remove();
    EXPECT_EQ(phone.page.url, "");
    the_profile() = {};
}

TEST_F(with_hall, shows_a_web_page_between_the_bars_of_a_narrow_window) {
    install_login(client->hooks);
    scripted_phone phone;
    the_profile().device = platform::android;
    the_screen().set_frame_size({640, 1360});  // 500 are left over above and below
    gt::openUrlWebView("https://lumora.test/terms", *scene, "用户协议");
    wait(0.1);

    const auto [corner, size] = phone.page.place;
    EXPECT_GT(corner.y, 500);
    EXPECT_LT(corner.y + size.height, 860);
    EXPECT_LT(corner.x + size.width, 640);
    static_cast<view*>(the_screen().scene()->find("WebviewDlg"))->remove();
    the_profile() = {};
}

TEST_F(with_hall, shows_no_page_but_one_of_the_web) {
    install_login(client->hooks);
    scripted_phone phone;
    the_profile().device = platform::android;
    for (const char* address :
         {"file:///data/settings#http", "javascript:alert('http://')", " http://a.test"}) {
        gt::openUrlWebView(address, *scene, "活动");
        EXPECT_EQ(phone.page.url, "");
        wait(0.5);
        EXPECT_FALSE(the_screen().scene()->find("WebviewDlg")) << address;
    }
    EXPECT_EQ(std::exchange(warnings, {}).size(), 3u);
    the_profile() = {};
}

}  // namespace
}  // namespace lumora
