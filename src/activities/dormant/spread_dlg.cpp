/*
 * Shows a promoter's contact and the player's own standing, each filled from its own web answer.
 * opened() first listens for both events and then sends both requests; updateData() and
 * refreshView() each fill their part when their answer comes, in whichever order.
 */
#include "activities/dormant/spread_dlg.h"

#include "activities/union/union_records.h"
#include "core/wire/read_json.h"
#include "session/web/ask.h"
#include "session/web/picture_cache.h"
#include "widgets/sharing/copying.h"

namespace lumora {

void SpreadDlg::opened() {
    listen(ui_notify_spread_dlg_url, [this](const promoter_contact& contact) { updateData(contact); });
    listen(ui_notify_getuser_info_success, [this](const nlohmann::json& answer) {
        // An answer without "data" leaves the view as it was.
        if (lumora::has(answer, "data")) refreshView(read_object(answer, "data"));
    });
    on_press("bt_close", [this] { remove(); });
    on_press("bt_exchange", [this] {
        request_point_exchange();
        remove();
    });
    ask_web("request_getuser_info_event", "user/getUserInfo");
    ask_web("request_spread_dlg_url", "api/querySalesStaffInfo");
}

void SpreadDlg::updateData(const promoter_contact& contact) {
    const std::string id = contact.salesStaffWx.value_or("");
    // Without a WeChat id both the text and the copy button are hidden, so the empty id set below
    // is neither seen nor copied.
    for (const char* part : {"Text_tip2", "bt_copy"}) get(part).set_visible(contact.salesStaffWx.has_value());
    set_text("Text_tip2", "详情请咨询微信：" + id);
    on_press("bt_copy", [id] { copy_and_tell(id); });
    show_cached_picture(get<image>("Image_code"), picture_of::promoter, contact.salesStaffQrcodeImgAddr);
}

// From the answer itself: in the player's record the union may have put its rank under the same name.
void SpreadDlg::refreshView(const nlohmann::json& account) {
    // Just the value 2 counts as a promoter; it swaps the invitation to act for the finished
    // state.
    const bool is_promoter = read_int(account, "salesStaff") == 2;
    get("nodeAction").set_visible(!is_promoter);
    get("nodeFinish").set_visible(is_promoter);
    set_text("Text_f_tip1", "你目前的积分：" + read_text(account, "salesStaffPoint"));
}

}  // namespace lumora
