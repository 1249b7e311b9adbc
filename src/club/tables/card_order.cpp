/*
 * Turns a floor's tables and rules into the cells of its grid, and applies single pushes to the
 * kept tables. order_cards works on its own copy, so the filled-in options don't reach the
 * caller's floor.
 */
#include "club/tables/card_order.h"

namespace lumora {

namespace {

enum class group { waiting, full, playing };

// Play is tested first, so a full table that has started counts as playing.
group group_of(const club_table_record& table) {
    if (table.is_playing()) return group::playing;
    return table.realNum == table.get_max_num() ? group::full : group::waiting;
}

bool has_unstarted_table(const club_tables& floor, const club_rule_record& rule) {
    return std::ranges::any_of(floor.tables, [&](const club_table_record& table) {
        // A table without users doesn't count, just as it gets no card below; a full one that
        // hasn't started does.
        return table.users && !table.is_playing() && table.ruleId == rule.id;
    });
}

// A push names no club, and a late one may be of the club that the player was in before.
bool belongs_to(const club_tables& floor, const club_table_record& table) {
    // The main floor, which has no rule of its own, also takes tables without a rule id, and any
    // table while its rules are unknown.
    if (floor.rule) return table.ruleId == floor.rule->id;
    return !table.ruleId || floor.rules.empty() ||
           std::ranges::count(floor.rules, *table.ruleId, &club_rule_record::id) > 0;
}

// A table may come without its options, which are those of its rule.
void add_missing_options(std::vector<club_table_record>& tables, const std::vector<club_rule_record>& rules) {
    for (club_table_record& table : tables) {
        if (table.tells_rules()) continue;
        const auto rule = std::ranges::find(rules, table.ruleId, &club_rule_record::id);
        if (rule != rules.end()) table.options = rule->options;
    }
}

}  // namespace

floor_cards order_cards(club_tables floor) {
    const auto rules = floor.rule ? std::vector{*floor.rule} : floor.rules;
    add_missing_options(floor.tables, rules);
    floor_cards cards;
    for (group next : {group::waiting, group::full, group::playing})
        for (const club_table_record& table : floor.tables)
            if (table.users && group_of(table) == next) cards.cells.emplace_back(table);

    // Even cells are the upper row. With cells A, B, C and two rules lacking a table, E1 goes to 0
    // and E2 to 2, giving E1, A, E2, B, C. With no tables, the resize adds an empty cell between
    // E1 and E2.
    std::size_t place = 0;
    for (const club_rule_record& rule : rules) {
        if (has_unstarted_table(floor, rule)) continue;
        if (cards.cells.size() < place) cards.cells.resize(place);
        cards.cells.emplace(cards.cells.begin() + std::ptrdiff_t(place), empty_table_of(rule));
        cards.offered_rule = rule;
        place += 2;
    }
    return cards;
}

// Whether a table belongs is asked only before adding it; a listed one is updated or erased
// regardless. A closed table that isn't listed is ignored.
void apply_table_push(club_tables& floor, const club_table_record& pushed) {
    const auto listed = std::ranges::find(floor.tables, pushed.tableId, &club_table_record::tableId);
    if (listed != floor.tables.end() && pushed.is_closed())
        floor.tables.erase(listed);
    else if (listed != floor.tables.end())
        listed->follow(pushed);
    else if (!pushed.is_closed() && belongs_to(floor, pushed))
        floor.tables.push_back(pushed);
}

}  // namespace lumora
