// Which dealer serves which game.
#include "core/games/catalogue.h"
#include "stand_in/chudadi/dealer.h"
#include "stand_in/doudizhu/dealer.h"
#include "stand_in/mahjong/mahjong_dealer.h"
#include "stand_in/table/table.h"

namespace lumora {

// The switch is asked first and so overrides the game's own dealer. A game that none of the three
// catalogue checks claims also gets the bare one, so the result is never null.
std::unique_ptr<dealer> make_dealer(stand_in_table& table) {
    if (table.switched("bare")) return make_bare_dealer(table);

    if (gt::isMjGame(table.room.gameId)) return std::make_unique<mahjong_rules::mahjong_dealer>(table);

    if (gt::isDDZGame(table.room.gameId)) return make_doudizhu_dealer(table);

    if (gt::isCDDGame(table.room.gameId)) return make_chudadi_dealer(table);

    return make_bare_dealer(table);
}

}  // namespace lumora
