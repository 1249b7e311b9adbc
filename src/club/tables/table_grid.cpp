/*
 * Turns the cells of a floor into cards, with nodes just for those in or near sight. fade_in() and
 * update() store the cells and fit the width before show_cards_in_sight(), which scrolling calls
 * as well. That compares the look each card has with the one it needs, and keeps, refills, makes
 * or removes its node. Portrait paths are gathered by user beside the cards, so they outlast them.
 */
#include "club/tables/table_grid.h"

#include "club/parts/club_texts.h"
#include "core/app/errand.h"
#include "core/games/catalogue.h"
#include "core/views/buttons.h"
#include "core/views/screen_adapter.h"
#include "engine/controls/scrolling.h"
#include "engine/scene/action.h"
#include "engine/scene/touches.h"

namespace lumora {

namespace {

constexpr float column_step = 330, upper_row = 370, lower_row = 120;
constexpr float reach_left = 92, reach_right = 226;  // of a card and its margin, from where it stands
constexpr float name_width = 132;
constexpr color started_tint{210, 210, 210};

float first_column() { return api_get_screen_scale() > long_screen ? 150 : 120; }

// Fills column by column, the upper row first: with a first column at 120, cell 5 is the lower
// card at 780.
vec2 place_of(std::size_t index) {
    return {first_column() + float(index / 2) * column_step, index % 2 == 0 ? upper_row : lower_row};
}

// The two cards of a column come together.
void showItemAction(node& card, int number) {
    // Numbers start at 1, so cards 1 and 2 wait 0.05 and cards 3 and 4 wait 0.1.
    const int column = (number + 1) / 2;
    card.set_opacity(0);
    card.run(sequence(wait(column * 0.05), fade_to(0.2, 255)));
}

}  // namespace

table_grid::table_grid(club_screen& lobby, std::function<void(const club_table_record&)> tapped)
    : lobby(lobby), scroll(lobby.get<scroll_view>("table_scrollview")), tapped(std::move(tapped)) {
    scroll.on_scroll([this] { show_cards_in_sight(); });
    lobby.listen(ui_notify_headimg_download_success,
                 [this](const head_image& head) { headurl_suc_list[head.user] = head.img_path; });
}

void table_grid::fade_in(std::vector<cell> next, std::size_t tables) {
    if (!cards.empty() && the_errand) let_rest(scroll.content());
    // Emptied first, as a card of the same table at the same index would otherwise be kept. The
    // offset goes back before the new cells come, because it decides which of them get nodes.
    update({}, 0);
    scroll.set_offset({});
    update(std::move(next), tables);
    int number = 0;
    for (auto& [index, each] : cards) showItemAction(*each.shown, ++number);
}

void table_grid::update(std::vector<cell> next, std::size_t tables) {
    cells = std::move(next);
    fit_width(tables);
    show_cards_in_sight();
}

void table_grid::fit_width(std::size_t tables) {
    constexpr std::size_t tables_without_scrolling = 5;
    float width = scroll.size().width;
    // Whole division leaves spare room: 6 or 7 tables give 4 columns and 1440, 8 give 5 and 1770.
    if (tables > tables_without_scrolling) width = 120 + column_step * float((tables + 2) / 2);
    // There can be more cells than the table count covers, so the last card sets the least width.
    if (!cells.empty()) width = std::max(width, place_of(cells.size() - 1).x + reach_right);
    if (const extent whole{width, scroll.size().height}; whole != scroll.content().size())
        scroll.set_content_size(whole);
}

void table_grid::show_cards_in_sight() {
    const float left = scroll.offset().x - reach_right;
    const float right = scroll.offset().x + scroll.size().width + reach_left;
    std::map<std::size_t, card> before = std::exchange(cards, {});
    // Places never move left as the index grows, so the first one past the right edge ends the
    // search. At offset 0 and a width of 1000 the limit is 1092: a column at 780 gets nodes, one
    // at 1110 doesn't.
    for (std::size_t index = 0; index < cells.size() && place_of(index).x < right; ++index) {
        if (!cells[index] || place_of(index).x <= left) continue;
        const look shows = look_of(*cells[index]);
        const auto old = before.find(index);
        // Another table, rule or seat count needs a new node, since the template is chosen by
        // seats. The old one stays in `before` and is removed at the end.
        if (old == before.end() || !old->second.shows.is_same_table(shows)) {
            node& made = create_tables(index, shows);
            if (old != before.end()) let_rest(made);  // on the place of another
            cards[index] = {shows, made};
            continue;
        }
        card& kept = cards[index] = old->second;
        // What is taken out here survives the removal below.
        before.erase(old);
        if (kept.shows != shows) fill(*kept.shown, shows);
        kept.shows = shows;
    }
    for (auto& [index, gone] : before) gone.shown->remove();
}

table_grid::look table_grid::look_of(const club_table_record& table) {
    // Holds what fill() draws, so a new thing on the card belongs here too; otherwise its change
    // wouldn't cause a refill.
    look shows{.tableId = table.tableId,
               .ruleId = table.ruleId.value_or(0),
               .gameId = table.gameId,
               .seats = table.get_max_num(),
               .rule = card_rule_text(table),
               .round = {},
               .started = table.checkIsStartTable(),
               .seated = table.is_closed() ? std::vector<club_player>{} : *table.users};
    if (table.is_playing() && table.currentRound && table.totalRound)
        shows.round = std::to_string(*table.currentRound) + "/" + std::to_string(*table.totalRound) + "局";
    return shows;
}

node& table_grid::create_tables(std::size_t index, const look& shows) {
    // A cell without a table has id 0 and is named by its rule.
    const std::string name =
        shows.tableId ? "table_" + std::to_string(shows.tableId) : "rule_" + std::to_string(shows.ruleId);
    node& made = scroll.content().adopt(copy_of(lobby.get("item_node" + std::to_string(shows.seats)), name));
    made.set_position(place_of(index));
    fill(made, shows);
    // By the cell, which holds the newest record also where that looks the same.
    gt::addWidgetBtnTouchListener(made, [this, index] { tapped(*cells[index]); });
    return made;
}

void table_grid::fill(node& card, const look& shows) {
    // Cards are refilled in place, so both states are written: a table no longer started gets the
    // plain colour back.
    card.set_color(shows.started ? started_tint : color{});
    lobby.set_text(card, "txt_game", gt::getNameByGameID(shows.gameId));
    lobby.set_text(card, "txt_num", shows.rule);
    lobby.set_text(card, "label_round", shows.round);
    lobby.set_shown(card, "btn_tabel_enter", shows.round.empty());
    for (std::size_t chair = 0; chair < std::size_t(shows.seats); ++chair) {
        node& panel = lobby.get(card, "panel_icon" + std::to_string(chair + 1));
        panel.set_visible(chair < shows.seated.size());
        if (panel.visible()) seat(panel, shows.seated[chair]);
    }
}

void table_grid::seat(node& panel, const club_player& player) {
    lobby.set_cut_text(panel, "user_name", player.nickname, name_width);
    auto& head = lobby.get<image>(panel, "icon");
    lobby.show_portrait(head, player.userId);
    const auto known = headurl_suc_list.find(player.userId);
    if (known != headurl_suc_list.end()) head.show_picture(known->second, true);  // without a blink
}

}  // namespace lumora
