// The client was left open, and the hall has moved to other addresses meanwhile.
#include "visit/in_the_lobby.h"

namespace lumora {
namespace {

using moved_hall = in_the_lobby;

TEST_F(moved_hall, is_found_by_the_next_log_in) {
    run("hall\nsee login_view");
    g_client.PHP_URL = "http://127.0.0.1:1/";
    run("login\nsee \"登录失败\"\npress msg_box/bt_kown btn_guest\nsee \"ID:1001\"");
}

}  // namespace
}  // namespace lumora
