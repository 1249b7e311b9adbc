// The sheets of pictures that all screens outside of the tables share.
#pragma once

namespace lumora {

// Loads all of them anew, as an update may have changed any.
void loadPlist();

}  // namespace lumora
