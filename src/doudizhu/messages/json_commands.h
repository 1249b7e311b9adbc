// The JSON frames that only a coin match of Dou Dizhu has, beside those of session/links/commands.h.
#pragma once

namespace lumora::ddz::GAMEROOM_COMMAND {

enum : int {
    MSG_GAME_OUTCARD_REQ = 2010,
    MSG_GAME_OUTCARD_PUSH = 2011,
    MSG_GAME_GUO_REQ = 2022,
    MSG_GAME_GUO_PUSH = 2023,
    MSG_GAME_CALLSCORE_REQ = 2100,
    MSG_GAME_CALLSCORE_PUSH = 2101,
    MSG_GAME_ROBLANDLORDEND_PUSH = 2102,
    MSG_GAME_OPENCARD_REQ = 2200,  // never sent
    MSG_GAME_OPENCARD_PUSH = 2201,
};

}  // namespace lumora::ddz::GAMEROOM_COMMAND
