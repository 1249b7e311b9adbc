// Whether a table can mean what a message says. A server is another program: the seats, cards and lengths of
// lists that the tables read are held to the largest table and the fullest set here. What nobody reads may be
// anything, and so may a number below 0, which stands for none.
#pragma once

#include "session/messages/game_schemas.h"

namespace lumora {

// A player who is out of bounds is taken out of his list, as in a JSON answer; anything else condemns the
// message. Only the member that belongs to its command is looked at.
bool keep_in_bounds(proto::mahjong::Response& said);
bool keep_in_bounds(proto::doudizhu::Response& said);
bool keep_in_bounds(proto::chudadi::Response& said);

}  // namespace lumora
