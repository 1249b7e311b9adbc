// The requests that all games have, as the bytes of one binary frame in the current schema. Whoever has
// something to say at a table builds them here and gives them to the game connection; plays are each game's
// own. Empty when the current game talks JSON.
#pragma once

#include <nlohmann/json_fwd.hpp>

namespace lumora {

// Getting into a room; a coin match asks for no room and is told the session alone.
struct table_entry {
    std::string sid;
    std::string tableId = {};
    std::string gps = {};  // longitude and latitude, joined by ","
};

std::string create_table_request(const table_entry& entry);
std::string join_table_request(const table_entry& entry);
std::string user_reconnect_request(int userId);

std::string user_ready_request();
std::string user_quit_request();
std::string apply_dismiss_request();
std::string agree_dismiss_request(bool agree);
std::string cancel_auto_request();

std::string message_request(const nlohmann::json& chat);  // empty for what is no record
std::string user_onback_request(bool away);
std::string delay_check_request();

}  // namespace lumora
