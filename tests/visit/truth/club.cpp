#include "core/app/kinds.h"
#include "core/games/catalogue.h"
#include "core/games/rule_texts.h"
#include "core/wire/parse_number.h"
#include "engine/screen.h"
#include "stand_in/table/rules.h"
#include "visit/truth/screens.h"

namespace lumora {

namespace {

// The floors with a button are 1 to this one; 0 has none.
constexpr int last_floor = 3;

std::string floor_button(int floor) { return "panel_item_floor_" + std::to_string(floor); }

// 0: the main one, with the tables of all.
int chosen_floor(const node& screen) {
    for (int floor = last_floor; floor > 0; --floor)
        if (shown_on(screen, floor_button(floor) + "/img_select")) return floor;
    // No button carries the mark, so it is the main floor.
    return 0;
}

// A rule belongs to the floor that its `slotId` names. Null where the floor has none; it is also
// asked with floor 0, which gives null as long as no rule has that slot.
const stand_in_rule* rule_of_floor(const stand_in_club& club, int floor) {
    const auto rule = std::ranges::find(club.rules, floor, &stand_in_rule::slotId);
    return rule == club.rules.end() ? nullptr : &*rule;
}

// In short, as on its floor and on its cards.
std::string rules_on_floor(const stand_in_rule& rule) {
    // Four seats and eight rounds give "4人 8局". In a mahjong game that stands between the texts of
    // `guiMode` and `maMode`, parted by spaces.
    const game_rules told(rule.gameInfo);
    const std::string size = std::to_string(seats_of(rule.gameId, rule.gameInfo)) + "人 " +
                             std::to_string(rounds_of(rule.gameId, rule.gameInfo)) + "局";
    if (!gt::isMjGame(rule.gameId)) return size;
    return gt::getGuiModelStr(told.find("guiMode")) + " " + size + " " +
           gt::getMaModelStr(rule.gameId, told.find("maMode"));
}

// Other order and other marks than on the floor: "4人/8局", or for mahjong the two modes and then
// the seats, without the rounds.
std::string rules_on_card(const stand_in_rule& rule) {
    const game_rules told(rule.gameInfo);
    const std::string seats = std::to_string(seats_of(rule.gameId, rule.gameInfo)) + "人";
    if (!gt::isMjGame(rule.gameId))
        return seats + "/" + std::to_string(rounds_of(rule.gameId, rule.gameInfo)) + "局";
    return gt::getGuiModelStr(told.find("guiMode")) + "/" +
           gt::getMaModelStr(rule.gameId, told.find("maMode")) + "/" + seats;
}

// With `chosen` 0 no floor is the chosen one, and all rules are expected in the `un_` labels.
void add_floors(std::vector<fact>& facts, const stand_in_club& club, bool is_owner, int chosen) {
    for (int floor = 1; floor <= last_floor; ++floor) {
        const stand_in_rule* rule = rule_of_floor(club, floor);
        const std::string button = floor_button(floor);
        // A floor without a rule shows its button to the owner alone, who also gets the sign for
        // adding one.
        facts.push_back({button, rule || is_owner});
        facts.push_back({button + "/img_add", !rule && is_owner});
        // Nothing is claimed about the labels of an empty floor.
        if (!rule) continue;
        const bool is_chosen = floor == chosen;
        // A button has two sets of labels, for chosen and not chosen. Only the set in use is
        // stated.
        facts.push_back(
            {button + (is_chosen ? "/label_floor" : "/label_un_floor"), gt::getNameByGameID(rule->gameId)});
        facts.push_back({button + (is_chosen ? "/txt_rule" : "/txt_un_rule"), rules_on_floor(*rule)});
    }
}

// ---- tables

std::vector<fact> card_of(stand_in_hall& hall, const stand_in_club_table& table) {
    const int rounds = rounds_of(table.rule.gameId, table.rule.gameInfo);
    // The round stays blank until the first has begun: 0 of 8 gives "", 3 of 8 gives "3/8局".
    std::vector<fact> card = {
        {"txt_game", gt::getNameByGameID(table.rule.gameId)},
        {"txt_num", rules_on_card(table.rule)},
        {"label_round",
         table.currentRound ? std::to_string(table.currentRound) + "/" + std::to_string(rounds) + "局" : ""}};
    // Seats count from 0 and their nodes from 1, so seat 0 is `panel_icon1`. Seats beyond the list
    // of users must show an empty name, so that one left over from a player who has gone is
    // noticed.
    for (int seat = 0; seat < seats_of(table.rule.gameId, table.rule.gameInfo); ++seat)
        card.push_back(
            {"panel_icon" + std::to_string(seat + 1) + "/user_name",
             seat < std::ssize(table.users) ? hall.players.at(table.users[std::size_t(seat)]).nickname : ""});
    return card;
}

// A rule without a table that waits shows an empty one.
screen_truth with_tables(std::vector<fact> facts, stand_in_hall& hall, const stand_in_club& club, int floor) {
    // Rows are keyed by the id of the table or of the rule, the same number that `rule_pointed_at`
    // reads back out of a node's name.
    listed tables{"table_"}, free{"rule_"};
    // Each rule of the floor starts with an empty card, which the loop over the tables takes away
    // again where one waits.
    for (const stand_in_rule& rule : club.rules)
        if (floor == 0 || rule.slotId == floor)
            free.rows[rule.id] = {{"txt_game", gt::getNameByGameID(rule.gameId)},
                                  {"txt_num", rules_on_card(rule)}};
    // On the main floor this stays null, and the tables of all rules are listed.
    const stand_in_rule* only = floor ? rule_of_floor(club, floor) : nullptr;
    for (const stand_in_club_table& table : club.tables) {
        if (only && table.rule.id != only->id) continue;
        tables.rows[table.tableId] = card_of(hall, table);
        // Round 0 means that the table still waits for players. One that already plays leaves the
        // empty card of its rule in place, and both show.
        if (table.currentRound == 0) free.rows.erase(table.rule.id);
    }
    return {std::move(facts), {tables, free}};
}

// The card with all that he is in, where it is open.
listed own_clubs(stand_in_hall& hall, int shown) {
    // Only clubs of which he is a member get a row, and only the one on the screen is marked as
    // selected.
    listed own{"club_"};
    for (auto& [agId, club] : clubs_of(hall).all)
        if (club.member(hall.my_id))
            own.rows[agId] = {{"label_club_name", club.name},
                              {"label_club_number", "成员：" + std::to_string(club.members.size())},
                              {"im_club_select", agId == shown}};
    return own;
}

std::string online_members(const stand_in_club& club) {
    return "(" + std::to_string(std::ranges::count_if(club.members, &stand_in_member::online)) + "人在线)";
}

std::string waiting_applications(const stand_in_club& club) {
    // Status 0 is an application still open. With none the text is empty, and not "0".
    const auto count = std::ranges::count(club.applications, 0, &stand_in_application::status);
    return count ? std::to_string(count) : "";
}

}  // namespace

stand_in_club* club_of(stand_in_hall& hall, const node& screen) {
    // Any node inside the lobby will do: it climbs to `club_view` and reads the club's number from
    // there. Outside of it, or with a blank label, the number counts as 0, and the result is null
    // unless a club has that id.
    const node* lobby = &screen;
    while (lobby && lobby->name() != "club_view") lobby = lobby->parent();
    const std::string number = lobby ? text_on(*lobby, "label_guanhao") : "";
    const auto club = clubs_of(hall).all.find(number.empty() ? 0 : std::stoi(number));
    return club == clubs_of(hall).all.end() ? nullptr : &club->second;
}

// Nothing where no club is open or the node stands for no table; 0 where the button of a floor is
// meant that has no rule; otherwise the rule's id.
std::optional<int> rule_pointed_at(stand_in_hall& hall, const node& lobby, const node& touched) {
    stand_in_club* club = club_of(hall, lobby);
    if (!club) return {};
    const std::string& name = touched.name();
    // These go by the chosen floor. They are asked first because `table_quick_join` looks like the
    // name of a table but carries no number.
    if (name == "btn_floor_del" || name == "bt_quick_join" || name == "table_quick_join") {
        const stand_in_rule* rule = rule_of_floor(*club, chosen_floor(lobby));
        return rule ? rule->id : 0;
    }
    // `table_17` gives 17. In a name without an underscore `npos + 1` wraps to 0, and the whole
    // name is tried as a number.
    const auto number = parse_number<int>(name.substr(name.find('_') + 1));
    // Here the number is the rule's id already; for a table it has to be looked up first.
    if (name.starts_with("rule_")) return number;
    const stand_in_club_table* table = number ? club->table(*number) : nullptr;
    return table ? std::optional(table->rule.id) : std::nullopt;
}

screen_truth truth_of_club(stand_in_hall& hall, const node& screen) {
    auto& all = clubs_of(hall).all;
    stand_in_club* club = club_of(hall, screen);
    const stand_in_member* me = club ? club->member(hall.my_id) : nullptr;
    if (!me) {  // he must have been led out of it
        // The lobby must have let go of the old club, so its number is blank. The panel for those
        // who have joined none shows only if he is in no other club either.
        const bool has_others =
            std::ranges::any_of(all, [&](auto& one) { return one.second.member(hall.my_id); });
        return {{{"label_guanhao", ""}, {"panel_not_joined", !has_others}}};
    }
    // Compares ranks by size, so the values in `CLUB_RANK_ID` have to rise with what a member may
    // do.
    const bool is_owner = me->rank == CLUB_RANK_ID::creater, sees_members = me->rank >= CLUB_RANK_ID::manager;
    const int floor = chosen_floor(screen);
    const bool has_rule = rule_of_floor(*club, floor);
    std::vector<fact> facts = {{"label_guanname", club->name},
                               {"label_player_online", online_members(*club)},
                               {"label_fangka", std::to_string(club->diamond)},
                               {"label_notice", club->notice},
                               {"bt_player", sees_members},
                               {"im_tips", sees_members ? waiting_applications(*club) : ""},
                               {"bt_buy_card", is_owner},
                               {"btn_floor_set", is_owner && has_rule},
                               {"btn_floor_del", is_owner && has_rule}};
    add_floors(facts, *club, is_owner, floor);
    // Moves the facts away, so whatever belongs among them has to be added before.
    screen_truth truth = with_tables(std::move(facts), hall, *club, floor);
    // The list opens on demand; its rows are expected only while it is open.
    if (shown_on(screen, "panel_club_list")) truth.lists.push_back(own_clubs(hall, club->agId));
    return truth;
}

// ---- the dialog of a table, or of a rule under which one could be opened

namespace {

// A `tableId` of 0 stands for a rule without a table: nothing to dismiss, and no progress to tell.
screen_truth dialog_of(stand_in_hall& hall, const stand_in_club_table& table, bool is_dismissible) {
    // Binds by position, so it has to follow the members of `stand_in_club_table` in number and
    // order.
    const auto& [tableId, rule, users, currentRound] = table;
    screen_truth truth{{{"label_game_name", gt::getNameByGameID(rule.gameId)},
                        {"label_game_rule", gt::getRoomInfoStr(rule.gameId, game_rules(rule.gameInfo))},
                        {"bt_delete", tableId && is_dismissible},
                        {"label_people", tableId ? "当前进度 " + std::to_string(currentRound) + "/" +
                                                       std::to_string(rounds_of(rule.gameId, rule.gameInfo))
                                                 : ""}}};
    // The dialog has four places whatever the game. With three seats and one player, place 1 has
    // his name, 2 and 3 a button to enter, and 4 neither.
    for (int seat = 0; seat < 4; ++seat) {
        const std::string number = std::to_string(seat + 1);
        const bool taken = seat < std::ssize(users), exists = seat < seats_of(rule.gameId, rule.gameInfo);
        truth.facts.push_back({"user_" + number + "/label_name",
                               taken ? hall.players.at(users[std::size_t(seat)]).nickname : std::string()});
        truth.facts.push_back({"user_enter_" + number, exists && !taken});
    }
    return truth;
}

}  // namespace

// It doesn't say whose it is, and so has to be true of any of them.
screen_truth truth_of_table(stand_in_hall& hall, const node& screen) {
    stand_in_club* club = club_of(hall, screen);
    // While a message box is up nothing is claimed about the dialog, as its table may be gone.
    const bool is_told_of_end =
        std::ranges::count(shown_views(*the_screen().scene()), "msg_box", &node::name) > 0;
    if (!club || is_told_of_end) return {};
    const stand_in_member* me = club->member(hall.my_id);
    // The owner always may; a manager may unless the club sets `managerDismissTable` to 0, and a
    // missing setting counts as 1. A plain member, or someone who isn't in the club, may not.
    const bool may_dismiss =
        me && (me->rank == CLUB_RANK_ID::creater ||
               (me->rank == CLUB_RANK_ID::manager && club->managerRules.value("managerDismissTable", 1)));
    // A copy, so that the rules can be added as tables with the id 0 without changing the club.
    std::vector<stand_in_club_table> all = club->tables;
    for (const stand_in_rule& rule : club->rules) all.push_back({0, rule});
    // What a failure is told by when no candidate fits: the last one whose game is named on the
    // dialog, or the first of all if none is.
    screen_truth nearest;
    for (const stand_in_club_table& one : all) {
        const screen_truth truth = dialog_of(hall, one, may_dismiss);
        if (differs(screen, truth).empty()) return truth;
        const bool is_alike = text_on(screen, "label_game_name") == gt::getNameByGameID(one.rule.gameId);
        if (is_alike || nearest.facts.empty()) nearest = truth;
    }
    return nearest;
}

}  // namespace lumora
