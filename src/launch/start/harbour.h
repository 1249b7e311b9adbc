// The harbour behind launch and log-in, which both lay it out as `img_harbour`.
#pragma once

namespace lumora {

class node;

// Narrow screens keep the lighthouse in sight, and very long ones are covered too.
void fit_harbour(node& picture);

}  // namespace lumora
