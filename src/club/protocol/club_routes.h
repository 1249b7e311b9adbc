// What the answers to the clubs' requests become: a typed event of club/events.h, or a word to the player.
#pragma once

namespace lumora {

void enter_club_routes();

}  // namespace lumora
