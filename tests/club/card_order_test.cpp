/*
 * Checks in which order a club floor's tables and rules become cards, and which gaps are left
 * between them. The helpers build JSON, read_club_tables turns it into a floor, and cards()
 * flattens what order_cards returns into one string, so that a single comparison covers order,
 * rule cards and gaps. Some tests change the floor with apply_table_push before they order it. The
 * last one compares the rule texts read from three layouts of the same options.
 */
#include "club/tables/card_order.h"

#include <gtest/gtest.h>

#include <nlohmann/json.hpp>

#include "club/parts/club_texts.h"
#include "core/games/catalogue.h"

namespace lumora {
namespace {

using nlohmann::json;

// Here gameInfo is JSON text inside a string, not a nested object, and users has as many entries
// as realNum says.
json table(int tableId, int rule, int seated, int state = 0, int peopleNum = 1) {
    return {{"tableId", tableId},
            {"ruldId", rule},
            {"gameState", state},
            {"realNum", seated},
            {"users", std::vector(std::size_t(seated), json{{"userId", 1}})},
            {"gameInfo", json{{"peopleNum", peopleNum}}.dump()}};
}

// With no rules given, the "rules" key is missing altogether, because the first push_back is what
// creates the array.
club_tables main_floor(std::vector<int> rules, std::vector<json> tables) {
    json data = {{"tables", tables}};
    for (int id : rules) data["rules"].push_back({{"id", id}});
    return read_club_tables(data, FLOOR_MAIN);
}

// One floor has a single "rule" object with its slot, where the main floor has a list.
club_tables floor_of(int rule, std::vector<json> tables) {
    return read_club_tables({{"tables", tables}, {"rule", {{"id", rule}, {"slotId", 1}}}}, 1);
}

// Tables by number, empty ones by their rule, and gaps.
std::string cards(const club_tables& floor) {
    std::string all;
    // A tableId of 0 marks an empty table, which must carry a rule, since ruleId is dereferenced
    // unchecked.
    for (const auto& cell : order_cards(floor).cells)
        all += !cell           ? " -"
               : cell->tableId ? " " + std::to_string(cell->tableId)
                               : " r" + std::to_string(*cell->ruleId);
    return all;
}

TEST(club_cards, stand_by_how_soon_one_can_play) {
    // Table 8 has all three seats taken (peopleNum 0 means three), so it stands behind 9 and 6,
    // which have room; 7 has begun and comes last. Table 5 brings nothing but its number and gets
    // no card.
    EXPECT_EQ(
        cards(main_floor(
            {1},
            {table(7, 1, 4, 1), table(8, 1, 3, 0, 0), table(9, 1, 3), table(6, 1, 1), {{"tableId", 5}}})),
        " 9 6 8 7");
}

TEST(club_cards, of_empty_tables_go_to_the_upper_row) {
    // Cells fill column by column, two to a column, so even positions are the upper row: r1 at 0,
    // a gap at 1, r2 at 2.
    EXPECT_EQ(cards(main_floor({1, 2}, {})), " r1 - r2");
    EXPECT_EQ(cards(main_floor({1, 2}, {table(7, 1, 1), table(8, 1, 2)})), " r2 7 8");
    EXPECT_EQ(cards(main_floor({1, 2, 3}, {table(7, 1, 4, 1)})), " r1 7 r2 - r3");
    EXPECT_EQ(cards(floor_of(1, {table(7, 1, 4, 1)})), " r1 7");
    EXPECT_EQ(cards(floor_of(1, {table(7, 1, 4)})), " 7") << "a full one has not begun";
    // Rules 1 and 2 both lack a waiting table, and the one offered is 2, not the first.
    EXPECT_EQ(order_cards(main_floor({1, 2, 3}, {table(7, 3, 1)})).offered_rule->id, 2);
}

TEST(club_cards, follow_pushes) {
    // State 10, or a push with nothing but a number, removes a table. An unknown table is added
    // only if it has this floor's rule and isn't being removed.
    const std::pair<json, const char*> cases[] = {{table(7, 1, 4, 1), " 8 7"}, {table(7, 2, 1), " 7 8"},
                                                  {table(7, 1, 1, 10), " 8"},  {{{"tableId", 8}}, " 7"},
                                                  {table(9, 1, 1), " 7 8 9"},  {table(9, 2, 1), " 7 8"},
                                                  {table(9, 1, 1, 10), " 7 8"}};
    for (const auto& [pushed, expected] : cases) {
        // A push changes the floor in place, so each case starts from a new one.
        club_tables floor = floor_of(1, {table(7, 1, 1), table(8, 1, 2)});
        apply_table_push(floor, read_club_table(pushed));
        EXPECT_EQ(cards(floor), expected) << pushed;
    }
    club_tables all = main_floor({1, 2}, {table(7, 1, 1), table(8, 2, 1)});
    for (int rule : {2, 3}) apply_table_push(all, read_club_table(table(10 + rule, rule, 1)));
    EXPECT_EQ(cards(all), " 7 8 12") << "no rule 3 here: it was pushed for another club";
}

// Pushes may leave the rules out, and the floor may have been given others since the table was opened.
TEST(club_cards, of_tables_that_come_without_rules_have_their_own_or_those_of_their_floor) {
    club_tables floor = read_club_tables(
        {{"tables", {table(7, 1, 1, 0, 0)}}, {"rule", {{"id", 1}, {"slotId", 1}, {"peopleNum", 2}}}}, 1);
    // Table 7 keeps its own three seats when the push has no gameInfo; 8 is new and takes the two
    // of the floor's rule.
    for (int number : {7, 8}) {
        json pushed = table(number, 1, 1);
        pushed.erase("gameInfo");
        apply_table_push(floor, read_club_table(pushed));
    }
    const auto cells = order_cards(floor).cells;
    EXPECT_EQ(cells.at(0)->get_max_num(), 3);
    EXPECT_EQ(cells.at(1)->get_max_num(), 2);
}

TEST(club_rules, read_alike_wherever_their_options_stand) {
    const json options = {{"guiMode", 1}, {"peopleNum", 0}, {"round", 2}, {"maMode", 6}};
    // The options stand beside the id, in a nested object, or in that object's text. The numbers
    // are codes: round 2 reads as 16局 and peopleNum 0 as 3人.
    for (json rule : {options, json{{"gameInfo", options}}, json{{"gameInfo", options.dump()}}}) {
        rule["gameId"] = std::to_string(GAME_IDS::HZGMJ);
        const club_rule_record read = read_club_rules({{"rule", {rule}}}).rule.at(0);
        EXPECT_EQ(floor_rule_text(read), "红中鬼 3人 16局 6马");
        EXPECT_EQ(card_rule_text(empty_table_of(read)), "红中鬼/6马/3人");
    }
}

}  // namespace
}  // namespace lumora
