// Sends what the screen shows to a WeChat chat: the share button of every final result.
#pragma once

namespace lumora {

class node;

// Nothing is shared once the panel that asked has gone.
void share_screen(node& panel);

}  // namespace lumora
