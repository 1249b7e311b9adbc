/*
 * Runs a table's view from opening to leaving: it builds the common components, ties them to the
 * room's events and redraws them from the stored room. opened() wires once and then calls
 * restore(), which come_back() repeats for each later record. Both restore() and begin_round()
 * redraw through init_room_info() and update_user_state(), which read the phase in g_table, so the
 * phase has to be set before them. uninit() ends the components' work, and the game's hooks are
 * called between these steps.
 */
#include "table/table_screen.h"

#include "core/app/build_settings.h"
#include "core/app/client.h"
#include "core/app/launch_tools.h"
#include "core/player/room_users.h"
#include "core/player/user_record.h"
#include "core/views/audio_manager.h"
#include "session/links/network.h"
#include "session/messages/table_requests.h"
#include "table/buttons/open_wish.h"
#include "table/buttons/ready_button.h"
#include "table/buttons/side_menu.h"
#include "table/buttons/table_buttons.h"
#include "table/chat/chat_display.h"
#include "table/coin/coin_match.h"
#include "table/device/device_bar.h"
#include "table/dialogs/game_gps.h"
#include "table/dialogs/game_setting_dlg.h"
#include "table/frame/button_sets.h"
#include "table/frame/passing_texts.h"
#include "table/seats/club_tip.h"
#include "table/voice/voice_button.h"
#include "table/vote/table_vote.h"
#include "widgets/events.h"

namespace lumora {

namespace {

void tell_that_round_begins() {
    events().raise(ui_notify_round_begins);
    events().raise(ui_notify_question_lapses);  // whether to leave is another one now
}

}  // namespace

// Members are built in this order and destroyed in reverse. Each receives the table while `common`
// is still null, so a constructor among them must not reach another component through seats(),
// coins() and the like.
struct table_screen::components {
    explicit components(table_screen& table)
        : seats(table),
          coins(table),
          wish(table),
          ready(table),
          vote(table),
          chat(table),
          voice(table),
          device(table),
          texts(table),
          menu(table) {}

    seat_panels seats;
    coin_match coins;
    open_wish wish;
    ready_button ready;
    table_vote vote;
    chat_display chat;
    voice_button voice;
    device_bar device;
    passing_texts texts;
    side_menu menu;
};

table_screen::table_screen() {
    use_root = true;
    is_frame_deal = g_game.is_frame_deal;
}

// Defined here because unique_ptr needs the complete type of components to delete it.
table_screen::~table_screen() = default;

void table_screen::opened() {
    if (has_left) return;  // the table was left before its scene came to run
    notices.ignores_unlocks = [] { return g_net->awaits_table(); };
    // The game's own rule is copied into the capture before the assignment overwrites it, so both
    // are asked; an unset one is skipped.
    notices.ignores_locks = [own = notices.ignores_locks] {
        return g_net->re_entry.keeps_its_lock() || (own && own());
    };
    show_notices(*this, notices);
    common = std::make_unique<components>(*this);
    hear_seats();
    wire_common_buttons(*this);
    listen(ui_notify_user_ready, [this] { on_game_ready(); });
    wire_table();

    restore();
    coins().entered();
    table_entered();
    g_audio->play_music();
    checkGpsTips(root_node());
    show_version();
    events().raise(notify_frame_init_ui_state);
}

void table_screen::come_back() {
    if (!common) return;  // it has not opened yet
    restore();
    table_is_back();
}

// He has missed a round of a coin match where one ran, or was due, when he last saw the table, and now it
// stands between two. The server gets nobody ready for a round that is over.
void table_screen::restore() {
    g_client.isGameLoadingTips = false;
    // This and the next value describe the table as last seen, so they are read before
    // take_stored_room() overwrites the phase.
    const bool round_ran = round_runs();
    const bool round_was_due = table_waits() || g_table.wish == wish_for::deal;
    take_stored_room();
    const bool is_between_rounds = g_table.GAME_STATE == g_game.game_state.free;
    const bool due_one_has_passed = round_was_due && is_between_rounds && ready().may_get_ready();
    // In a coin match of mahjong, a table last seen in phase 2 and now stored as 3 has missed its
    // round. Last seen in phase 0, it has missed one only if may_get_ready() agrees as well.
    const bool missed_round = is_coin_match() && (round_ran ? table_is_idle() : due_one_has_passed);
    // A running round makes the last result obsolete. One that was already running when last seen
    // is not announced a second time.
    if (round_runs()) {
        drop_round_result();
        if (!round_ran) tell_that_round_begins();
    }
    if (!returns_unseen()) {
        clear_table();
        common->menu.close();
    }

    wish().table_is_back(missed_round);
    init_room_info();
    update_user_state();
    common->vote.show_dissmiss_dialog();
    restore_table();

    wish().repeat();
    ready().get_ready_unasked();
    coins().restored();
    if (missed_round) coins().round_has_passed();
    common->device.open_device_state();
}

// The view may stay in sight, under the offer to play again.
void table_screen::uninit() {
    view::uninit();
    // view::uninit() has run by now on each call, but the rest runs once. has_left is set even if
    // the table never opened, which makes a later opened() return at once.
    if (std::exchange(has_left, true) || !common) return;
    clearViewDealy();
    if (g_net) g_net->re_entry.end();
    g_audio->stop_effects();
    common->chat.end();
    common->voice.end();
    common->device.close_device_state();
    events().raise(frame_notify_close_dissolution);
    coins().showMatchAni(false);
    table_left();
}

// ---- nodes

void table_screen::show_part(const std::string& name, bool shown) {
    if (node* found = part(name)) found->set_visible(shown);
}

void table_screen::hide_parts(std::initializer_list<const char*> names) {
    for (const char* name : names) show_part(name, false);
}

void table_screen::press_part(const std::string& name, std::function<void()> pressed) {
    if (has(name)) on_press(name, std::move(pressed));
}

node& table_screen::ui_layer() { return has("panel_ui") ? get("panel_ui") : root_node(); }

seat_panels& table_screen::seats() { return common->seats; }

coin_match& table_screen::coins() { return common->coins; }

open_wish& table_screen::wish() { return common->wish; }

ready_button& table_screen::ready() { return common->ready; }

// ---- the room

void table_screen::show_room_number() {
    const int number = get_room_info().tableId;
    if (has("label_id_value"))
        set_text("label_id_value", g_table.wish == wish_for::other_table ? "…" : std::to_string(number));
}

void table_screen::show_version() {
    constexpr int all_diagnostics = 2;
    if (the_build().DEBUG != all_diagnostics || has("label_version")) return;
    node& version = adopt(std::make_unique<label>("v: " + Launcher::getGameVersion(), 30), 1000);
    version.set_name("debug_version");
    version.set_anchor({0, 1});
    version.set_position({20, 530});
}

void table_screen::init_room_info() {
    show_room_number();
    if (is_frame_deal && !is_private_room() && the_build().DEBUG == 0) hide_parts({"auto_room_id_title"});
    // An idle coin table is left by a button, as one that waits.
    const bool has_way_out = table_waits() || (is_coin_match() && table_is_idle() && !round_result_pending());
    // The side menu gets the opposite of has_way_out, so it offers the way out when the waiting
    // buttons are not shown.
    common->menu.show_way_out(!has_way_out);
    if (has_way_out)
        init_wait_ui();
    else if (table_is_idle())
        init_free_ui();
    else
        init_game_ui();
    ready().updateReadyState();
    show_club_tip(root_node());
}

void table_screen::init_wait_ui() { show_buttons_while_waiting(*this); }

void table_screen::init_free_ui() { show_buttons_between_rounds(*this); }

void table_screen::init_game_ui() { show_buttons_in_round(*this); }

// set_phase() comes before drop_round_result(): once the round runs it clears g_game_over through
// play_on(), and dropping the old result then does not announce the end of the game. The redraws
// come last because they choose buttons and marks by the new phase.
void table_screen::begin_round() {
    round_is_near();
    wish().round_begins();
    set_phase(g_game.game_state.dealt);
    tell_that_round_begins();
    drop_round_result();
    coins().round_begins();
    init_room_info();
    update_user_state();
    checkGpsTips(root_node());
}

// ---- seats

void table_screen::hear_seats() {
    const auto refresh = [this] { update_user_state(); };
    const auto players_changed = [this] {
        update_user_state();
        checkGpsTips(root_node());
    };
    // players_changed is captured by copy, since the local is gone when the event comes. The seats
    // are drawn before the wish hears of the newcomer.
    listen(ui_notify_enter_game, [this, players_changed] {
        players_changed();
        wish().newcomer_sits();
    });
    listen(ui_notify_quit_room, players_changed);
    listen(ui_notify_game_ready_start, [this] { checkGpsTips(root_node()); });
    listen(ui_notify_user_reconnect_room, refresh);
    listen(ui_notify_app_state, refresh);
    listen(notify_frame_update_user_state, refresh);
    listen(ui_notify_game_ready, [this](const user_ready& push) { hear_ready(push); });
    listen(ui_notify_pay_result, [this](const user_recharge& push) {
        if (const room_user* user = get_room_user_by_deskid(push.position)) seats().show_score(*user);
    });

    listen(ui_notify_game_trusteeship, [this](auto& push) { set_trusteeship(push.userId, push.isAuto); });
    listen(ui_notify_user_trusteeship, [this](auto& user) { set_trusteeship(user.userId, true); });
    listen(ui_notify_user_canel_trust, [this](auto& user) { set_trusteeship(user.userId, false); });
    listen(ui_notify_gameend_cancelauto, [this] {
        for (const room_user& user : get_room_users_info()) set_trusteeship(user.userId, false);
    });
}

// The ready button is updated even when a pending result holds back the seats. The loop marks the
// others as ready in the room's records before refresh() draws from them.
void table_screen::update_user_state() {
    ready().updateReadyState();
    if (g_game.seats.rests_under_result && round_result_pending()) return;
    // Before the first round of the frame's private rooms, only the owner has anything to confirm.
    if (is_frame_deal && is_private_room() && table_waits())
        for (room_user& user : get_room_users_info())
            if (user.userId != g_room.current_table_creator) user.state = g_game.game_state.ready;

    seats().refresh();
    const bool seated = get_mine_sitting_state();
    const bool with_others = get_room_users_info().size() > 1 && g_table.wish != wish_for::other_table;
    const bool waits_for_deal = table_is_idle() && (!is_coin_match() || coins().is_matching());
    show_part("im_xipaiing", seated && with_others && waits_for_deal);
    show_part("im_state_seeing", !seated);
    common->chat.refresh_button();
    common->voice.refresh_button();
    // refresh() draws the mark on the panel but not the mask over the table, which this call adds.
    // It relies on a seated player being in the room's list.
    if (seated) show_trusteeship(*get_room_user_by_id(get_my_id()));
    seats_refreshed();
}

void table_screen::hear_ready(const user_ready& push) {
    update_user_state();
    // Follows update_user_state(), which draws the banker's mark anew and could bring it back.
    if (!round_runs()) seats().show_mark("im_banker", 0);
    const std::string& sound = g_game.seats.ready_sound;
    if (!is_coin_match() && !sound.empty()) g_audio->play_voice(sound, false);
    if (push.userId != get_my_id()) return;

    wish().is_heard();
    ready().updateReadyState();
    if (!is_coin_match()) return;
    if (is_frame_deal) show_part("auto_bt_quit");
    if (table_is_idle() && get_room_user_ready(get_my_id())) events().raise(ui_notify_match_loading_show);
}

void table_screen::set_trusteeship(int user, bool isAuto) {
    room_user* seated = get_room_user_by_id(user);
    if (!seated) return;
    // The record is changed before drawing, so a later refresh() and in_trusteeship() agree with
    // what is shown.
    seated->isAuto = isAuto;
    show_trusteeship(*seated);
}

void table_screen::show_trusteeship(const room_user& user) {
    seats().show_trusteeship(user);
    if (user.userId != get_my_id()) return;
    show_part("auto_auto_mask", user.isAuto && !table_is_idle());  // between rounds he has to reach 准备
    events().raise(frame_notify_scene_trusteeship);
}

// ---- what the player does, or is done for him

void table_screen::open_settings() { open<at_table::setting_view>(root_node()); }

// Once the server is lost, a coin match is entered anew and another room does nothing. Otherwise
// play_on() lifts g_game_over, except where a final result is held. With stays_until_echo the
// button is left as it is until hear_ready() gets the player's own push.
void table_screen::on_game_ready() {
    if (table_has_lost_server()) {
        if (is_coin_match()) coin_match::enter_anew();
        return;
    }
    if (!room_is_over()) play_on();
    wish().make(wish_for::next_round);
    if (!g_game.ready.stays_until_echo) ready().updateReadyState();
}

void table_screen::ask_for_running_round(double seconds) {
    delayViewFun("looking_connect_delay_time", seconds, [] {
        // restore() clears this flag again when it takes in the room.
        g_client.isGameLoadingTips = true;
        g_net->re_entry.request_table_again();
    });
}

}  // namespace lumora
