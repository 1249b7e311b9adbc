// What the lobby hears.
#include "activities/events.h"
#include "club/events.h"
#include "club/protocol/club_records.h"
#include "core/app/client.h"
#include "core/player/red_points.h"
#include "core/player/storage_keys.h"
#include "core/player/stored_settings.h"
#include "core/player/user_record.h"
#include "core/views/dialogs.h"
#include "core/views/tell_player.h"
#include "core/views/texts.h"
#include "core/views/toast.h"
#include "core/wire/read_json.h"
#include "create_room/create_room_dlg.h"
#include "hall/coins/coin_levels.h"
#include "hall/lobby/hall_view.h"
#include "hall/records/ranking_views.h"
#include "hall/records/record_lists.h"
#include "host/events.h"
#include "login/login_dialog_view.h"
#include "mail/events.h"
#include "mail/mail_manager.h"
#include "session/records/replay_requests.h"
#include "shop/events.h"
#include "widgets/dialogs/digit_keypad.h"
#include "widgets/dialogs/small_dialogs.h"
#include "widgets/events.h"

namespace lumora {

using nlohmann::json;

void hall_view::hear_player() {
    listen(ui_notify_setting, [this] { take_settings(); });
    listen(ui_notify_updata_userinfo, [this] { set_user_info(); });
    listen(ui_notify_updateUserDataBack, [this] { show_red_dot(); });
    listen(ui_notify_show_identification_bt, [this](const identification_state& state) {
        set_hasRenzheng(!state.isshow);
        show_red_dot();
    });
    listen(ui_notify_refresh_hall_userinfo, [this] {
        requestMyLimite = false;
        refreshMyUserInfo();
    });
    listen(ui_notify_club_covers_hall,
           [this](hall_cover now) { get("panel_lobby").set_visible(!now.covered); });
    listen(ui_notify_close_view_to_hall, [this] {
        user_storage_data(creator_back_to_hall, 0);
        refreshMyUserInfo();
        refreshHallUrl();
        gt::request_task_reward();
    });
    listen(ui_notify_user_bindcode_success, [this] {
        set_my_salesStaff(1);
        get("bt_spread").set_visible(true);
        get("bt_invite").set_visible(false);
        updateRightBtn();
    });
    listen(ui_notify_update_newRedPacket, [this] { dialogs.offer_red_packet(); });
    listen(ui_notify_my_roomCount, [this] { dialogs.offer_free_rooms(); });

    listen(ui_notify_update_red_dot, request_unread_count);
    listen(ui_notify_mail_message, [this](const unread_mail& mail) { updateMailTip(mail.unreadNum); });
    for (auto stale :
         {ui_notify_update_taskred_dot, ui_notify_update_invited_dot, ui_notify_update_signred_dot})
        listen(stale, gt::request_task_reward);
    listen(ui_notify_taskreward_state, [this](const json& answer) {
        if (!lumora::has(answer, "data")) return;
        const json& waiting = read_object(answer, "data");
        updateTaskTip(read_int(waiting, "taskReceive"));
        updateSignTip(read_int(waiting, "signReceive"));
        updateInviteTip(read_int(waiting, "inviteReceive"));
    });
}

// Dialogs that others ask the lobby for.
void hall_view::hear_wishes() {
    listen(ui_notify_open_mall_view, [this] { show_mall_view(root_node(), mall_tab::coins); });
    listen(ui_notify_open_create_room,
           [this](const game_update_check& wish) { open<CreateRoomDlg>(root_node(), wish.game_id); });
    listen(ui_show_bind_new_phone, [this](const phone_wish& wish) {
        open<login_dialog_view>(root_node(), wish.change ? phone_purpose::change : phone_purpose::bind);
    });
    listen(ui_notify_check_match_rank_success, [this] { open<hall_march_rank>(root_node()); });
    listen(ui_notify_club_pass, [this](const json& push) { club_has_answered(push); });

    listen(ui_notify_open_record_list_view, [this] { reopen_records(); });
    listen(ui_notify_open_battle_record_list_view, [this](const record_list_wish& wish) {
        if (auto* rounds = open<battle_record_list>(root_node(), wish.room_seq))
            rounds->loadTitleTexture(wish.gameid);
    });
    listen(ui_notify_open_battle_look_up_view, [this](const look_up_wish& wish) {
        open<input_common_view>(root_node(), [this, wish](const std::string& code) {
            if (auto* list = root_node().find<view>(battle_room_list::class_name))
                request_replay_by_code(*list, code, 0, wish.is_coin);
        });
    });
}

void hall_view::club_has_answered(const json& push) {
    if (read_int(push, "code") != 200) return show_box(read_text(push, "msg"));
    show_box("你已加入 " + name_in_sentence(read_club_name(push)) + " 亲友圈！", fairy_type::smile,
             [this] { hooks().open.club_view(root_node()); });
}

// A table that was refused for want of coins. What he has left is asked for after every refusal.
void hall_view::hear_refusals() {
    listen(notify_check_join_help_coin, [this](const json& answer) {
        if (!answer.contains("data") || !answer["data"].is_object())
            return show_finish_tip("错误的加入请求", 2);
        open<msg_add_coin>(root_node(), read_coin_help(answer["data"]));
    });
    listen(notify_check_join_help_finish, [this] {
        events().raise(ui_notify_open_msg_box,
                       {.type = msgbox_type::confirm,
                        .text = "您当前金币不足，是否前往商场补充金币？",
                        .confirm = [this] { show_mall_view(root_node(), mall_tab::coins); }});
    });
}

void hall_view::hear_coin_games() {
    listen(ui_notify_update_hall_coin_view, [this] {
        updateIconActs();
        checkShowHbActivi();
    });
    listen(ui_notify_hall_coin_fail, [] { show_finish_tip("获取金币场配置网络超时,请重试!", 2); });
    listen(ui_notify_open_play_coin_game, [this] { check_coin_game(fast_game_id); });
    listen(ui_notify_hall_fast_join_gameid, [this](int game_id) { fastJoinGame(game_id); });
}

}  // namespace lumora
