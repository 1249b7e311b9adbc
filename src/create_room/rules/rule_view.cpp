/*
 * Shows the rules of one game at a time beside a column of game tabs. Opening adds the tabs, shows
 * the first page and then scrolls to its tab. Pages are loaded on first request and kept as
 * children tagged with their game id.
 */
#include "create_room/rules/rule_view.h"

#include "core/app/client.h"
#include "core/games/catalogue.h"
#include "core/views/buttons.h"
#include "create_room/game_tabs.h"
#include "engine/controls/layout.h"
#include "engine/controls/scrolling.h"

namespace lumora {

// Both a given id and the current game go through the same mapping to a room-card game before the
// list is searched.
rule::rule(std::optional<int> default_id)
    : first_game(game_among(gt::getAllGameIDs(), gt::getFkGameId(default_id.value_or(g_client.game_id)))) {
    is_easebackout = true;
    is_frame_deal = false;
}

std::string rule::page_of(int game_id) {
    using namespace GAME_IDS;
    static const std::map<int, std::string> pages = {{TDHMJ, "tdh"},       {DDZ, "ddz"},   {P2MJ, "p2mj"},
                                                     {TDH100MJ, "100tdh"}, {ZJMJ, "zjmj"}, {WCMJ, "wcmj"},
                                                     {CDD, "cdd"}};
    return "common/dlg/rule/rule_" + (pages.contains(game_id) ? pages.at(game_id) : "hzg");
}

void rule::opened() {
    gt::addWidgetBtnTouchListener(get("bt_close"), [this] { remove(); });
    auto& tabs = get<list_view>("listview_tab");
    add_game_tabs(tabs, get("tab_btn_clone"), gt::getAllGameIDs(),
                  [this](int game_id) { show_page(game_id); });
    show_page(first_game);
    reveal_game_tab(tabs, first_game);
}

// A page stays once it was read, and so does the place in it.
void rule::show_page(int game_id) {
    mark_game_tab(get<list_view>("listview_tab"), game_id);
    node& pages = get("node_game");
    // If the layout can't be loaded nothing is added: the other pages are still hidden, and the
    // next press on the tab tries again.
    if (!pages.child(game_id))
        if (auto page = load_layout(page_of(game_id))) pages.adopt(std::move(page.root), 0, game_id);
    for (auto& page : pages.children()) page->set_visible(page->tag() == game_id);
}

}  // namespace lumora
