/*
 * Ties a mahjong table's events, buttons and phases to the parts that draw and time it. A new deal
 * comes as an event to startGameData; a return to a running round goes through restore_table,
 * which draws from the snapshot kept with the room. Both clear the last result before they call
 * render_game_start_scene. The parts exist only once wire_table has made them, so code that may
 * run earlier tests own first.
 */
#include "mahjong/game_view.h"

#include "core/app/launch_tools.h"
#include "core/player/room_users.h"
#include "core/player/stored_settings.h"
#include "core/player/user_record.h"
#include "core/views/toast.h"
#include "engine/system/log.h"
#include "mahjong/events.h"
#include "mahjong/panels/game_allend.h"
#include "mahjong/panels/game_setting.h"
#include "mahjong/play/round_end.h"
#include "mahjong/robots/robot_manager.h"
#include "mahjong/shell/bad_network_tip.h"
#include "mahjong/shell/room_strip.h"
#include "session/links/network.h"
#include "shop/events.h"
#include "table/dialogs/game_info_dlg.h"
#include "widgets/events.h"

namespace lumora::mahjong {

namespace {

// The lobby greets the player by where he comes from.
void leave_word_for_lobby() {
    if (!is_coin_match() && !is_club_room() && get_room_info().owner == get_my_id())
        user_storage_data(creator_back_to_hall, 1);
}

}  // namespace

// Members are built in this order and destroyed in reverse: play is built on parts, and ending on
// both. Reordering them would hand out parts that don't exist yet.
struct game_view::components {
    explicit components(game_view& screen) : parts(screen), network_tip(screen.get("img_web_tips")) {}

    table_parts parts;
    round_play play{parts};
    round_end ending{parts, play};
    bad_network_tip network_tip;
};

game_view::game_view() {
    loading_res();
    notices.closes_boxes = true;
    notices.dims = 0.6f;
    // May be asked before wire_table has run, hence the test of own.
    notices.ignores_locks = [this] { return own && own->parts.watch.hides_lock(); };
}

// Stands here because components is complete only in this file, and unique_ptr needs the whole
// type to delete it.
game_view::~game_view() = default;

void game_view::wire_table() {
    // The layout is fitted before the parts are made, so a place they read from it is the final
    // one.
    fit_to_screen(root_node());
    changeBgStyle(root_node());
    set_text("label_version", Launcher::getGameVersion());
    own = std::make_unique<components>(*this);

    on_press("auto_bt_invite", [this] { requestWx(*this); });
    listen(mj_bg_change_style, [this] { changeBgStyle(root_node()); });
    listen(ui_notify_tovu_close_mall, [] {
        events().raise(ui_notify_close_pay_view);
        events().raise(ui_notify_close_mall_view);
    });
    listen(ui_notify_clear_scene, [this] { close_scene(); });
    listen(ui_notify_game_ready, [] { events().raise(ui_notify_show_game_info); });
    listen(ui_notify_game_ready_start, [this] { own->ending.clearAllRound(); });
    listen(ui_notify_game_start, [this](snapshot& deal) { startGameData(deal); });
    // The event carries nothing: the outcome is read from the table and has to be stored there
    // before the event is raised.
    listen(ui_notify_game_round_end, [this] { own->ending.game_round_end(*round_result<round_outcome>()); });
    listen(ui_notify_game_round_over, [this] { game_round_over(); });
    hear_link();
    RobotMgr->isOpen = is_coin_match();
    RobotMgr->follow(*this);
}

void game_view::hear_link() {
    // The handlers keep a reference into own, so own must not be remade while they listen.
    watchdogs& watch = own->parts.watch;
    listen(ui_notify_event_user_enterforeground, [&watch] { watch.came_to_foreground(); });
    listen(ui_notify_user_reconnect_room, [&watch](user_link& push) { watch.player_is_back(push.userId); });
    listen(ui_notify_reconnect_failed, [&watch] { watch.termination(); });
    listen(ui_notify_net_tick, [this](net_tick& tick) { own->network_tip.hear_delay(tick.delay); });
    on_press("img_web_tips", [this] { show_part("img_web_tips", false); });
}

// ---- entering, and coming back

bool game_view::returns_unseen() const { return own->parts.watch.returns_unseen(); }

// Closes the small panels but not the vote on dissolving the room, which close_scene closes as
// well.
void game_view::clear_table() {
    for (const event<> close : {frame_notify_close_user_info, frame_notify_close_setting,
                                frame_notify_close_chatting, ui_notify_question_lapses})
        events().raise(close);
}

void game_view::close_scene() {
    clear_table();
    events().raise(frame_notify_close_dissolution);
    own->play.initGameView();
    show_part("auto_auto_mask", false);
}

void game_view::restore_table() {
    set_game_round(*this, get_room_info().currentRound);
    // A running round is drawn anew. Between rounds the table is emptied, unless a result is still
    // pending.
    if (round_runs()) return restore_round();
    // A round's end that is being shown goes on undisturbed.
    if (!round_result_pending()) {
        own->ending.clearAllRound();
        own->play.initGameView();
        set_remain_cards(*this, 0);
    }
}

void game_view::restore_round() {
    if (returns_unseen())
        draw_round_unseen();
    else
        draw_round();
}

// The tile that he has raised stays so, none drops in once more, and the clock counts on.
void game_view::draw_round_unseen() {
    mahjong_layout& layout = own->parts.layout;
    // The raised tile and the seconds are read before the redraw, which starts the scene over, and
    // are put back after it. With 7 seconds to go, the clock counts on from 7.
    const auto raised = layout.chosen();
    const int seconds = own->parts.compass.seconds_to_go();
    layout.isIntable = false;
    draw_round();
    layout.isIntable = true;
    own->parts.compass.count_on(seconds);
    if (raised) layout.choose(*raised);
}

void game_view::draw_round() {
    own->ending.clearAllRound();
    try {
        // False marks a redraw; startGameData passes true for a fresh deal.
        own->play.render_game_start_scene(snapshot_of(get_room_info()), false);
    } catch (const unreadable& why) {
        // A snapshot that can't be read leaves an empty table rather than a half-drawn one.
        log_warning("mahjong: the table can't be drawn: ", why.what());
        own->play.initGameView();
    }
}

void game_view::table_entered() {
    if (g_table.GAME_STATE == game_state::play && g_table.isLookIng) ask_for_running_round(0.1);
    own->parts.red_packet.ask_for_progress();
    leave_word_for_lobby();
    if (table_waits() && !is_coin_match()) open<game_info_dlg>(root_node(), get_game_info());
}

void game_view::table_is_back() { own->parts.watch.table_is_back(own->parts.await_player()); }

void game_view::table_left() {
    // The table may be left before wire_table has made the parts; there is nothing to end then.
    if (own) own->parts.watch.termination();
}

// ---- rounds

void game_view::on_game_ready() {
    // Emptying the table now would wipe out the round, so during play or ting only the message is
    // shown.
    if (is_playing(g_table.GAME_STATE)) return show_finish_tip("游戏已开始，已是准备状态");
    own->play.initGameView();
    table_screen::on_game_ready();
}

void game_view::startGameData(const snapshot& deal) {
    own->parts.watch.play_goes_on();
    // With 3 known users in a room for 4, the link is closed and nothing of this deal is drawn.
    own->ending.clearAllRound();
    // Somebody came or went unseen: the connection brings the table as it is.
    if (std::ssize(get_room_users_info()) != g_room.max_user_count) return g_net->ws_close_with_heart();
    // Banker and round number are set before begin_round and the drawing, so whatever these read
    // belongs to the new deal.
    set_current_table_Banker(deal.zhuangPos);
    get_room_info().currentRound = deal.currentRound;
    begin_round();
    own->play.render_game_start_scene(deal, true);
}

void game_view::game_round_over() {
    own->parts.watch.play_goes_on();
    own->play.end_turns();
    const auto* result = final_result<final_record>();
    // The dialog is placed on the parent, beside this view. Looking for it there keeps a repeated
    // event from opening a second one.
    if (result && !parent()->child(game_allend::class_name)) open<game_allend>(*parent(), *result);
}

// ---- buttons

void game_view::open_settings() { open<game_setting>(root_node()); }

void game_view::init_wait_ui() {
    // Just one of the two ways out is shown: the owner of a plain room may dissolve it, and
    // everyone else gets the button to quit.
    const bool may_dissolve = owns_room() && !is_club_room() && !is_coin_match();
    show_room(*this);
    show_part("auto_bt_solution", may_dissolve);
    show_part("auto_bt_quit", !may_dissolve);
}

void game_view::init_free_ui() { init_game_ui(); }

void game_view::init_game_ui() {
    show_room(*this);
    // Neither way out is offered here, whichever init_wait_ui had shown.
    hide_parts({"auto_bt_invite", "auto_bt_quit", "auto_bt_solution"});
}

}  // namespace lumora::mahjong
