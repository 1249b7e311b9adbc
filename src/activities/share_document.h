// qrcode.json, which tells what to share of the game.
#pragma once

#include "activities/events.h"
#include "session/web/picture_cache.h"

namespace lumora {

class view;

// Answered by ui_notify_qrcode_addr, which names the asker for as long as he is there.
void request_qrcode_addr(node& asker);

// Hands the game's picture to a chat, and calls once the phone has taken it.
void share_game_picture(view& asker, const picture_kind& kind, std::function<void()> taken = {});

}  // namespace lumora
