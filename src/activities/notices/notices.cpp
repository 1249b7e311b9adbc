/*
 * Reads the answers about activities, the update notice and the cheat scan, and raises them as
 * events for the dialogs. Of the three requests, the scan alone has a route for failure here.
 */
#include "activities/notices/notices.h"

#include "activities/events.h"
#include "activities/routes.h"
#include "shop/settings_document.h"

namespace lumora {

namespace {

activity read_activity(const nlohmann::json& from) {
    // In the order of the fields of activity, which are all strings, so a swap would still
    // compile.
    return {read_text(from, "title"), read_text(from, "imgUrl"), read_text(from, "jumpUrlAddress")};
}

// The settings can withdraw a notice whose document still stands.
std::string update_notice(const nlohmann::json& document) {
    constexpr const char* none = "暂无公告";
    // Until the settings have come, the document decides alone.
    if (gt::settingResponse && gt::settingResponse->updateVersion == 0) return none;
    return read_text(document, "uploadLog", none);
}

}  // namespace

void enter_notice_routes() {
    routes().on_success("request_activitydlg_data", [](const http_response& answer) {
        events().raise(ui_notify_activitydlg_data, read_each(answer.response_data, "data", read_activity));
    });
    routes().on_success("new_updata_json_event", [](const http_response& answer) {
        events().raise(ui_notify_update_json, update_notice(answer.response_data));
    });
    routes().on_success("cheat_dlg_request_url", [](const http_response& answer) {
        const auto& document = answer.response_data;
        // A missing figure stays an empty optional, which CheatDlg takes for a failure.
        events().raise(ui_notify_cheat_request_suc,
                       {find_text(document, "scanTime"), find_text(document, "scanNum")});
    });
    routes().on_failure("cheat_dlg_request_url",
                        [](const http_failure&) { events().raise(ui_notify_cheat_request_fail); });
}

}  // namespace lumora
