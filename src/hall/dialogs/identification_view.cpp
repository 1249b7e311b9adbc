/*
 * Takes a name and an identity number, checks their form on the phone and sends them to the
 * server. An accepted proof closes the form through ui_notify_close_identification_view; after a
 * request that did not succeed, the balances that follow decide, by way of see_whether_proved. Two
 * flags tie these paths together: waits holds back a second request, and may_be_proved lets the
 * later news close the form.
 */
#include "hall/dialogs/identification_view.h"

#include "core/app/build_settings.h"
#include "core/app/profile.h"
#include "core/views/buttons.h"
#include "core/views/dialogs.h"
#include "core/views/tell_player.h"
#include "engine/controls/controls.h"
#include "hall/events.h"
#include "host/events.h"
#include "host/stores/channel_manager.h"
#include "session/web/ask.h"
#include "session/web/balances.h"
#include "session/web/web_requests.h"

namespace lumora {

bool is_identity_number(std::string_view typed) {
    if (typed.size() != 18 && typed.size() != 15) return false;
    const auto is_digit = [](char c) { return c >= '0' && c <= '9'; };
    const auto is_letter = [](char c) { return (c >= 'a' && c <= 'z') || (c >= 'A' && c <= 'Z'); };
    // The length test comes first, so back() has a byte to read. Just one letter is cut off: 17
    // digits and an X leave 17 digits and pass, while 16 digits and XX leave an X and fail.
    if (is_letter(typed.back())) typed.remove_suffix(1);
    return std::ranges::all_of(typed, is_digit);
}

void prove_real_name(node& root) {
    if (ChannelMgr->isChannle(C_ID::huawei) && !gt::isRenZheng())
        identification_view::show_in(root);
    else
        gt::openRenZhengView(root);
}

identification_view* identification_view::show_in(node& root) {
    // A caller that wants to use setCloseBack has to test for null first, since the store's own
    // way leaves no form to set it on.
    if (!ChannelMgr->isRealNameBySDK()) return open<identification_view>(root);
    ChannelMgr->openRealNameBySDK(true);
    return nullptr;
}

void identification_view::opened() {
    listen(ui_notify_close_identification_view, [this] { remove(); });
    listen(ui_notify_updateUserDataBack, [this] { see_whether_proved(); });
    set_text("txt_coin", "x5000");
    set_text("txt_fangka", "x2");
    gt::addWidgetBtnTouchListener(get("bt_cancel"), [this] { remove(); });
    on_press("bt_ok", [this] { send(); });
    on_press("bt_desc", [this] { open<ad_view>(root_node()); });
    on_press("id_input", [this] { set_text("bg_edit_id", ""); });
    on_press("bt_realname1",
             [this] { gt::openUrlWebView(the_build().anti_addiction_url, root_node(), "未成年人防沉迷"); });
}

void identification_view::uninit() {
    view::uninit();
    // The handler is taken out before it is called, so a second uninit finds it empty and does not
    // call it again.
    if (const auto closed = std::exchange(close_back, {})) closed();
}

std::string identification_view::get_name() { return get<edit_box>("bg_edit_name").text(); }
std::string identification_view::get_account() { return get<edit_box>("bg_edit_id").text(); }

// A second proof would only be told that there is one, in place of what the first has brought.
void identification_view::send() {
    if (waits) return;
    if (get_name().empty() || get_account().empty())
        return show_box("姓名和身份证号不能为空!", fairy_type::cry);
    if (!is_identity_number(get_account()))
        return show_box("请输入合法的身份证号!", fairy_type::cry,
                        while_it_lasts(*this, [this] { set_text("bg_edit_id", ""); }));
    waits = true;
    // while_it_lasts keeps the callback from a form that has been closed in the meantime.
    http_request(
        {.event_name = "get_identification_event",
         .url = in_my_session("api/checkIdentity", {{"idcard", get_account()}, {"name", get_name()}}),
         .ended = then_balances(while_it_lasts(*this, [this](bool succeeded) {
             waits = false;
             // After a lost answer succeeded is false and this becomes true; the next
             // ui_notify_updateUserDataBack then closes the form if the proof is on record by that
             // time.
             may_be_proved = !succeeded;
         }))});
}

// The answer may be lost, or the one to an earlier proof. The balances that follow tell what the hall knows.
void identification_view::see_whether_proved() {
    if (!may_be_proved || !gt::isRenZheng()) return;
    show_box("你已完成实名认证!");
    remove();
}

void ad_view::opened() {
    for (const char* name : {"bt_close", "bt_ok", "auto_bg"}) on_press(name, [this] { remove(); });
    auto_close_at_clicked();
}

}  // namespace lumora
