// What the lobby's buttons do.
#include "activities/invitations/invite_friend_dlg.h"
#include "activities/notices/activity_dlg.h"
#include "activities/notices/cheat_dlg.h"
#include "activities/notices/report_dlg.h"
#include "activities/rewards/sign_dlg.h"
#include "activities/rewards/task_dlg.h"
#include "activities/share_document.h"
#include "activities/union/aliance_bind.h"
#include "activities/union/aliance_main.h"
#include "core/app/build_settings.h"
#include "core/app/client.h"
#include "core/games/catalogue.h"
#include "core/views/dialogs.h"
#include "core/views/tell_player.h"
#include "core/views/toast.h"
#include "create_room/create_room_dlg.h"
#include "create_room/rules/rule_view.h"
#include "engine/scene/action.h"
#include "engine/scene/image.h"
#include "engine/screen.h"
#include "hall/coins/hall_coins_view.h"
#include "hall/dialogs/hall_user_info_view.h"
#include "hall/dialogs/identification_view.h"
#include "hall/dialogs/join_room_view.h"
#include "hall/dialogs/setting_view.h"
#include "hall/lobby/hall_view.h"
#include "hall/records/ranking_views.h"
#include "hall/records/record_lists.h"
#include "host/stores/channel_manager.h"
#include "mail/mail_view.h"
#include "shop/contact/contact_dlg.h"
#include "shop/contact/sales_contact.h"
#include "shop/events.h"

namespace lumora {

namespace {

template <class Dialog, class... Arguments>
std::function<void()> opens(view& lobby, Arguments... arguments) {
    return [&lobby, arguments...] { open<Dialog>(lobby.root_node(), arguments...); };
}

const char* icon_of(int game_id) {
    using namespace GAME_IDS;
    static const std::map<int, const char*> icons = {
        {HZG_COIN, "hall_mj_btn.png"},  {TDH_COIN, "hall_tdhmj_btn.png"}, {ZJ_COIN, "hall_zjmj_btn.png"},
        {CDD_COIN, "hall_cdd_btn.png"}, {WC_COIN, "hall_wcmj_btn.png"},   {DDZ_COIN, "hall_ddz_btn.png"},
        {P2_COIN, "hall_ermj_btn.png"}};
    return icons.contains(game_id) ? icons.at(game_id) : nullptr;
}

void offer_to_quit() {
    events().raise(ui_notify_open_msg_box, {.type = msgbox_type::confirm,
                                            .text = "是否确定退出游戏!",
                                            .confirm = [] { events().raise(notify_app_quit); }});
}

void open_course() {
    the_screen().open_address(g_client.CourseUrl.empty() ? the_build().CourseUrl : g_client.CourseUrl);
}

}  // namespace

void hall_view::add_ways_in() {
    on_click("bt_join_game", opens<join_room>(*this));
    on_click("bt_create_game", opens<CreateRoomDlg>(*this));
    on_press("btn_ldsjj", opens<CreateRoomDlg>(*this, GAME_IDS::HZGMJ));
    on_click("bt_clube", [this] { hooks().open.club_view(root_node()); });
    add_quick_start([this] { fastJoinGame(fast_game_id); });
    name_quick_start(fast_game_id);
}

void hall_view::add_signs() {
    for (const char* name : {"user_info", "im_head_view"}) on_press(name, opens<hall_user_info_view>(*this));
    for (const char* name : {"btn_rank_open", "ImageRankBg", "im_icon"})
        on_press(name, opens<hall_rank_list_view>(*this));
    on_press("bt_battle", opens<battle_room_list>(*this));
    on_press("bt_match", request_match_rank);
    on_press("bt_mail", opens<mail_view>(*this));
    on_press("bt_active", opens<ActivityDlg>(*this, activity_mode::activities));
    on_press("bt_task", opens<TaskDlg>(*this));
    on_press("bt_sign", opens<SignDlg>(*this));
    on_press("bt_liquan", [this] { show_mall_view(root_node(), mall_tab::exchange); });
    on_click("bt_shangcheng", [this] {
        show_mall_view(root_node(), ChannelMgr->isChannelLogin() ? mall_tab::coins : mall_tab::room_cards);
    });
}

void hall_view::add_columns() {
    on_press("bt_vip_recruit", opens<BecomeVip>(*this));
    on_press("bt_not_cheat", [this] { CheatDlg::show_on(root_node()); });
    on_press("bt_ggame", opens<ReportDlg>(*this));
    on_click("bt_invite", opens<AlianceBind>(*this));
    on_click("bt_spread", opens<AlianceMain>(*this));
    on_press("bt_f_invite", opens<InviteFriendDlg>(*this));
    on_click("bt_share", [this] { share_game_picture(*this, picture_of::hall_share); });
}

void hall_view::add_more_panel() {
    const auto on_choice = [this](const char* name, std::function<void()> chosen) {
        on_press(name, [this, chosen] {
            show_more(false);
            chosen();
        });
    };
    on_choice("bt_setting", opens<setting_view>(*this));
    on_choice("bt_rule", opens<rule>(*this));
    on_choice("bt_customer_service", opens<ContactDlg>(*this));
    on_choice("bt_notice", opens<ActivityDlg>(*this, activity_mode::notices));
    on_choice("bt_renzheng", [this] { prove_real_name(root_node()); });
    on_choice("bt_lean", open_course);
    on_press("bt_quit", offer_to_quit);
    on_press("touch_bg", [this] { show_more(false); });
    on_press("bt_more", [this] { show_more(!get("panel_more").visible()); });
    show_more(false);
}

void hall_view::show_more(bool yes) { get("panel_more").set_visible(yes); }

// ---- coin games; each icon is tagged with its game

void hall_view::add_coin_games() {
    int place = 0;
    for (const int game_id : gt::getCoinAllGameIDs()) {
        const std::string name = "btn_icon_" + std::to_string(++place);
        auto& icon = get<image>(name);
        icon.set_tag(game_id);
        icon.set_visible(icon_of(game_id) && icon.show_picture(icon_of(game_id)));
        set_text(icon, "label", gt::getNameByGameID(game_id));
        on_click(name, [this, game_id] { check_coin_game(game_id); });

        const vec2 rest = icon.scale();
        icon.set_scale(0);
        icon.run(sequence(wait(0.2), scale_to(0.2, rest)));
    }
}

// There is one shop at a time, so none may stay open below the coin hall, which leads to it.
void hall_view::check_coin_game(int game_id) {
    events().raise(ui_notify_close_mall_view);
    if (!root_node().child(hall_coins_view::class_name)) open<hall_coins_view>(root_node(), game_id);
}

void hall_view::fastJoinGame(int game_id) {
    if (gt::start_quickly(game_id)) return;
    gt::requestHallCoinConfig(game_id);
    show_finish_tip("需加载配置中...");
}

}  // namespace lumora
