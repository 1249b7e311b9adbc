// Where uncaught errors go: the log always, and on phones the crash-report service, with the player's id.
#pragma once

namespace lumora {

void report_error(const std::string& where, const std::string& what);

}  // namespace lumora
