// What the lobby shows: columns of buttons, badges, tags and the notice.
#include "core/app/errand.h"
#include "core/app/notify_center.h"
#include "core/app/profile.h"
#include "core/games/catalogue.h"
#include "core/views/dialogs.h"
#include "core/views/texts.h"
#include "engine/scene/clip.h"
#include "engine/scene/decorating.h"
#include "engine/scene/text.h"
#include "hall/coins/coin_levels.h"
#include "hall/lobby/hall_view.h"
#include "host/stores/channel_manager.h"
#include "session/web/awards.h"
#include "session/web/common_data.h"

namespace lumora {

namespace {

constexpr int most_mails = 99;
constexpr const char* glint_file = "common/animation/anim/yjzyg.json";

// So that a press on the quick start finds its levels.
void ask_ahead(int fast_game_id) {
    if (!g_notifyer) return;
    const on_errand by_itself(std::make_shared<errand>());
    gt::requestHallCoinConfig(fast_game_id);
    if (fast_game_id != GAME_IDS::HZG_COIN) gt::requestHallCoinConfig(GAME_IDS::HZG_COIN);
    gt::requestHallHbConfig();
    ChannelMgr->getChannleFillName();
}

// Evenly, so that a store that lacks one of them leaves no gap.
void spread_signs(node& row) {
    std::vector<node*> signs;
    for (auto& sign : row.children())
        if (sign->visible()) signs.push_back(sign.get());
    for (std::size_t place = 0; place < signs.size(); ++place)
        signs[place]->set_x(row.size().width * (float(place) + 0.5f) / float(signs.size()));
}

}  // namespace

void hall_view::init_ui() {
    fit_screen();
    add_coin_games();
    the_clock().after(0.1, [game_id = fast_game_id] { ask_ahead(game_id); });
    updateIconActs();
    clip::add_file(glint_file);
    show_red_dot();

    add_ways_in();
    add_signs();
    add_columns();
    add_more_panel();
    decorate("bt_share", "weixinkuaisularen_btn", "weixinkuaisularen_btn", {-18, 15});
    decorate("bt_shangcheng", "shangcheng", "shangcheng");
    decorate("bt_spread", "hall/DT_tuiguanglianmeng", "DT_tuiguanglianmeng");
    if (ChannelMgr->isChannle(C_ID::huawei))
        for (const char* name : {"bt_share", "bt_f_invite"}) get(name).set_visible(false);
    spread_signs(get("panel_signs"));

    node& right = get("panel_right");
    const vec2 rest = right.position();
    right.set_x(rest.x + 150);
    right.run(move_to(0.2, rest));
}

void hall_view::uninit() {
    hall_screen::uninit();
    clip::drop_file(glint_file);
}

// Only a binding shows the union, and just until the coins are told again.
void hall_view::update_coin() {
    hall_screen::update_coin();
    for (const char* name : {"bt_spread", "bt_invite"}) get(name).set_visible(false);
    if (the_profile().isReviewVersion || ChannelMgr->isAndroidChannel())
        get("bt_vip_recruit").set_visible(false);
    updateRightBtn();
}

// ---- red packets

void hall_view::checkShowHbBtn() {
    hall_screen::checkShowHbBtn();
    updateRightBtn();
}

void hall_view::checkShowHbActivi() {
    const bool any_runs = std::ranges::any_of(gt::CoinActLimite, [](auto& game) { return game.second; });
    const bool is_advertised = comonData->hb_data.has_value();
    if ((!any_runs && !is_advertised) || std::exchange(hb_limite, true)) return;
    gt::requestHbAwardData();
    delayViewFun("refresh_hall_hb_limite", 10, [this] { hb_limite = false; });
}

void hall_view::updateIconActs() {
    for (auto& icon : get("scroll_view_icon").children())
        show_activity_tag(*icon, icon->tag(), "hall_icon_tips_hb.png",
                          {icon->size().width / 2, icon->size().height - 14});
}

// ---- columns

void hall_view::updateRightBtn() {
    order_column({"bt_invite", "bt_spread", "bt_f_invite", "img_hb_btn"}, 398, 90);
}

void hall_view::updateLeftBtn() { order_column({"bt_vip_recruit", "bt_not_cheat", "bt_ggame"}, 265, 100); }

void hall_view::order_column(std::initializer_list<const char*> members, float first_y, float step) {
    float y = first_y;
    for (const char* name : members)
        if (get(name).visible()) get(name).set_y(std::exchange(y, y - step));
}

// ---- what waits

void hall_view::updateMailTip(int count) {
    set_text("label_mail_tip", std::to_string(std::min(count, most_mails)));
    get("im_mail_tip").set_visible(count > 0);
}

void hall_view::updateTaskTip(int count) { get("im_task_tip").set_visible(count > 0); }
void hall_view::updateSignTip(int count) { get("im_sign_tip").set_visible(count > 0); }
void hall_view::updateInviteTip(int count) { get("im_f_tip").set_visible(count > 0); }

void hall_view::show_red_dot() { get("im_user_red").set_visible(!gt::isRenZheng()); }

void hall_view::showNoticeStr(const std::string& text) {
    auto& notice = get<label>("label_notice");
    if (notice.text() == one_line(text)) return;
    notice.set_text(one_line(text));
    notice.stop_actions();
    if (text.empty()) return;
    const vec2 from{get("im_bill_board").size().width - 20, notice.position().y},
        to{-notice.size().width, from.y};
    notice.set_position(from);
    notice.run(as_decoration(for_ever(
        sequence(call_with([from](node& words) { words.set_position(from); }), move_to(15, to), wait(1)))));
}

}  // namespace lumora
