// The sheets of pictures that all screens outside of the tables share.
#pragma once

namespace lumora {

// Of dialogs, buttons and signs: also the launch scene is made of them.
inline constexpr const char* theme_sheet = "theme/theme.plist";

// Loads all of them anew, as an update may have changed any.
void loadPlist();

}  // namespace lumora
