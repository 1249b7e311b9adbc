// The way into the clubs, for whoever stands behind this module.
#pragma once

namespace lumora {

class node;

// The club's lobby, over the whole of `root`. There is one at a time: while one stands, nothing happens.
void open_club_view(node& root);

}  // namespace lumora
