/*
 * Shows the ticket count with its worth in money, and offers ways to earn more or to exchange
 * them. The numbers come from the player's record: they are drawn at once, and again at each
 * ui_notify_update_ticket, while a request for fresh balances goes out on opening. Whether the
 * player sits at a table decides where the first way leads and whether he may exchange.
 */
#include "activities/packets/redpacket_my_dlg.h"

#include "activities/rewards/sign_dlg.h"
#include "activities/rewards/task_dlg.h"
#include "core/app/client.h"
#include "core/app/profile.h"
#include "core/player/user_record.h"
#include "core/views/dialogs.h"
#include "core/views/toast.h"
#include "engine/controls/controls.h"
#include "engine/scene/action.h"
#include "session/web/awards.h"
#include "session/web/keep_true.h"
#include "shop/events.h"

namespace lumora {

namespace {

constexpr color open_color{164, 59, 13}, closed_color{57, 57, 57};

bool at_a_table() { return g_client.CURRENT_SCENE == app_state::game; }

}  // namespace

void RedpacketMyDlg::opened() {
    listen(ui_notify_update_ticket, [this] { show_tickets(); });
    on_press("btn_close", [this] { remove(); });
    on_press("btn_get", [this] { go_to_exchange(); });
    // Not at once: a double tap on what opened the dialog would close it again.
    delayViewFun("may_close", 0.5, [this] { on_press("f_panel_bg", [this] { remove(); }); });

    offer_way(1, at_a_table() ? "做任务" : "玩游戏", [this] { earn_by_playing(); });
    offer_way(2, "去签到", [this] { open<SignDlg>(*parent()); });
    // No handler is passed for this way and the next, so offer_way disables and hides both.
    offer_way(3, "转转盘");
    offer_way(4, "看视频");

    node& exchange = get("img_get");
    // The exchange picture starts 350 to the left of its place in the layout and slides back, so
    // that place is read before the move.
    const vec2 rest = exchange.position();
    exchange.set_x(rest.x - 350);
    exchange.run(move_to(0.2, rest).eased(ease::cubic_out));

    show_tickets();
    request_balances();
    keep_true(*this, [] { request_balances(); });
}

void RedpacketMyDlg::show_tickets() {
    set_text("label_num", std::to_string(get_my_ticket()));
    set_text("label_xianjin",
             the_profile().isReviewVersion ? "" : "约" + gt::getMyTicketToMoney(get_my_ticket()));
}

// One that does nothing is closed.
void RedpacketMyDlg::offer_way(int which, const std::string& caption, std::function<void()> pressed) {
    const std::string name = "btn_get_" + std::to_string(which);
    // Taken before `pressed` is moved away below; an empty function converts to false.
    const bool is_open = bool(pressed);
    set_text(name + "/label", caption);
    get(name + "/label").set_color(is_open ? open_color : closed_color);
    get<button>(name).set_enabled(is_open);
    get(name).set_visible(is_open);
    on_press(name, std::move(pressed));
}

// What opens next goes to the parent, not into this dialog, so it stays when this one is removed.
void RedpacketMyDlg::earn_by_playing() {
    if (at_a_table())
        open<TaskDlg>(*parent());
    else
        events().raise(ui_notify_open_play_coin_game);
    remove();
}

void RedpacketMyDlg::go_to_exchange() {
    // A refusal leaves the dialog open, unlike the way to the mall.
    if (at_a_table()) return show_finish_tip("对局过程中不可兑换");
    show_mall_view(*parent(), mall_tab::exchange);
    remove();
}

}  // namespace lumora
