/*
 * Offers two buttons, one opening the report page and one the real-name view in the parent, and
 * asks for the user's data at opening.
 */
#include "activities/notices/report_dlg.h"

#include "core/app/build_settings.h"
#include "core/app/client.h"
#include "core/views/dialogs.h"
#include "engine/screen.h"
#include "session/web/ask.h"

namespace lumora {

void ReportDlg::opened() {
    on_press("btn_close", [this] { remove(); });
    on_press("bt_report", [] {
        the_screen().open_address(g_client.ReportUrl.empty() ? the_build().default_report_url
                                                             : g_client.ReportUrl);
    });
    on_press("bt_renzheng", [this] {
        // The parent is needed first; once removed, the dialog has none.
        gt::openRenZhengView(*parent());
        remove();
    });
    ask_web("request_getuser_info_event", "user/getUserInfo");
}

}  // namespace lumora
