// The dial in the middle of the table: east faces the banker, the wind of the seat that is to act is lit and
// throws a beam to it, and the turn's seconds count down. Owned by the table.
#pragma once

#include "core/app/timer.h"
#include "engine/scene/text.h"
#include "engine/sound/sound.h"

namespace lumora {
class table_screen;
}

namespace lumora::mahjong {

// The winds alone, which is all that a replay shows of the dial. The banker is a draw position.
void turn_east_to(node& im_dir, int banker);

class game_compass {
public:
    explicit game_compass(table_screen& table);

    void set_east_dir(int banker);  // a draw position

    // To a draw position, with the ring round that player's head; side::none switches all of it off.
    void set_cur_dir(int position);
    void set_time(int seconds);  // as the server counts, from now on
    // The same turn goes on, though it was pointed at anew.
    int seconds_to_go() const { return std::max(seconds_left, 0); }
    void count_on(int seconds);

    bool isMyTurn() const;

private:
    void light(int position);
    void tick();
    void show_seconds(int seconds);

    table_screen& table;
    label& label_timer;
    int lord_position = 0;
    int current = 0;
    int seconds_left = 0;
    timer counting{[this](double) { tick(); }};
    sound_id sound_uid = no_sound;
};

}  // namespace lumora::mahjong
