#include "table/coin/coin_match.h"

#include "core/app/notify_center.h"
#include "core/player/room_users.h"
#include "core/player/user_record.h"
#include "core/views/tell_player.h"
#include "engine/scene/action.h"
#include "hall/data/hall_data.h"
#include "session/links/re_entry.h"
#include "session/messages/table_requests.h"
#include "table/buttons/ready_button.h"
#include "table/coin/game_start_ani.h"
#include "table/table_screen.h"
#include "widgets/events.h"
#include "widgets/notices/loading_matching.h"

namespace lumora {

namespace {

constexpr int own_panel = 1;
constexpr const char* pop_value = "popping";      // the action, on the portrait
constexpr const char* rest_value = "rest_scale";  // what the layout gave it

const coin_style& style() { return g_game.coins; }

void pop(node& portrait) {
    const vec2 rest = portrait.value(rest_value, portrait.scale());
    portrait.set_value(rest_value, rest);
    portrait.stop(portrait.value<node::action_id>(pop_value));
    portrait.set_scale(0);
    portrait.set_value(pop_value, portrait.run(scale_to(0.5, rest).eased(ease::cubic_out)));
}

}  // namespace

coin_match::coin_match(table_screen& table) : table(table) {
    table.listen(ui_notify_match_loading_show, [this] { showMatchAni(true); });
    table.listen(ui_notify_match_loading_hide, [this] { showMatchAni(false); });
    table.listen(ui_notify_coingame_use_show, [this] { show_fee(); });
    table.listen(ui_notify_user_change_room, [this] { change_table(); });
    table.listen(ui_notify_reconnect_failed, [] {
        if (g_table.awaits_other_table) enter_anew();
    });
    table.listen(ui_notify_coin_not_enough, [this] {
        close_table();
        stop_matching();
        show_coin_shortfall(this->table.root_node());
    });
    table.listen(ui_notify_game_ready_start, [this] {
        g_table.game_has_start = true;
        showGameStartAni();
        events().raise(ui_notify_close_msg_box);
        showMatchAni(false);
    });
}

void coin_match::showHeadViewOpacity(bool show, whom which, bool pops) {
    if (!is_coin_match()) return;
    for (int number = 1; number <= table.seats().count(); ++number) {
        node* portrait = table.seats().panel(number);
        if (!portrait || (number == own_panel && which == whom::others)) continue;
        portrait->set_opacity(show ? 255 : 0);
        if (pops || style().always_pops) pop(*portrait);
    }
}

void coin_match::showMatchAni(bool show) {
    node* place = table.part("panel_match_sp");
    if (!place) return;
    if (!show) return loading_matching::hide_in(*place);
    loading_matching::show_in(*place);
    showHeadViewOpacity(false, whom::others);
    // A match that was announced may have fallen apart before its deal.
    if (node* own = table.seats().panel(own_panel); own && !start_animation) own->set_opacity(255);
}

void coin_match::stop_matching() {
    showMatchAni(false);
    showHeadViewOpacity(true, whom::others);
}

void coin_match::showGameStartAni() {
    if (!is_coin_match() || start_animation) return;
    showHeadViewOpacity(false, whom::all);
    start_animation = open<game_start_ani>(table.root_node());
    if (start_animation) start_animation->set_z_order(999);
}

void coin_match::entered() {
    if (g_table.isLookIng) return showLookTips();
    if (is_coin_match() && table_waits() && !table.find("loading_match")) showMatchAni(true);
}

void coin_match::round_begins() {
    showMatchAni(false);
    showHeadViewOpacity(true, whom::all, true);
    if (!std::exchange(g_table.hasRoundCoinShow, true)) events().raise(ui_notify_coingame_use_show);
}

void coin_match::restored() {
    const bool still_waits = table_waits() || (table_is_idle() && get_room_user_ready(get_my_id()));
    if (!still_waits) showMatchAni(false);
    if (start_animation) start_animation->remove();
    showHeadViewOpacity(true, whom::all);
    if (table.find("loading_match")) showHeadViewOpacity(false, whom::others);
}

void coin_match::show_fee() {
    if (const int fee = get_game_info().value("revenue"); fee > 0) showUserCoin(fee);
}

void coin_match::showUserCoin(std::int64_t fee) {
    if (!table.has("img_use_coin")) return;
    table.show_part("img_use_coin");
    table.set_text("label_use_coin", "本局消费:" + std::to_string(fee) + "金币");
    table.delayViewFun("coinlabel_delay_time", 3, [this] { table.show_part("img_use_coin", false); });
}

void coin_match::showLookTips() {
    if (!table.has("img_use_coin")) return;
    table.show_part("img_use_coin");
    table.set_text("label_use_coin", "观战中");
}

void coin_match::enter_anew() {
    g_notifyer->enter_again_state();
    if (g_hall_data) g_hall_data->next.enter();
}

void coin_match::change_table() {
    if (table_has_lost_server()) return enter_anew();
    if (round_runs() && !get_mine_can_exit()) return show_box("游戏中无法换桌", fairy_type::cry);
    g_table.awaits_other_table = true;
    play_on();
    table.on_user_change_table();
    table.init_room_info();
    table.update_user_state();
    showMatchAni(true);
    events().raise(ui_notify_lock_screen, {.text = "正在换桌子中,请稍等....", .isShowBg = true});
    request_change_table(get_game_info().value("tableType"));
}

}  // namespace lumora
