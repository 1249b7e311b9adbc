// Getting to a table or a replay, and playing there.
#include <iostream>

#include "core/app/client.h"
#include "core/app/notify_center.h"
#include "core/games/catalogue.h"
#include "engine/screen.h"
#include "session/records/replay_requests.h"
#include "visit/table/at_table.h"
#include "visit/truth/judge.h"

namespace lumora {

namespace {

using nlohmann::json;
using words = std::span<const script_word>;

// The pace of a room whose words don't give one with `pace`.
constexpr double brisk_pace = 0.25;

// Kept with the visitor from a `stack` step to the next `table` or `replay` step. Each entry is
// the whole argument list of one `stack`, the place first, just as `stack_at` takes it.
struct waiting_stacks {
    std::vector<std::vector<script_word>> stacks;  // given before there was a table
};

// Throws on an unknown name, so a misspelt game fails in its own step, before any room is opened.
int game_named(const std::string& name) {
    using namespace GAME_IDS;
    static const std::map<std::string, int> games = {
        {"HZGMJ", HZGMJ},       {"TDHMJ", TDHMJ},       {"TDH100MJ", TDH100MJ}, {"ZJMJ", ZJMJ},
        {"WCMJ", WCMJ},         {"P2MJ", P2MJ},         {"DDZ", DDZ},           {"CDD", CDD},
        {"HZG_COIN", HZG_COIN}, {"TDH_COIN", TDH_COIN}, {"ZJ_COIN", ZJ_COIN},   {"WC_COIN", WC_COIN},
        {"P2_COIN", P2_COIN},   {"DDZ_COIN", DDZ_COIN}, {"CDD_COIN", CDD_COIN}};
    const auto found = games.find(name);
    if (found == games.end()) throw step_failed("no such game: " + name);
    return found->second;
}

// ---- table, stack

struct table_wish {
    stand_in_room room;
    // Counted from 0. It also says how many bots `open_table` seats before him: `seat 2` puts them
    // in 0 and 1.
    int seat = 0;  // -1: watching
};

// The first word has to be the game; the others may come in any order, since the rules are
// gathered apart and laid over the defaults only at the end.
table_wish read_wish(words said) {
    table_wish wish{{.tableId = 123456, .gameId = game_named(said[0].text), .seed = 1, .pace = brisk_pace}};
    stand_in_room& room = wish.room;
    json rules = json::object();
    // A word that takes a value moves `at` on to it, so the value is never read as a word of its
    // own. `pace` or `with` as the last word falls through to the error below.
    for (std::size_t at = 1; at < said.size(); ++at) {
        const std::string& word = said[at].text;
        if (word == "seat")
            wish.seat = whole(said, ++at);
        else if (word == "watching")
            wish.seat = -1;
        else if (word == "seed")
            room.seed = whole(said, ++at);
        else if (word == "rounds")
            room.totalRound = whole(said, ++at);
        else if (word == "club")
            room.agId = whole(said, ++at), room.ruleId = room.position = 1,
            rules["payType"] = PAY_TYPE_CONFIG::club;
        else if (word == "pace" && at + 1 < said.size())
            room.pace = number(said[++at]);
        else if (word == "alone")
            room.bots_come = false;
        else if (word == "with" && at + 1 < said.size())
            set_member(room.switches, said[++at].text);
        else if (word.find('=') != word.npos)
            set_member(rules, word);
        else
            throw step_failed("a table knows no " + word);
    }
    // The defaults of a coin game depend on its `tableType`, so that one is looked up among the
    // script's rules before the rest are merged; 0 where none was given.
    room.gameInfo = is_coin_game(room.gameId) ? coin_rules(room.gameId, rules.value("tableType", 0))
                                              : default_rules(room.gameId);
    // Overwrites member by member: what the script names wins, and the other defaults stay.
    room.gameInfo.update(rules);
    return wish;
}

// The cards can only be read by the game of a table, which is why a `stack` without one has to
// wait. A second call for the same place adds behind the cards of the first.
void stack_at(stand_in_table& table, words said) {
    auto& cards = table.room.stacked[said[0].text];
    for (const script_word& word : said.subspan(1))
        std::ranges::copy(game_at(table).cards(word.text), std::back_inserter(cards));
}

// `my_room` is 0 while he is in no room. The words are copied then, because `said` is only a view
// of them.
void stack(visitor& who, words said) {
    if (open_hall(who).my_room) return stack_at(clients_table(who), said);
    who.companion<waiting_stacks>().stacks.emplace_back(said.begin(), said.end());
}

// Empties the store as it reads it, so the stacks serve this one table and not the next as well.
void stack_what_waited(visitor& who, stand_in_table& table) {
    for (const auto& stacked : std::exchange(who.companion<waiting_stacks>().stacks, {}))
        stack_at(table, stacked);
}

// The stacks go in before any bot is seated or started, so that they are there for the first deal.
void open_table(visitor& who, words said) {
    stand_in_hall& hall = open_hall(who);
    const table_wish wish = read_wish(said);
    stand_in_room& room = open_room(hall, wish.room);
    stand_in_table& table = table_of(hall, room);
    stack_what_waited(who, table);
    // Can't be checked while the words are read, as the number of seats comes from the table. With
    // four seats, `seat 3` is the last that passes.
    if (wish.seat >= table.seats()) throw step_failed("this table has no such seat");
    if (wish.seat < 0) table.start_with_bots();
    for (int seat = 0; seat < wish.seat; ++seat) table.seat_bot(seat);
    // Lives until the function returns, and so covers the whole of `enter_room`.
    const standstill until_he_is_there(table);
    enter_room(who, room);
}

// ---- replay

// One round, unless told otherwise; a bot has played for the player.
void have_played(visitor& who, words said) {
    stand_in_hall& hall = open_hall(who);
    table_wish wish = read_wish(said);
    wish.room.totalRound = std::max(wish.room.totalRound, 1);
    // The last entry is the player's: seat 2 makes three, the first two left at their default for
    // others. With `watching`, -1 + 1 leaves the list empty, and he isn't entered at all.
    wish.room.users.resize(wish.seat + 1);
    if (wish.seat >= 0) wish.room.users.back() = hall.my_id;
    stand_in_table& table = table_of(hall, open_room(hall, wish.room));
    stack_what_waited(who, table);
    table.play_out();
    log_in(who);
}

void open_replay(visitor& who, words said) {
    // A reference, so that the check for an empty list sees the records as they are after
    // `have_played`.
    const auto& records = open_hall(who).records;
    const auto is_in = [](app_state state) { return g_client.CURRENT_SCENE == state; };
    if (!said.empty()) have_played(who, said);
    if (records.empty()) throw step_failed("no round has been played");
    // The replay is opened from the hall, so a table or an earlier replay has to make way first.
    // From other scenes the wait below is enough.
    if (is_in(app_state::game) || is_in(app_state::record)) g_notifyer->replace_app_scene(app_state::hall);
    who.until("the lobby does not come", [&] { return is_in(app_state::hall); });
    who.pass(0.1);
    // Hands the last round of the last record straight to the handler of the answer, without a
    // request from the client.
    battle_data_response(records.back().playBack(records.back().rounds.back()), {});
    who.pass(0.05);
}

bool is_at_table() { return g_client.CURRENT_SCENE == app_state::game; }

// ---- sight

std::vector<std::string> hidden_now(const visitor& who, words paths) {
    // Joins what the game says the player needs with the nodes of the given paths. A path that
    // matches several nodes adds each of them, and one that matches none adds nothing.
    const game_at_table* game = game_on_screen();
    if (!game) throw step_failed("no table shows");
    std::vector<needed> all = game->needed_in_sight(who);
    for (const script_word& path : paths)
        for (const node* one : who.shown(path.text)) all.push_back({one});
    return find_hidden(*the_screen().scene(), all);
}

void keep_in_sight(visitor& who, words said) {
    constexpr double glance = 0.1;
    // `for` counts only as the last word but one: `a b for 2` gives the paths a and b and 2
    // seconds. Without it there is a single glance.
    const bool lasts = said.size() >= 2 && said[said.size() - 2].text == "for";
    const double seconds = lasts ? number(said.back()) : 0;
    const words paths = said.first(said.size() - (lasts ? 2 : 0));
    // Has to come before the glances: a node that doesn't show adds nothing in `hidden_now`, and
    // would pass there as not covered.
    for (const script_word& path : paths)
        who.until(path.text + " does not show", [&] { return !who.shown(path.text).empty(); });

    // A set, so that what stays covered over many glances is told once.
    std::set<std::string> hidden;
    // Looks before it asks for the time, so there is at least one glance, and the last falls at or
    // after the end: 0.25 seconds give glances at 0, 0.1, 0.2 and 0.3.
    for (double gone = 0;; gone += glance) {
        std::ranges::copy(hidden_now(who, paths), std::inserter(hidden, hidden.end()));
        if (gone >= seconds) break;
        who.pass(glance);
    }
    std::string told;
    // A visitor who tells flaws gets them printed and the step passes; for others the same lines
    // are the failure.
    for (const std::string& one : hidden) told += (who.tells_flaws ? "flaw: " : "") + one + "\n";
    if (who.tells_flaws)
        std::cout << told;  // and the gallery gets its other pictures
    else if (!told.empty())
        throw step_failed(told);
}

}  // namespace

// Built on the first call and kept, so the reference stays good. In `play 5` the last word is the
// count itself and not `cutting`, so the link is left alone.
const std::vector<visit_step>& table_steps() {
    static const std::vector<visit_step> all = {
        {"table",
         "GAME [RULE=N]... [seat N|watching] [seed N] [rounds N] [club ID] [pace SECONDS] [alone] [with "
         "SWITCH]...  "
         " logs in to such a table",
         1, open_table, true},
        {"stack", "SEAT|PLACE CARD...  for the next deal; the seed gives the rest", 2, stack, true},
        {"replay",
         "[GAME ...]          of the last round played; with a table's words, of one that bots play now", 0,
         open_replay, true},
        {"check",
         "                    waits until the screen shows the table as the dealer has it, or the hall", 0,
         [](visitor& who, words) { is_at_table() ? check_table(who) : check_hall(who); }},
        {"sight", "[NODE]... [for SECONDS]  fails when what the player needs is covered, or one of these", 0,
         keep_in_sight},
        {"play", "ROUNDS [cutting]    plays by pressing; cutting drops the link now and then", 1,
         [](visitor& who, words said) { play_rounds(who, whole(said, 0), said.back().text == "cutting"); }},
    };
    return all;
}

}  // namespace lumora
