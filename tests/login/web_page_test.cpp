/*
 * Opens web pages through gt::openUrlWebView and compares the page that the scripted phone was
 * asked to show with the dialog drawn around it. The phone measures from the top of the window and
 * the scene from the bottom, so the places are converted before they are compared. Page and dialog
 * have to come and go together.
 */
#include "core/views/dialogs.h"
#include "core/views/view.h"
#include "login/install.h"
#include "session/with_hall.h"
#include "stand_in/scripted_phone.h"

namespace lumora {
namespace {

struct web_page : with_hall {
    scripted_phone phone;

    void SetUp() override {
        with_hall::SetUp();
        install_login(client->hooks);
        the_profile().device = platform::android;
    }
    ~web_page() override { the_profile() = {}; }

    void open_page(const char* address) {
        gt::openUrlWebView(address, *scene, "用户协议");
        wait(0.1);
    }
    static node* dialog() { return the_screen().scene()->find("WebviewDlg"); }
};

TEST_F(web_page, shows_where_its_dialog_has_room) {
    open_page("https://lumora.test/terms");
    ASSERT_TRUE(dialog());
    EXPECT_EQ(phone.page.url, "https://lumora.test/terms");
    // 720 less the window's origin and height is the gap above it, counted from the top as the
    // phone does.
    const rect window = dialog()->find("auto_bg")->window_bounds();
    EXPECT_GT(phone.page.place.size.width, window.size.width * 0.8f);
    // From the top here, from the bottom there.
    EXPECT_GT(phone.page.place.origin.y, 720 - window.origin.y - window.size.height);

    dialog()->remove();
    EXPECT_EQ(phone.page.url, "");
}

TEST_F(web_page, shows_between_the_bars_of_a_narrow_window) {
    the_screen().set_frame_size({640, 1360});  // 500 are left over above and below
    open_page("https://lumora.test/terms");
    // The scene fills 1360 - 2 * 500 = 360 in height, from 500 to 860, and the page must stay
    // within it.
    const auto [corner, size] = phone.page.place;
    EXPECT_GT(corner.y, 500);
    EXPECT_LT(corner.y + size.height, 860);
    EXPECT_LT(corner.x + size.width, 640);
}

TEST_F(web_page, opens_for_addresses_of_the_web_alone_and_forgives_their_blanks) {
    const std::pair<const char*, const char*> cases[] = {
        {"file:///data/settings#http", ""},
        {"javascript:alert('http://')", ""},
        {"http://a.test/\nb", ""},
        {"  ", ""},
        {"  https://a.test/a form?b= c\n", "https://a.test/a%20form?b=%20c"},
    };
    for (const auto& [address, opened] : cases) {
        open_page(address);
        EXPECT_EQ(phone.page.url, opened) << address;
        EXPECT_EQ(dialog() != nullptr, phone.page.url != "") << address;
    }
    // Four of the five addresses are refused, with four warnings in all; taking them also empties
    // the list.
    EXPECT_EQ(std::exchange(warnings, {}).size(), 4u);
}

}  // namespace
}  // namespace lumora
