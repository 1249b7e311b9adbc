// What a player says at any table, sent in whichever way the current game talks to its server. Each locks the
// screen invisibly until the server has said something, unless told otherwise.
#pragma once

#include <nlohmann/json_fwd.hpp>

#include "core/player/asked_once.h"

namespace lumora {

// What is on its way to the server, until the table hears the answer.
struct asked_of_table {
    asked_once move;  // the answer to a turn or an offer
    asked_once end_of_trusteeship;
};

inline asked_of_table g_asked;

void request_user_ready();
void request_user_quit(bool shows_lock = false);  // only JSON tables have the visible lock
void request_apply_dismiss();
void request_agree_dismiss(bool agree);
void request_cancel_auto();  // once: a second one would turn it on again

// Asked before a move is sent: false while another is on its way, so that no second press passes the next
// turn.
bool may_move();

void send_chatting_data(nlohmann::json record);
void send_chat(int msgcode, int index, int toUserId = 0);  // a phrase, face or prop of the player's own

void request_user_onback(bool away);
void request_delay_check();  // never locks

// A JSON frame at every table.
void request_change_table(int tableType);

}  // namespace lumora
