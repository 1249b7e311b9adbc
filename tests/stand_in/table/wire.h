// One form for all that a table hears and says, and its way into and out of both carriers. Tables and dealers
// write JSON under the names of the schemas; what a schema lacks is left out of its frames, and an object for
// a text field (`gameInfo`) becomes its text.
#pragma once

#include <nlohmann/json.hpp>

namespace lumora {

// Commands and errors are named as in the game's schema; what all games say may be named as in mahjong's. Dou
// Dizhu's JSON frames take the names of its schema. On JSON alone there are JOIN_COIN, CHANGE_TABLE and
// SEND_CHANGE_TABLE. The body of MESSAGE and SEND_MESSAGE is the chat record itself.
struct table_message {
    std::string cmd;
    nlohmann::json body = nlohmann::json::object();
    std::string error =
        {};                // none: accepted; may be a number. JSON has it as `code`, beside the body's `msg`
    bool is_bare = false;  // a binary refusal that names no command
};

// The bytes of a Response; throws for a command or error that the game's schema lacks.
std::string to_binary(int game_id, const table_message& message);
std::optional<table_message> from_binary(int game_id, const std::string& request);

std::string to_text(const table_message& message);  // throws for a command without a number
std::optional<table_message> from_text(const nlohmann::json& frame);

// The same Response without the fields that hold 0, false or nothing.
std::string without_defaults(int game_id, const std::string& response);

// A whole Response, field by field; empty for a game on JSON frames.
std::string response_bytes(int game_id, const nlohmann::json& fields);

}  // namespace lumora
