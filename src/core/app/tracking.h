// What one store asks to be told of its players' steps. On all other channels nothing is sent.
#pragma once

namespace lumora::gt {

void trackRequest(const std::string& event, const std::string& description);

// While the app is under review, the first opening of each layout.
void track_layout(const std::string& layout);

}  // namespace lumora::gt
