// A player's ways out of a room. Each is a deed and a question before it, which a button puts together:
//     ask_before(dissolve_room, dissolve_question);
#pragma once

namespace lumora {

// ---- the deeds

// The server's answer leads to the hall; a table that has ended is left without one. An owner who leaves a
// waiting room dissolves it.
void leave_room();
// Applies for a vote, where the phase wants one when the player answers: the deal may have come meanwhile.
// Else he just leaves.
void dissolve_room();

bool needs_vote();
bool wants_to_leave();  // he has said so, and is still here

// ---- the questions

inline constexpr const char* quit_question = "是否要退出游戏?";
inline constexpr const char* dissolve_question = "确定解散房间吗？";

void ask_before(void (*deed)(), const std::string& question);

// ---- the buttons that all tables share

void btn_quit_click();
void btn_dismiss_click();
void call_vote_or_ask_to_dissolve();

// ---- the table is over for him, and the box's button the only way on: no ordinary box replaces this one

void tell_to_leave(const std::string& why, std::function<void()> way_out, bool may_lapse = false);
void tell_that_room_is_gone(const std::string& why);
void tell_that_game_is_over();  // until its final result comes after all, or a deal

}  // namespace lumora
