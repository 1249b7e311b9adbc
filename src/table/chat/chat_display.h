// Phrases, faces and props as they come back from the server, shown at their senders' seats; and the button
// that opens the chat panel. Owned by the table's screen.
#pragma once

#include "session/messages/table_chat.h"

namespace lumora {

class node;
class table_screen;

class chat_display {
public:
    explicit chat_display(table_screen& table);

    void refresh_button();
    void end();  // of all props

private:
    void show(const table_chat& chat);
    bool floods(int user);
    void user_phrasr_chatting(const table_chat& chat, node& seat);
    void user_expression_chatting(const table_chat& chat, node& seat);
    void user_anim_chatting(const table_chat& chat, node& seat);
    node& backdrop();
    void rest_button(const table_chat& after);

    table_screen& table;
    node* opener;
    std::map<int, double> quiet_from;  // by sender, if he said no more
};

}  // namespace lumora
