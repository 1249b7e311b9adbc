// The questions before a player leaves or dissolves a room; a yes sends the request. And the word that the
// room is no more.
#pragma once

namespace lumora {

// The server's answer leads to the hall; a table that has ended is left without one.
void leave_room(bool shows_lock = false);

void btn_dismiss_click();    // "是否申请解散房间？": leaves a waiting room, else applies for a vote
void btn_quit_click();       // "确定离开房间吗？", with what that means in a coin match's round
void ask_to_quit_game();     // "是否要退出游戏?"
void ask_to_give_up_room();  // "确定解散房间吗？": the owner leaves, which dissolves it
void ask_to_dissolve();      // the same words: as the first
void check_dismiss();        // the last in a waiting room; else the application goes at once

// Its button is the only way from the table, so no later box replaces this one.
void tell_that_room_is_gone(const std::string& why);

}  // namespace lumora
