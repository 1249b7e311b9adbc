/*
 * Checks a phone number and code that the player types and sends them in two web requests. Neither
 * press waits for its answer: the pause between codes begins with ui_notify_count_down_timer, and
 * the dialog closes with ui_notify_close_task_iphone_view.
 */
#include "hall/dormant/task_iphone_view.h"

#include "core/views/tell_player.h"
#include "engine/controls/controls.h"
#include "hall/events.h"
#include "session/web/ask.h"
#include "session/web/web_requests.h"

namespace lumora {

namespace {

constexpr int seconds_between_codes = 60;
constexpr std::size_t phone_digits = 11;

}  // namespace

task_iphone_view::task_iphone_view() : counting([this](double) { count_down(); }) { is_easebackout = true; }

void task_iphone_view::opened() {
    listen(ui_notify_close_task_iphone_view, [this] { remove(); });
    listen(ui_notify_count_down_timer, [this] {
        seconds_left = seconds_between_codes;
        counting.run();
    });
    on_press("bt_close", [this] { remove(); });
    on_press("bt_getcode", [this] { ask_for_code(); });
    on_press("bt_bangding", [this] { bind(); });
}

void task_iphone_view::uninit() {
    view::uninit();
    // The timer's callback reaches into this dialog's nodes, so it must not tick once they are
    // taken down.
    counting.stop();
}

std::string task_iphone_view::typed(const char* field) { return get<edit_box>(field).text(); }

bool task_iphone_view::is_phone_sound() {
    if (typed("im_phone").size() == phone_digits) return true;
    show_box("请输入11位手机号码!", fairy_type::smile,
             while_it_lasts(*this, [this] { set_text("im_phone", ""); }));
    return false;
}

void task_iphone_view::ask_for_code() {
    if (!is_phone_sound()) return;
    http_request({.event_name = "task_iphone_code_event",
                  .url = in_my_session("task/sendMsg", {{"phone", typed("im_phone")}})});
}

void task_iphone_view::bind() {
    // Comes before the length check, so that an empty field brings the message that asks for both
    // and not the one for the number alone.
    if (typed("im_phone").empty() || typed("im_code").empty()) return show_box("请输入手机号码和验证码！");
    if (!is_phone_sound()) return;
    http_request({.event_name = "task_iphone_num_event",
                  .url = in_my_session("task/bindPhone",
                                       {{"phone", typed("im_phone")}, {"msgCode", typed("im_code")}})});
}

void task_iphone_view::count_down() {
    // Read before the decrement below: from 60 the label shows 60 down to 1 in sixty calls, and
    // the next call finds 0, hides it, frees the button and stops the timer.
    const bool waits = seconds_left > 0;
    get("label_time").set_visible(waits);
    get<button>("bt_getcode").set_enabled(!waits);
    if (waits)
        set_text("label_time", std::to_string(seconds_left--));
    else
        counting.stop();
}

}  // namespace lumora
