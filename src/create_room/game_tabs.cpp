/*
 * Builds one tab per game by cloning a model node and stores the game id in the tab's tag. Marking
 * and revealing find a tab by that tag alone, so they have an effect only once the tabs have been
 * added.
 */
#include "create_room/game_tabs.h"

#include "core/games/catalogue.h"
#include "core/views/buttons.h"
#include "engine/controls/scrolling.h"
#include "widgets/lists/tabs.h"

namespace lumora {

void add_game_tabs(list_view& list, node& model, const std::vector<int>& games,
                   const std::function<void(int)>& chosen) {
    model.set_visible(false);
    for (const int game_id : games) {
        node& tab = list.push(model.clone());
        tab.set_name("tab_" + std::to_string(list.items().size()));
        tab.set_tag(game_id);
        tab.set_visible(true);
        name_tab(tab, gt::getNameByGameID(game_id));
        gt::addWidgetBtnTouchListener(tab, [chosen, game_id] { chosen(game_id); });
    }
}

void mark_game_tab(list_view& list, int game_id) {
    for (auto& tab : list.items()) mark_tab(*tab, tab->tag() == game_id);
}

// The list must hold at least one game, as the fallback reads its first element.
int game_among(const std::vector<int>& games, int game_id) {
    return std::ranges::find(games, game_id) != games.end() ? game_id : games.front();
}

void reveal_game_tab(list_view& list, int game_id) {
    constexpr std::size_t always_in_sight = 6;
    // Starts at index 6, the seventh tab; a game among the first six leaves the offset alone.
    for (std::size_t index = always_in_sight; index < list.items().size(); ++index)
        if (list.items()[index]->tag() == game_id) list.set_offset(list.greatest_offset());
}

}  // namespace lumora
