// What a player hears of an answer that lacks something is a general sentence. Whoever runs the server reads
// in the log what the client was waiting for.
#pragma once

#include <nlohmann/json_fwd.hpp>

namespace lumora {

// A line for each of these members that the answer of that address doesn't have.
void log_missing(const nlohmann::json& answer, std::initializer_list<const char*> members,
                 std::string_view address);

}  // namespace lumora
