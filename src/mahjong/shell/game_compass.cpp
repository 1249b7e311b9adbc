#include "mahjong/shell/game_compass.h"

#include "core/views/audio_manager.h"
#include "engine/scene/decorating.h"
#include "mahjong/game_config.h"
#include "mahjong/robots/robot_manager.h"
#include "table/table_screen.h"

namespace lumora::mahjong {

namespace {

// Against the clock, like the draw positions.
constexpr const char* winds[] = {"im_east", "im_south", "im_west", "im_north"};
constexpr int untimed_seconds = 10;

float facing(int position) { return -90.f * float(position - side::bottom); }

// Only the light blinks: its letter and the glow behind it stay.
void setDirVisible(node& wind, bool lit) {
    wind.cascade_opacity(false);
    wind.stop_actions();
    wind.set_visible(lit);
    wind.set_opacity(255);
    if (lit)
        wind.run(as_decoration(for_ever(sequence(wait(0.5), fade_to(1, 0), wait(0.1), fade_to(1, 255)))));
}

}  // namespace

void turn_east_to(node& im_dir, int banker) {
    im_dir.set_rotation(facing(banker));
    for (const std::string wind : winds)
        for (const char* letter : {"_letter", "_lit_letter"})
            if (node* upright = im_dir.find(wind + letter)) upright->set_rotation(-facing(banker));
}

game_compass::game_compass(table_screen& table)
    : table(table), label_timer(table.get<label>("label_timer")) {}

void game_compass::set_east_dir(int banker) {
    if (banker == side::none) return;
    lord_position = banker;
    turn_east_to(table.get("im_dir"), banker);
}

void game_compass::set_cur_dir(int position) {
    sounds().stop(std::exchange(sound_uid, no_sound));
    current = position;
    light(position);
    table.seats().show_mark("im_curturn", position);
    label_timer.set_visible(position != side::none);
    if (position == side::none) return counting.stop();
    seconds_left = GetRoomOpTime() > 0 ? GetRoomOpTime() : untimed_seconds;
    counting.run();
}

void game_compass::count_on(int seconds) {
    if (current == side::none) return;
    seconds_left = seconds;
    counting.run();
}

void game_compass::light(int position) {
    const bool any = position != side::none && lord_position != side::none;
    const int lit = any ? (position - lord_position + 4) % 4 : -1;
    for (int wind = 0; wind < 4; ++wind) setDirVisible(table.get(winds[wind]), wind == lit);
    node& beam = table.get("im_beam");
    beam.set_visible(any);
    beam.set_rotation(facing(position));
}

void game_compass::tick() {
    show_seconds(seconds_left);
    if (seconds_left-- <= 0) counting.stop();
}

void game_compass::set_time(int seconds) {
    counting.stop();
    label_timer.set_visible(true);
    show_seconds(std::max(seconds, 0));
    RobotMgr->setMyTurnTime(isMyTurn() ? std::optional(seconds) : std::nullopt);
}

void game_compass::show_seconds(int seconds) {
    label_timer.set_text((seconds < 10 ? "0" : "") + std::to_string(seconds));
    if (seconds > 1 && seconds <= 3 && isMyTurn())
        sound_uid =
            sounds().play(game_file("audio/common/timeup_alarm.mp3"), float(g_audio->get_effects_volume()));
}

bool game_compass::isMyTurn() const { return current == side::bottom; }

}  // namespace lumora::mahjong
