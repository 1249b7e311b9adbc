// Asking for qrcode.json, which tells what to share of the game.
#pragma once

#include "activities/events.h"

namespace lumora {

// Answered by ui_notify_qrcode_addr, which names the asker for as long as he is there.
void request_qrcode_addr(node& asker);

}  // namespace lumora
