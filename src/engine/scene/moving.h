// For what goes on while all around it is replaced.
#pragma once

namespace lumora {

class node;

// Out of the scene, and back under another parent, within one frame. The branch neither leaves nor enters: it
// hears and does nothing meanwhile, and shows on as it was.
std::unique_ptr<node> lift(node& branch);
void set_down(std::unique_ptr<node> lifted, node& on);

}  // namespace lumora
