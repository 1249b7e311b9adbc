// The clips of Dou Dizhu, at its table and in its replays: the word over a straight, the plane, the bomb that
// flies in from its seat, the rocket and the springs. Each belongs to the node that it plays on.
#pragma once

#include "doudizhu/rules/plays.h"
#include "engine/scene/clip.h"

namespace lumora::ddz {

// The sheets and the eight clips; they stay loaded for the next table.
void load_table_art();

// Once; with `loop` it stays on its last frame until its owner removes it. Null when there is no such clip.
clip* api_play_armature(node& parent, const std::string& name, vec2 at, bool loop = false);

// Runs of cards get their word in the box where they lie; all else plays across the table, which fills the
// window. `place` is where the player is seen: 1 below, 2 at the right, 3 at the left.
void api_play_out_card_anmi(node& table, const ranked_play& play, int place, node& box);

void play_spring_action(node& table, int springInfo);

// A notice that rises from the foot of the table: 2 nothing beats the play, 3 no such play, else "pass".
void play_tips_ani(node& table, int kind);

}  // namespace lumora::ddz
