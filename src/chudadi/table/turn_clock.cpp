/*
 * Counts down the seconds of the panel on turn and marks its seat. turnTime hides what the last
 * turn left, picks the length and starts the ticking, and a tick lowers and shows the number until
 * it has run out. A time set from outside replaces the count and is drawn only while a panel is
 * remembered.
 */
#include "chudadi/table/turn_clock.h"

#include "core/player/room_users.h"
#include "core/views/audio_manager.h"
#include "engine/scene/action.h"

namespace lumora::cdd {

namespace {

constexpr int op_time_defalu = 15, last_seconds = 3;
constexpr const char* alarm = "game_res/game_old/10000100/audio/common/timeup_alarm.mp3";

}  // namespace

turn_clock::turn_clock(table_screen& table) : table(table), ticking([this](double) { tick(); }) {}

void turn_clock::turnTime(int panel) {
    removeOpTimer();
    on_turn = panel;
    const int by_rule = get_game_info().value("auto");
    seconds_left = by_rule > 0 ? by_rule : op_time_defalu;
    table.seats().show_mark("im_curturn", panel);
    ticking.run();
}

void turn_clock::setCurOpTime(int seconds) {
    removeOpTimer();
    seconds_left = seconds;
    if (on_turn) show_seconds();
}

void turn_clock::remove() {
    ticking.stop();
    removeOpTimer();
}

void turn_clock::tick() {
    label& shown = face(on_turn);
    if (seconds_left <= 0) {
        ticking.stop();
        return shown.set_visible(false);
    }
    // Lowered before it is shown, so a turn of 15 first shows 14.
    --seconds_left;
    show_seconds();
    // 2, 1 and 0 pulse, 3 does not yet. The tick after 0 hides the number and stops the clock.
    if (seconds_left >= last_seconds) return;
    if (on_turn == own_panel && !g_table.isLookIng) g_audio->play_voice(alarm, false);
    shown.run(sequence(scale_to(0, 1.2f), wait(0.2), scale_to(0, 1)));
}

void turn_clock::show_seconds() {
    face(on_turn).set_text(std::to_string(seconds_left));
    face(on_turn).set_visible(true);
}

void turn_clock::removeOpTimer() {
    for (const int panel : all_panels) face(panel).set_visible(false);
    table.seats().show_mark("im_curturn", 0);
}

}  // namespace lumora::cdd
