// What the log may see of a request or an answer. Everything that comes from or goes to a server is logged
// through here, so that no log can be used to log in as a player, or tells who he is.
#pragma once

#include <nlohmann/json_fwd.hpp>

namespace lumora {

// Members whose values never reach a log: session ids, tokens, receipts, codes, numbers of identity cards and
// phones.
bool is_secret(std::string_view key);

// The text with stars for its secrets. Takes addresses, form bodies and JSON, also when one holds the other.
std::string redacted(std::string_view text);
std::string redacted_json(const nlohmann::json& value);

// Logs the value, a member a line and so many levels deep, in a build with all diagnostics.
void logTable(const nlohmann::json& value, const std::string& title, int depth = 10);

}  // namespace lumora
