// Which dealer serves which game.
#include "core/games/catalogue.h"
#include "stand_in/table/table.h"

namespace lumora {

std::unique_ptr<dealer> make_dealer(stand_in_table& table) {
    if (table.switched("bare")) return make_bare_dealer(table);

    // mahjong

    // Dou Dizhu

    // Chu Dadi

    return make_bare_dealer(table);
}

}  // namespace lumora
