#include "core/app/kinds.h"
#include "core/games/catalogue.h"
#include "core/wire/parse_number.h"
#include "stand_in/table/rules.h"
#include "visit/truth/screens.h"

namespace lumora {

namespace {

constexpr int last_floor = 3;

std::string floor_button(int floor) { return "panel_item_floor_" + std::to_string(floor); }

// 0: the main one, with the tables of all.
int chosen_floor(const node& screen) {
    for (int floor = last_floor; floor > 0; --floor)
        if (shown_on(screen, floor_button(floor) + "/img_select")) return floor;
    return 0;
}

const stand_in_rule* rule_of_floor(const stand_in_club& club, int floor) {
    const auto rule = std::ranges::find(club.rules, floor, &stand_in_rule::slotId);
    return rule == club.rules.end() ? nullptr : &*rule;
}

void add_floors(std::vector<fact>& facts, const stand_in_club& club, bool is_owner, int chosen) {
    for (int floor = 1; floor <= last_floor; ++floor) {
        const stand_in_rule* rule = rule_of_floor(club, floor);
        const std::string button = floor_button(floor);
        facts.push_back({button, rule || is_owner});
        facts.push_back({button + "/img_add", !rule && is_owner});
        if (rule)
            facts.push_back({button + (floor == chosen ? "/label_floor" : "/label_un_floor"),
                             gt::getNameByGameID(rule->gameId)});
    }
}

// ---- tables

std::vector<fact> card_of(stand_in_hall& hall, const stand_in_club_table& table) {
    const int rounds = rounds_of(table.rule.gameId, table.rule.gameInfo);
    std::vector<fact> card = {
        {"txt_game", gt::getNameByGameID(table.rule.gameId)},
        {"label_round",
         table.currentRound ? std::to_string(table.currentRound) + "/" + std::to_string(rounds) + "局" : ""}};
    for (int seat = 0; seat < seats_of(table.rule.gameId, table.rule.gameInfo); ++seat)
        card.push_back(
            {"panel_icon" + std::to_string(seat + 1) + "/user_name",
             seat < std::ssize(table.users) ? hall.players.at(table.users[std::size_t(seat)]).nickname : ""});
    return card;
}

// A rule without a table that waits shows an empty one.
screen_truth with_tables(std::vector<fact> facts, stand_in_hall& hall, const stand_in_club& club, int floor) {
    listed tables{"table_"}, free{"rule_"};
    for (const stand_in_rule& rule : club.rules)
        if (floor == 0 || rule.slotId == floor)
            free.rows[rule.id] = {{"txt_game", gt::getNameByGameID(rule.gameId)}};
    const stand_in_rule* only = floor ? rule_of_floor(club, floor) : nullptr;
    for (const stand_in_club_table& table : club.tables) {
        if (only && table.rule.id != only->id) continue;
        tables.rows[table.tableId] = card_of(hall, table);
        if (table.currentRound == 0) free.rows.erase(table.rule.id);
    }
    return {std::move(facts), {tables, free}};
}

// The card with all that he is in, where it is open.
listed own_clubs(stand_in_hall& hall, int shown) {
    listed own{"club_"};
    for (auto& [agId, club] : clubs_of(hall).all)
        if (club.member(hall.my_id))
            own.rows[agId] = {{"label_club_name", club.name},
                              {"label_club_number", "成员：" + std::to_string(club.members.size())},
                              {"im_club_select", agId == shown}};
    return own;
}

std::string waiting_applications(const stand_in_club& club) {
    const auto count = std::ranges::count(club.applications, 0, &stand_in_application::status);
    return count ? std::to_string(count) : "";
}

}  // namespace

stand_in_club* club_of(stand_in_hall& hall, const node& screen) {
    const node* lobby = &screen;
    while (lobby && lobby->name() != "club_view") lobby = lobby->parent();
    const std::string number = lobby ? text_on(*lobby, "label_guanhao") : "";
    const auto club = clubs_of(hall).all.find(number.empty() ? 0 : std::stoi(number));
    return club == clubs_of(hall).all.end() ? nullptr : &club->second;
}

std::optional<int> rule_pointed_at(stand_in_hall& hall, const node& lobby, const node& touched) {
    stand_in_club* club = club_of(hall, lobby);
    if (!club) return {};
    const std::string& name = touched.name();
    if (name == "btn_floor_del" || name == "bt_quick_join" || name == "table_quick_join") {
        const stand_in_rule* rule = rule_of_floor(*club, chosen_floor(lobby));
        return rule ? rule->id : 0;
    }
    const auto number = parse_number<int>(name.substr(name.find('_') + 1));
    if (name.starts_with("rule_")) return number;
    const stand_in_club_table* table = number ? club->table(*number) : nullptr;
    return table ? std::optional(table->rule.id) : std::nullopt;
}

screen_truth truth_of_club(stand_in_hall& hall, const node& screen) {
    auto& all = clubs_of(hall).all;
    stand_in_club* club = club_of(hall, screen);
    const stand_in_member* me = club ? club->member(hall.my_id) : nullptr;
    if (!me) {  // he must have been led out of it
        const bool has_others =
            std::ranges::any_of(all, [&](auto& one) { return one.second.member(hall.my_id); });
        return {{{"label_guanhao", ""}, {"panel_not_joined", !has_others}}};
    }
    const bool is_owner = me->rank == CLUB_RANK_ID::creater, sees_members = me->rank >= CLUB_RANK_ID::manager;
    const int floor = chosen_floor(screen);
    const bool has_rule = rule_of_floor(*club, floor);
    std::vector<fact> facts = {{"label_guanname", club->name},
                               {"label_notice", club->notice},
                               {"bt_player", sees_members},
                               {"im_tips", sees_members ? waiting_applications(*club) : ""},
                               {"bt_buy_card", is_owner},
                               {"btn_floor_set", is_owner && has_rule},
                               {"btn_floor_del", is_owner && has_rule}};
    add_floors(facts, *club, is_owner, floor);
    screen_truth truth = with_tables(std::move(facts), hall, *club, floor);
    if (shown_on(screen, "panel_club_list")) truth.lists.push_back(own_clubs(hall, club->agId));
    return truth;
}

}  // namespace lumora
