#include "login/install.h"

#include "core/app/state_parts.h"
#include "core/wire/endpoints.h"
#include "login/login_data.h"
#include "login/login_view.h"
#include "login/web_page.h"
#include "session/web/routes.h"

namespace lumora {

void install_login(module_hooks& hooks) {
    hooks.login = [](state_parts& parts, node& scene) {
        parts.make<login_data>();
        parts.show<login_view>(scene);
    };
    routes().never_repeat(login_event);
    routes().quiet(location_event);
    // The hall hears one that comes late. Its refusal is no news there, nor at a table: the player is in.
    routes().ends_lock(login_event);
    routes().never_at_table(login_event);
    routes().on_failure(login_event, [](const http_failure&) {});
    hooks.open.web_page = [](node& root, const std::string& url, const std::string& title) {
        open<WebviewDlg>(root, url, title);
    };
}

}  // namespace lumora
