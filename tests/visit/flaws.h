// What a program can see of a bad screen: a control outside the window or of another size than its neighbour,
// a text that runs out of its box or over another. Only the front dialog counts where there is one.
#pragma once

namespace lumora {

class node;

std::vector<std::string> find_flaws(const node& scene);

}  // namespace lumora
