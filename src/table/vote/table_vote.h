// The table's side of a vote on dissolving the room: one panel while it runs, and a word on how it ended.
// The frame keeps the votes in the room. Owned by the table's screen.
#pragma once

#include "session/messages/game_messages.h"

namespace lumora {

class table_screen;

class table_vote {
public:
    explicit table_vote(table_screen& table);

    // After a restore: the panel of the vote that the room tells of, and no other.
    void show_dissmiss_dialog();

private:
    void open_panel();
    void user_vote_dissolution(const dismiss_answer& push);
    void user_dissolution_result(const dismiss_result& push);

    table_screen& table;
};

}  // namespace lumora
