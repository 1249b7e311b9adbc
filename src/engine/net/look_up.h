// Finds the numeric addresses behind a server's name without a frame waiting for the answer.
#pragma once

namespace lumora {

// Calls from the frame loop, with nothing when the name is unknown.
void look_up(const std::string& host, std::function<void(std::vector<std::string> addresses)> done);

}  // namespace lumora
