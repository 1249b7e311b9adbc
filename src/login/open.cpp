/*
 * Fills two slots of the client's rooms: the log-in state, whose data is made before its view, and
 * the dialog for web pages.
 */
#include "login/open.h"

#include "core/state_parts.h"
#include "login/login_data.h"
#include "login/login_view.h"
#include "login/web_page.h"

namespace lumora {

void open_login_room(later_rooms& rooms) {
    rooms.login = [](state_parts& parts, node& scene) {
        parts.make<login_data>();
        parts.show<login_view>(scene);
    };
    rooms.open.web_page = [](node& root, const std::string& url, const std::string& title) {
        open<WebviewDlg>(root, url, title);
    };
}

}  // namespace lumora
