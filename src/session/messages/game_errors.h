// What a player is told when the game server refuses, one table a schema. Tables show it in the form given;
// what follows a text (coming back to the table afresh, the way to the shop) is the table's to do.
#pragma once

#include <nlohmann/json_fwd.hpp>

#include "session/events.h"

namespace lumora {

struct game_error {
    enum class form { silent, box, label, toast };  // the last two go by themselves; a label lies on the hand
    enum class effect {
        none,
        reconnect,  // the box's button closes the socket, and the link check enters the table anew
        reconnect_unless_finished,  // the same; shown only while no final result is held
        coin_not_enough,            // the way to the shop in place of a text
        ready_in_vain,              // no news once the round runs
        cancel_in_vain,             // nor this, once the server plays for him no more
        move_in_vain,               // the server plays for him
    };

    int error = 0;
    std::string_view text = {};
    form shown = form::silent;
    effect then = effect::none;
};

// By the current schema; with nothing to show for what it does not name.
game_error find_game_error(int error);

// By its `code`. Not all servers send one when all is well.
bool is_refusal(const nlohmann::json& answer);

// What a refusal answers, by the command that it names or by its kind. One that names nothing may be the
// probe's, which is always on its way.
bool refuses_re_entry(const game_message& message);
// Of MSG_RECONNECT_ENTER_ACK. One that brings its players gives the seat back, whatever its code.
bool refuses_re_entry(const nlohmann::json& answer);
bool refuses_probe(const game_message& message);
bool may_refuse_probe(const game_message& message);

// While a room is being entered most refusals only close the connection; this one is told. Empty for the
// others.
std::string_view entry_error_text(int error);

}  // namespace lumora
