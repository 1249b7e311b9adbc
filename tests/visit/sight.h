// Nothing hides what the player needs. This tells, by the pixels of what is drawn, who lies over such a
// thing. Dialogs, the lock, the side menu and the mask of trusteeship may.
#pragma once

#include "engine/drawing/geometry.h"

namespace lumora {

class node;

// What a node draws, with all below it. One that is null or does not show needs nothing.
struct needed {
    const node* what = nullptr;
    rect part = {{}, {}};  // in its own points, such as a card's corner; without a size, all of it
    bool bare = false;     // what hangs on it is no part of it, and must keep off as well
};

// "A is covered by B", and "A leaves the window".
std::vector<std::string> find_hidden(const node& scene, const std::vector<needed>& all);

}  // namespace lumora
