/*
 * The game's events are turned here into the steps of a round and the results between rounds.
 * Dealing, turns and the end of a round go on to the round course, while the pause before a
 * round's result and the final standing are handled here. A start drops the old result before it
 * deals; an end shows its result after a pause and then clears the cards. wire_table creates the
 * course, and the event handlers rely on it.
 */
#include "chudadi/table/game_view.h"

#include "chudadi/events.h"
#include "chudadi/game_config.h"
#include "chudadi/results/game_end.h"
#include "core/player/room_users.h"
#include "core/player/user_record.h"
#include "core/views/screen_adapter.h"

namespace lumora::cdd {

namespace {

constexpr const char* result_delay = "round_delay_time";
constexpr double result_after = 1.5, watcher_asks_after = 0.05;
constexpr int usual_rounds = 8;

}  // namespace

game_view::game_view() { load_sheets(); }

// ---- entering, coming back, leaving

void game_view::wire_table() {
    initUISize();
    // Comes before the listeners, which use the course without a check.
    course.emplace(*this);

    listen(ui_notify_game_ready_start, [this] { clearAllRound(); });
    listen(ui_notify_game_start, [this](const round_start& start) { game_start(start); });
    listen(ui_notify_scene_user_play_card, [this](const turn_taken& move) { course->take_turn(move); });
    listen(ui_notify_update_count_down, [this](const count_down& left) { course->setCurOpTime(left.time); });
    listen(frame_notify_scene_trusteeship, [this] { course->follow_trusteeship(); });
    listen(ui_notify_scene_single_end_show_ani, [this](const round_end& result) { game_round_end(result); });
    listen(ui_notify_game_round_over, [this] { game_round_over(); });
    listen(ui_notify_user_start_ready, [this] { on_game_ready(); });
    listen(ui_notify_game_ready, [this](const lumora::user_ready& push) { user_ready(push.userId); });
}

void game_view::initUISize() {
    if (is_coin_match()) {
        hide_parts({"bt_cheat", "label_round_value"});
        get("auto_game_rule").set_x(get("auto_cheat").position().x);
    }
    clear_notch(root_node());
    if (!is_ipa()) return;
    get("panel_type_tips").set_scale(0.7f);
    gt::setadaptationPos(get("panel_type_tips"), -150);
    gt::setadaptationPos(get("btn_sort"), -40);
    gt::setadaptationPos(get("auto_outcard_pos_2"), -40);
    gt::setadaptationPos(get("auto_outcard_pos_3"), -40);
    gt::setadaptationPos(get("auto_outcard_pos_4"), 40);
}

void game_view::clear_table() {
    // A running round keeps its cards; just an old result and its timer go.
    if (round_runs()) return clearAllRound();
    course->clear_scene();
    // A coin match's result leads on by its own buttons.
    if (!is_coin_match()) events().raise(ui_notify_close_game_end);
}

void game_view::restore_table() {
    // A waiting table shows round 0, whatever round the room info names.
    updateRound(table_waits() ? 0 : get_room_info().currentRound);
    if (round_runs()) course->send_card_directly(read_running_round(get_room_info()));
}

void game_view::table_entered() {
    // A watcher who enters during a round and has no cards shown yet asks for the state of that
    // round.
    if (g_table.isLookIng && g_table.GAME_STATE == poker_state::game && !course->has_show_hand_card())
        ask_for_running_round(watcher_asks_after);
}

void game_view::table_left() {
    // The table may be left before wire_table has created the course.
    if (course) course->clear_scene();
}

// ---- the buttons of each phase

void game_view::init_game_ui() {
    hide_parts(
        {"auto_bt_quit_1", "auto_bt_solution_1", "auto_bt_invite", "auto_im_voice_tips", "auto_auto_mask"});
}

void game_view::init_wait_ui() {
    // Hides both buttons first, so that of dissolving and quitting just the fitting one appears.
    init_game_ui();
    show_part(owner_may_dissolve() ? "auto_bt_solution_1" : "auto_bt_quit_1");
    show_part("auto_bt_invite");
}

void game_view::init_free_ui() { init_game_ui(); }

void game_view::seats_refreshed() {
    if (g_table.isLookIng) hide_parts({"auto_bt_chatting", "auto_bt_voice"});
}

// ---- from round to round

// Neither this nor its echo may sweep away a deal that has overtaken it.
void game_view::on_game_ready() {
    if (table_is_idle()) course->clear_scene();
    table_screen::on_game_ready();
}

void game_view::user_ready(int user) {
    // Other players' readiness leaves this screen alone, and once the table is no longer idle the
    // player's own does too.
    if (user != get_my_id() || !table_is_idle()) return;
    events().raise(ui_notify_close_game_end);
    course->clear_scene();
}

void game_view::game_start(const round_start& start) {
    // Must come first: a result still waiting out its pause would otherwise open over the new deal
    // and clear it.
    clearAllRound();
    updateRound(start.currentRound);
    set_current_table_Banker(start.zhuangPos);
    begin_round();
    course->deal(start);
}

void game_view::game_round_end(const round_end& result) {
    course->end(result);
    show_part("auto_auto_mask", false);
    // The result is captured by copy, as it is used 1.5 seconds later, after this call has
    // returned. The name lets clearAllRound cancel it.
    delayViewFun(result_delay, result_after, [this, result] { show_round_result(result); });
}

void game_view::show_round_result(const round_end& result) {
    if (!game_end::may_open()) return;
    // close_round_result steps in where the view did not open; scores and table are brought up to
    // date either way.
    if (!open<game_end>(*parent(), result)) close_round_result();
    updateUsersScore();
    course->clear_scene();
    init_room_info();
}

void game_view::updateUsersScore() {
    for (const room_user& user : get_room_users_info()) seats().show_score(user);
}

void game_view::game_round_over() {
    const auto* standing = final_result<final_standing>();
    // A final view that is already there keeps a repeated event from opening a second one.
    if (!standing || final_view) return;
    course->clear_scene();  // of a round that was broken off, whose clock would go on sounding
    final_view = open<poker_allend>(*parent(), chudadi_final_result(), *standing);
}

void game_view::clearAllRound() {
    drop_round_result();
    cancelViewFun(result_delay);
    events().raise(ui_notify_close_game_end);
}

void game_view::updateRound(int round) {
    // A room without a total counts as eight rounds, so its third reads 3/8.
    const int total = get_room_info().totalRound;
    set_text("label_round_value",
             "局数:" + std::to_string(round) + "/" + std::to_string(total ? total : usual_rounds));
}

}  // namespace lumora::cdd
