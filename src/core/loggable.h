// What may be written to a log of all that is exchanged with servers. Session ids, tokens, names, codes and
// numbers of people stay out, and what a server sends without end is cut.
#pragma once

#include <nlohmann/json_fwd.hpp>

namespace lumora {

// Without what follows the "?", but for the names of its parts, and without the session in the path of the
// center server's address.
std::string loggable_url(std::string_view url);

std::string loggable(const nlohmann::json& message);

}  // namespace lumora
