// The small enumerations that all modules share. Those that travel in messages or stored settings are plain
// numbers under a name, so that they compare with what was read.
#pragma once

namespace lumora {

enum class app_state { none = 0, login = 1, hall = 2, game = 3, record = 4, limit = 5, again = 6 };

enum class msgbox_type { know = 1, confirm = 2 };
enum class fairy_type { smile = 1, cry = 2 };

// `matchType` of a room.
namespace MATCH_TYPE {
enum : int { common = 0, coin = 1, league = 2 };
}

// `tableType`, the level of a coin match.
namespace TABLE_TYPE {
enum : int { little = 0, middle = 1, higher = 2 };
}

// `payType`: who pays for a room.
namespace PAY_TYPE_CONFIG {
enum : int { creater = 0, aa = 1, club = 2 };
}

// `rank` of a club's member; every other rank counts as common.
namespace CLUB_RANK_ID {
enum : int { common = 0, manager = 8, creater = 10 };
}

// What can be won or given: the types of an award string.
namespace good_type {
enum : int { fk = 0, jb = 1, hb = 2 };  // room cards, coins, red-packet tickets
}

// Family of table voices; the number is also that of their folder, "lang_1".
namespace SOUND_TYPE {
enum : int { common = 1, zhanjiang = 2, luoding = 3 };
}

// The player's choice between Cantonese and the dialect of the game.
namespace SOUND_SELECT {
enum : int { yueyu = 1, fangyan = 2 };
}

// A player's sex, and the choice of voices: `c` follows who speaks.
namespace SOUND_SEX {
enum : int { unkonw = 0, man = 1, women = 2, c = 3 };
}

namespace LOGIN_TYPE {
enum : int { WEIXIN = 1, GUEST = 2, APPLE = 3 };
}

// How a game talks to its server.
enum class proto_type { json = 1, pb = 2 };

}  // namespace lumora
