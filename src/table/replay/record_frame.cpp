/*
 * Joins a replay's controls to the stepper. A button raises its event, the constructor's listeners
 * turn it into a request through step, set_playing or leave, and the stepper's record_step events
 * come back to fill the counter. is_clickdown holds whether the play button is lit and decides
 * what its next press asks for. set_delegate must come first for anything to be drawn, since find
 * yields nothing without a view.
 */
#include "table/replay/record_frame.h"

#include "core/app/notify_center.h"
#include "core/player/room_users.h"
#include "core/views/buttons.h"
#include "core/views/texts.h"
#include "engine/system/log.h"
#include "widgets/dormant/user_cards.h"
#include "widgets/notices/notices.h"

namespace lumora {

namespace {

std::string score_of(const room_user& user, bool by_match) {
    const std::int64_t total = user.totalScore.value_or(0);
    const int match = get_game_info().value("matchType");
    // Coin tables show the plain total even where scores go by match; league tables show
    // leagueCoin in place of the total.
    if (!by_match || match == MATCH_TYPE::coin) return std::to_string(total);
    return match == MATCH_TYPE::league ? std::to_string(user.leagueCoin) : format_coins(double(total));
}

void request(int state) { events().raise(notify_record_logic_set_state, {state}); }

}  // namespace

record_frame::record_frame(replay_rules of_game) : rules(std::move(of_game)) {
    listen(notify_record_play_prev_bt, [this] { step(game_record_state::rewind); });
    listen(notify_record_play_next_bt, [this] { step(game_record_state::froward); });
    // One button for both: lit it pauses, unlit it plays.
    listen(notify_record_play_on_bt, [this] { set_playing(!is_clickdown); });
    listen(notify_record_replace_to_hall, [this] { leave(); });
    listen(notify_frame_show_user_info,
           [this](const portrait_press& press) { open_card(press.response_data); });
    // Changes the light alone. set_playing would send the stepper a pause as well, though it has
    // stopped by itself.
    listen(notify_record_set_state, [this](const record_state_notice& told) {
        if (told.state == game_record_state::stop && rules.end_releases_play) light_play_button(false);
    });
    // Steps forward and back carry the same numbers, so one listener keeps the count right both
    // ways, as in "3/20".
    for (const auto shown : {notify_record_play_next_ui, notify_record_play_prev_ui})
        listen(shown, [this](const record_step& step) {
            write("label_leftnum",
                  std::to_string(step.cur_play_step) + "/" + std::to_string(step.max_play_step));
        });
}

void record_frame::set_delegate(view& screen) {
    delegate = screen;
    // show_seats uses these panels and write needs the delegate, so both are set before anything
    // is filled in.
    seats.emplace(screen);
    show_notices(screen);
    show_seats();
    write("label_id_value", std::to_string(get_room_info().tableId));
    wire_controls();
    // Goes the way of a press on the button, so light and stepper start together; is_clickdown is
    // false at first, which makes this press a play.
    screen.after(rules.starts_after, [] { events().raise(notify_record_play_on_bt); });
}

void record_frame::show_seats() {
    for (const room_user& user : get_room_users_info()) {
        const auto view_id = deskid_to_viewid(user.position);
        // A user whose position has no view id is passed over, and a seat without a panel or score
        // label goes without a score.
        if (!view_id) continue;
        node* panel = seats->show_occupant(panel_of(*view_id), user, rules.name_font, rules.name_width);
        if (auto* score = panel ? panel->find<label>("label_score") : nullptr)
            score->set_text(score_of(user, rules.scores_by_match));
    }
}

int record_frame::panel_of(int view_id) const {
    return rules.GetRotationViewId ? rules.GetRotationViewId(view_id) : view_id;
}

void record_frame::open_card(int panel) {
    // The rotation is known only from view id to panel, so the way back is found by trying the
    // seats. If view id 2 sits on panel 3, a press on panel 3 opens the card of 2.
    for (int view_id = 1; delegate && view_id <= g_room.max_user_count; ++view_id)
        if (panel_of(view_id) == panel) open<user_info_view>(delegate->root_node(), view_id);
}

// The view has not opened yet, so they must come with its layout: one that it adds itself would stay dead.
void record_frame::wire_controls() {
    const std::pair<const char*, event<>> controls[] = {{"auto_bt_rewind", notify_record_play_prev_bt},
                                                        {"auto_bt_play", notify_record_play_on_bt},
                                                        {"auto_bt_forward", notify_record_play_next_bt},
                                                        {"auto_bt_exit", notify_record_replace_to_hall}};
    // A missing control is logged and the others still get their listeners. The event is copied
    // into the listener because the array ends with this call.
    for (const auto& [name, pressed] : controls)
        if (node* control = find(name))
            gt::addWidgetBtnTouchListener(*control, [pressed = pressed] { events().raise(pressed); });
        else
            log_warning("a replay's layout has no ", name);
}

void record_frame::step(int state) {
    // Pausing first keeps the timer from adding a step of its own to the one asked for by hand.
    set_playing(false);
    request(state);
}

void record_frame::set_playing(bool yes) {
    light_play_button(yes);
    request(yes ? game_record_state::play : game_record_state::pause);
}

void record_frame::light_play_button(bool yes) {
    // Set even where the layout has no such button, so the toggle works without a picture.
    is_clickdown = yes;
    if (auto* play = dynamic_cast<button*>(find("auto_bt_play")))
        play->show_picture(yes ? "record_btn_play_on.png" : "record_btn_play.png", true);
}

void record_frame::leave() {
    // Stops the timer before the scene is replaced, so that no further step is raised on the way
    // to the hall.
    request(game_record_state::stop);
    events().raise(ui_notify_lock_screen, {.text = "正在进入大厅,请稍等...."});
    g_notifyer->replace_app_scene(app_state::hall);
}

node* record_frame::find(const std::string& name) const { return delegate ? delegate->find(name) : nullptr; }

void record_frame::write(const std::string& name, const std::string& text) const {
    if (auto* shows = dynamic_cast<label*>(find(name))) shows->set_text(text);
}

}  // namespace lumora
