/*
 * Draws the week of sign-ins and the accumulated grades from the server's sheet, and sends a
 * request when an open cell is tapped. A tap changes nothing on the screen by itself: the granted
 * answer shows the reward and asks for a new sheet, and that sheet redraws the cells.
 * `newest_sheet` decides which sheets may be drawn, and `awards_shown` keeps repeated answers from
 * showing a reward twice.
 */
#include "activities/rewards/sign_dlg.h"

#include "activities/collecting.h"
#include "core/player/hall_day.h"
#include "core/views/buttons.h"
#include "engine/scene/image.h"
#include "session/web/ask.h"
#include "session/web/keep_true.h"

namespace lumora {

namespace {

constexpr color white{255, 255, 255}, calm{50, 64, 116}, calling{164, 59, 63};

// Day 0 gives 3, Thursday; day 4 gives 7 % 7 = 0, Monday; day 10 gives 13 % 7 = 6, Sunday.
int today() { return int((hall_day() + 3) % 7); }  // from 0 for Monday; the first day of all was a Thursday

void request_sheet() { ask_web("request_get_signinfo_event", "api/sign/getSignInfo"); }

// Empty for a reward that isn't there, so callers may ask for the second of a single one.
std::string amount(const std::vector<award>& rewards, std::size_t which) {
    return which < rewards.size() ? "x" + std::to_string(rewards[which].num) : "";
}

}  // namespace

void SignDlg::opened() {
    listen(ui_notify_get_signinfo_success, [this](const sign_sheet& sheet) {
        // A sheet that is turned down is dropped whole, before either half is drawn.
        if (!newest_sheet.note()) return;
        refresh_view(sheet.signInfo);
        refresh_accumulateInfo(sheet.accumulateInfo);
    });
    for (auto granted : {ui_notify_do_sign_success, ui_notify_receive_gift_success})
        listen(granted, [this](const collected& reward) { rewarded(reward); });
    on_press("btn_close", [this] { remove(); });
    request_activity_sign();
    keep_true(*this, request_sheet);
}

// The lock is raised here and not in request_sheet, so the requests made through keep_true don't
// lock the screen.
void SignDlg::request_activity_sign() {
    events().raise(ui_notify_lock_screen, {.text = "正在加载签到数据,请稍等.."});
    request_sheet();
}

// ---- the week

void SignDlg::refresh_view(const std::vector<sign_day>& week) {
    constexpr const char* names[] = {"周一", "周二", "周三", "周四", "周五", "周六", "周日"};
    // `names` has seven entries, so the week may not be longer; read_sign_sheet makes it seven
    // days or none.
    for (int day = 0; day < int(week.size()); ++day) {
        node& cell = get("day_" + std::to_string(day + 1));
        set_text(cell, "label_day", names[day]);
        // Negative for days gone by: on a Wednesday, today() is 2, so Monday gets -2 and Friday 2.
        show_day(cell, week[day], day - today());
    }
}

void SignDlg::show_day(node& cell, const sign_day& day, int days_from_today) {
    // True for one cell at most, and for none once today is signed.
    const bool open_now = !day.signed_in && days_from_today == 0;
    cell.set_visible(true);
    get<image>(cell, "bg").show_picture(open_now ? "sign_sel.png" : "sign_nor.png");
    get(cell, "label_day").set_color(open_now ? calling : white);
    get(cell, "label_num").set_color(open_now ? calling : calm);
    // Only the first reward is drawn; a day without one keeps the picture and number it had.
    if (!day.rewards.empty()) {
        const award& reward = day.rewards.front();
        get<image>(cell, "im_reward").show_picture(gt::getAwardIconImg(reward.type), true);
        if (reward.type == good_type::jb) set_text(cell, "label_num", std::to_string(reward.num) + "金币");
    }

    get(cell, "btn_sign").set_visible(open_now);
    get(cell, "btn_got").set_visible(day.signed_in);
    get(cell, "unsign").set_visible(day.signed_in);
    get(cell, "btn_nobegin").set_visible(!day.signed_in && !open_now);
    // For today the text doesn't matter, as the label's button is hidden whether he has signed or
    // not.
    set_text(get(cell, "btn_nobegin"), "label", days_from_today < 0 ? "已过期" : "未开始");

    // The listener is set on every cell, and set_touchable lets only today's unsigned one take a
    // tap.
    gt::addWidgetBtnTouchListener(cell, [this] { request_do_sign(); });
    cell.set_touchable(open_now);
}

// ---- the grades

void SignDlg::refresh_accumulateInfo(const std::vector<sign_grade>& grades) {
    for (std::size_t at = 0; at < grades.size(); ++at)
        show_grade(get("node_reward" + std::to_string(at + 1)), grades[at]);
}

void SignDlg::show_grade(node& cell, const sign_grade& grade) {
    using enum sign_grade::state;
    const bool waits = grade.receive == collectable;
    cell.set_visible(true);
    get<image>(cell, "img_bg").show_picture(waits ? "sign_total_sel.png" : "sign_total_nor.png", true);
    get<image>(cell, "reward").show_picture(waits ? "sign_total_img.png" : "sign_total_img1.png");
    get<image>(cell, "img_plus").show_picture(waits ? "sign_plus_k.png" : "sign_plus_w.png");
    set_text(cell, "label_coin", amount(grade.rewards, 0));
    set_text(cell, "label_gift", amount(grade.rewards, 1));
    for (const char* text : {"label_coin", "label_gift"}) get(cell, text).set_color(waits ? calling : white);
    get(cell, "label_gift").set_visible(grade.rewards.size() > 1);

    get(cell, "bt_get").set_visible(waits);
    get(cell, "bt_no").set_visible(grade.receive == not_earned);
    for (const char* mark : {"bt_got", "im_get"}) get(cell, mark).set_visible(grade.receive == collected);

    // Sends the number that the server gave the grade, not the cell's place in the row.
    gt::addWidgetBtnTouchListener(cell, [this, which = grade.grade] { request_receive_gift(which); });
    cell.set_touchable(waits);
}

// ---- collecting

void SignDlg::request_do_sign() {
    // Forgets the last pop-up for today before asking, or the answer to this tap would show no
    // reward. Further answers to the same tap find the 0 back in the set.
    awards_shown.erase(0);
    collect("request_do_sign_event", "api/sign/doSign");
}

void SignDlg::request_receive_gift(int grade) {
    awards_shown.erase(grade);
    collect("request_receive_gift_event", "api/sign/doReceiveAccumulateReward", "grade", grade);
}

void SignDlg::rewarded(const collected& reward) {
    // Comes before the new request, so that the sheet asked for below isn't among the earlier
    // ones.
    newest_sheet.refuse_earlier();
    if (awards_shown.insert(reward.for_what).second) reward.show(*parent());
    request_activity_sign();
    events().raise(ui_notify_update_signred_dot);
}

}  // namespace lumora
