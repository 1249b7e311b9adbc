// Which club the player was last in. The lobby enters it again at its next opening, and the hall opens the
// lobby again after a table or a replay.
#pragma once

namespace lumora {

int last_club();  // 0: none
void remember_club(int agId);
void skip_last_club();  // it can't be entered; the hall still leads back to the lobby
void clear_last_club();

}  // namespace lumora
