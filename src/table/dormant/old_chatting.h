// The frame's own, older chat panel: the live one's layout, with one list at a time behind two tabs. It opens
// for a button `auto_bt_chatting` at a table that leaves its buttons to the frame; no such table has one.
#pragma once

#include "table/chat/game_chatting.h"

namespace lumora {

class old_chatting final : public game_chatting {
private:
    void opened() override;
    void show_phrases();
    void show_faces();
    void mark_tab(const char* chosen);
};

}  // namespace lumora
