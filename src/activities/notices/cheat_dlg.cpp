/*
 * Shows the latest figures of a scan beside a moving line and a turning icon. One instance is kept
 * under its parent: closing hides it and stops the movement, showing it again starts both the
 * movement and a request. Answers come as events, where missing figures count as a failed request.
 * The line's starting place is recorded once at opening, before anything moves.
 */
#include "activities/notices/cheat_dlg.h"

#include "activities/events.h"
#include "core/app/errand.h"
#include "core/app/notify_center.h"
#include "core/views/tell_player.h"
#include "core/wire/endpoints.h"
#include "engine/scene/decorating.h"
#include "session/web/keep_true.h"

namespace lumora {

void CheatDlg::show_on(node& root) {
    if (auto* kept = dynamic_cast<CheatDlg*>(root.child(class_name)))
        kept->setViewVisible(true);
    else
        open<CheatDlg>(root);
}

void CheatDlg::opened() {
    listen(ui_notify_cheat_request_suc, [this](const scan_status& status) { show_status(status); });
    listen(ui_notify_cheat_request_fail, [this] { give_up(); });
    on_press("btn_close", [this] { setViewVisible(false); });
    line_start = get("img_line").position();
    setViewVisible(true);
    // A hidden dialog still lives, so the repeat has to check before it asks.
    keep_true(*this, 30, [this] {
        if (visible()) request_status();
    });
}

void CheatDlg::setViewVisible(bool yes) {
    set_visible(yes);
    scan(yes);
    if (!yes) return;
    request_status();
    fade_in_texts();
}

void CheatDlg::request_status() {
    g_notifyer->request_http_event(
        {.event_name = "cheat_dlg_request_url", .url = configuration_store() + "/secure_scan.json"});
}

// Actions run on hidden nodes too, and would keep the phone awake for nothing.
void CheatDlg::scan(bool yes) {
    node &line = get("img_line"), &icon = get("img_icon");
    line.stop_actions();
    icon.stop_actions();
    if (!yes) return;
    // Stopping may have caught the line halfway. If it had sunk by 100, moving on from there would
    // take it to 290 below its start instead of 190.
    line.set_position(line_start);
    line.run(as_decoration(for_ever(sequence(move_by(1.3, {0, -190}), move_by(1.3, {0, 190})))));
    icon.run(as_decoration(for_ever(rotate_by(40, 360))));
}

void CheatDlg::fade_in_texts() {
    for (const char* name :
         {"img_content_1/label_content", "img_content_2/label_content", "img_content_3/label_content",
          "img_content_4/label_content", "img_content_3/label_player_title"}) {
        node& text = get(name);
        // A fade still running would go on changing the opacity set here.
        text.stop_actions();
        text.set_opacity(0);
        text.run(fade_to(0.3, 255));
    }
}

void CheatDlg::show_status(const scan_status& status) {
    for (const char* title : {"img_content_2/label_title", "img_content_3/label_title",
                              "img_content_4/label_title", "img_content_3/label_player_title"})
        get(title).set_visible(true);
    if (!status.scanTime || !status.scanNum) return give_up();

    fade_in_texts();
    set_text("img_content_2/label_content", *status.scanTime);
    set_text("img_content_3/label_content", *status.scanNum);
    // Measured after the new figure is set, as the title stands 8 beyond its right edge.
    const rect number = get("img_content_3/label_content").bounds();
    get("label_player_title").set_x(number.origin.x + number.size.width + 8);
}

void CheatDlg::give_up() {
    if (the_errand) return;  // the figures that stand will do
    show_box("网络异常，查看需要联网，请重试！");
    setViewVisible(false);
}

}  // namespace lumora
