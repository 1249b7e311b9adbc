/*
 * Opens the lobby, leads the player back to where he came from and keeps what is shown up to date.
 * opened() sets the order: listeners, then the nodes, then the way back, then balances, tips and
 * timers. Three guards thin out requests: has_request lets the first round through once a lobby,
 * requestMyLimite holds balances back for five seconds, and a counter shared by all lobbies lets
 * one settings document serve several. ask_by_itself(), handed to keep_true(), passes by all
 * three.
 */
#include "hall/lobby/hall_view.h"

#include "core/app/client.h"
#include "core/app/errand.h"
#include "core/app/launch_tools.h"
#include "core/app/profile.h"
#include "core/games/catalogue.h"
#include "core/player/red_points.h"
#include "core/player/room_users.h"
#include "core/player/stored_settings.h"
#include "core/player/user_record.h"
#include "core/player/way_back.h"
#include "core/views/audio_manager.h"
#include "core/views/buttons.h"
#include "core/views/screen_adapter.h"
#include "core/views/tell_player.h"
#include "core/views/texts.h"
#include "create_room/game_tabs.h"
#include "engine/scene/image.h"
#include "engine/scene/text.h"
#include "hall/coins/coin_levels.h"
#include "hall/records/record_lists.h"
#include "host/device/lua_bridge.h"
#include "host/stores/channel_manager.h"
#include "login/leave_app.h"
#include "mail/mail_manager.h"
#include "session/web/balances.h"
#include "session/web/keep_true.h"
#include "session/web/positions.h"
#include "shop/settings_document.h"
#include "widgets/notices/notices.h"

namespace lumora {

namespace {

constexpr int lobbies_a_document = 5;
// In what no push tells of: the notice, an activity, the end of a match that he has left.
constexpr double seconds_of_trust = 60;

// Once the lobby stands, and whether or not it still does.
void ask_the_phone() {
    // Without a bridge nothing is done, and the flag below stays unset for a later lobby. With
    // one, location is opened once a run, but shop orders are checked for every lobby.
    if (!g_lua_bridge) return;
    if (!std::exchange(gt::isFirstGpsHall, true)) g_lua_bridge->open_location();
    ChannelMgr->checkShopOrder(true);
}

}  // namespace

hall_view::hall_view()
    : layout(ChannelMgr->isChannle(C_ID::yyb) ? "common/hall_view/hall_empty_yyb"
                                              : "common/hall_view/hall_empty"),
      fast_game_id(game_among(gt::getCoinAllGameIDs(), user_get_data(coin_last_game_id, 0))) {}

void hall_view::opened() {
    show_notices(*this, {.enters_rooms = true, .knows_strong_locks = true});
    // Listening begins before anything is asked or raised, so that no event from the steps below
    // comes too early.
    hear_player();
    hear_wishes();
    hear_refusals();
    hear_coin_games();
    init_ui();
    clear_room_info();
    set_user_info();
    land();
    refreshMyUserInfo();
    add_balances();
    events().raise(ui_notify_open_record_list_view);
    add_effect();
    g_audio->play_music();
    updateMailTip(0);
    updateTaskTip(0);
    updateSignTip(0);
    updateInviteTip(0);
    gt::addKeyBoardBackListener(*this, offer_to_leave_app);
    set_text("label_version", "版本号:" + Launcher::getGameVersion());
    the_clock().after(1, ask_the_phone);
    add_red_packet();
    if (is_iphonex()) {
        gt::setadaptationSize(get("im_top_bg"), 50);
        for (const char* by_notch : {"im_wordmark", "center_left"}) gt::setadaptationPos(get(by_notch), 40);
    }
    gt::request_task_reward();
    keep_true(*this, seconds_of_trust, [this] { ask_by_itself(); });
    updateRightBtn();
    updateLeftBtn();
}

void hall_view::set_user_info() {
    show_portrait(get<image>("im_head_view"), get_my_id());
    api_show_StringWithEllipsis(get<label>("label_nickname"), get_my_name(), 28, 140);
    set_text("label_id", "ID:" + std::to_string(get_my_id()));
}

// ---- back to where the player came from

void hall_view::land() {
    // The first case that fits wins: club, coin game, plain lobby. Only the last asks for notice,
    // position and unread mail from here.
    if (leads_back_to_club())
        hooks().open.club_view(root_node());
    else if (is_coin_game(g_client.game_id))
        check_coin_game(g_client.game_id);
    else
        refreshHallUrl();
}

// A club reopens its own records.
void hall_view::reopen_records() {
    if (leads_back_to_club()) return;
    // Asked only after the club check, so that the origin is left alone where the club reopens its
    // records itself.
    const auto origin = take_replay_origin();
    if (!origin || (!origin->mine_see_other_record && origin->user_record_room_idx.empty())) return;

    // Opened first in both cases, so the look-up or the single room's record comes after the list.
    // The single record is also opened before its rounds are requested.
    open<battle_room_list>(root_node());
    if (origin->mine_see_other_record) return events().raise(ui_notify_open_battle_look_up_view);
    open<battle_record_list>(root_node(), origin->user_record_room_idx);
    lock_screen("正在加载录像数据，请稍等...", 5);
    request_record_rounds(origin->user_record_room_idx);
}

// ---- what it asks for

void hall_view::refreshHallUrl() {
    // The exchange returns the old value: the first call passes and sets the flag, and later calls
    // in this lobby end here.
    if (std::exchange(has_request, true)) return;
    request_notice();
    request_position_if_located(get_my_id());
    request_unread_count();
}

void hall_view::refreshMyUserInfo() {
    // Calls within five seconds of a request are dropped, not put off: of calls at 0, 3 and 6
    // seconds, those at 0 and 6 ask.
    if (std::exchange(requestMyLimite, true)) return;
    after(5, [this] { requestMyLimite = false; });
    request_balances();
}

void hall_view::ask_by_itself() {
    request_settings();
    // Goes round refreshMyUserInfo(), so it neither waits for that method's pause nor starts one.
    request_balances();
    request_unread_count();
    gt::request_task_reward();
    gt::requestHallCoinConfig(fast_game_id);
    gt::requestHallHbConfig();
}

void hall_view::request_notice() {
    // The counter goes from 0 to 1 with the request, and the next four lobbies raise it to 5 while
    // using the stored document; the one after that finds 5 and asks again. While no document has
    // come, each call asks.
    if (!gt::settingResponse || gt::hall_setting_reqest >= lobbies_a_document) {
        gt::hall_setting_reqest = 0;
        // Lives to the end of this block, so that only this request counts as the client's own
        // errand and not as the player's wish.
        const on_errand by_itself(std::make_shared<errand>());
        request_settings();
    } else {
        take_settings();
    }
    ++gt::hall_setting_reqest;
}

void hall_view::take_settings() {
    // Does nothing until a document has come, and then shows the notice of the newest one.
    if (gt::settingResponse) showNoticeStr(gt::settingResponse->gameNotice);
}

}  // namespace lumora
