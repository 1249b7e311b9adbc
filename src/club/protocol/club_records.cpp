/*
 * Reads the JSON of clubs, floors, rules and tables into plain records, and holds the few steps
 * that work on those records afterwards. Larger readers are built from smaller ones: a floor's
 * answer reads its tables, and each table its players and options. Where a missing field means
 * something other than 0 or an empty list, it stays an empty optional, and later decisions such as
 * `is_closed` rest on that difference.
 */
#include "club/protocol/club_records.h"

#include "core/games/rule_texts.h"
#include "core/wire/read_each.h"
#include "engine/net/http.h"

namespace lumora {

using nlohmann::json;

namespace {

// A permission without an entry here is never read from the server's rules, so a new one needs its
// field name added.
constexpr std::pair<club_permission, const char*> permission_fields[] = {
    {club_permission::managerNotice, "managerNotice"},
    {club_permission::managerKick, "managerKick"},
    {club_permission::managerCleanRecord, "managerCleanRecord"},
    {club_permission::managerBlack, "managerBlack"},
    {club_permission::managerDismissTable, "managerDismissTable"},
    {club_permission::managerForbiddenDesk, "managerForbiddenDesk"}};

// Some answers carry the options among the record's own members.
game_rules getGameInfo(const json& record) {
    return game_rules(has(record, "gameInfo") ? record["gameInfo"] : record);
}

club_rule_record read_rule(const json& record) {
    return {.id = read_int(record, "id"),
            .slotId = read_int(record, "slotId"),
            .gameId = read_int(record, "gameId"),
            .options = getGameInfo(record)};
}

// An empty object counts as no rule, so callers don't get a record full of zeros.
std::optional<club_rule_record> find_rule(const json& data) {
    const json& rule = read_object(data, "rule");
    return rule.empty() ? std::nullopt : std::optional(read_rule(rule));
}

club_entry read_entry(const json& record) {
    return {.agId = read_int(record, "agId"),
            .agentroom = read_text(record, "agentroom"),
            .agentname = read_text(record, "agentname"),
            .agentowner = read_int(record, "agentowner"),
            .ownerId = read_int(record, "ownerId"),
            .memberNum = read_int(record, "memberNum")};
}

}  // namespace

// Null both when the clubs weren't told and when this one isn't among them. The pointer leads into
// `rooms` and holds only until that list is changed or replaced.
const club_entry* club_info::find(int agId) const {
    if (!rooms) return nullptr;
    const auto found = std::ranges::find(*rooms, agId, &club_entry::agId);
    return found == rooms->end() ? nullptr : &*found;
}

// Any unknown rank falls back to common, so a strange value never gives a manager's or owner's
// standing.
int read_rank(const json& record) {
    const int rank = read_int(record, "rank");
    return rank == CLUB_RANK_ID::creater || rank == CLUB_RANK_ID::manager ? rank : CLUB_RANK_ID::common;
}

// The name comes under either of two spellings; `nickname` wins if both are there.
club_player read_club_player(const json& record) {
    return {read_int(record, "userId"), read_text(record, has(record, "nickname") ? "nickname" : "nickName")};
}

manager_rules read_manager_rules(const json& rules) {
    manager_rules read;
    // A field without a number gets no entry at all, so a lookup can still tell "not named" from
    // 0.
    for (const auto& [permission, field] : permission_fields)
        if (const auto value = find_int(rules, field)) read[permission] = *value;
    return read;
}

std::optional<manager_rules> find_manager_rules(const json& record) {
    if (!has(record, "managerRules")) return {};
    const json& told = record["managerRules"];
    // The rules may come as an object or as text that holds one. Text that can't be parsed becomes
    // a null value, which fails the object check below and gives nothing. An empty object passes
    // and gives an empty map, which is not the same answer.
    const json rules = told.is_string() ? parse_json(read_text(told), "managerRules").value_or(json()) : told;
    return rules.is_object() ? std::optional(read_manager_rules(rules)) : std::nullopt;
}

// The rule's number is looked for under `ruldId` first, and under `ruleId` only when that is
// missing.
club_table_record read_club_table(const json& record) {
    club_table_record table{.tableId = read_int(record, "tableId"),
                            .ruleId = find_int(record, has(record, "ruldId") ? "ruldId" : "ruleId"),
                            .gameId = read_int(record, "gameId"),
                            .gameState = read_int(record, "gameState"),
                            .realNum = read_int(record, "realNum"),
                            .currentRound = find_int(record, "currentRound"),
                            .totalRound = find_int(record, "totalRound"),
                            .options = getGameInfo(record)};
    // `users` stays unset when the field is missing, because `is_closed` takes that for a closed
    // table. An empty list, by contrast, is an open table with nobody at it.
    if (has(record, "users")) table.users = read_each(record, "users", read_club_player);
    return table;
}

// The floor is the one the caller asked for; it isn't read from the answer.
club_tables read_club_tables(const json& data, int asked_floor) {
    return {.agId = read_int(data, "agId"),
            .asked_floor = asked_floor,
            .tables = read_each(data, "tables", read_club_table),
            .rule = find_rule(data),
            .rules = read_each(data, "rules", read_rule)};
}

// Here `rule` holds a list, while in a floor's answer the same name holds a single object and the
// list is called `rules`.
club_rules read_club_rules(const json& data) {
    return {read_int(data, "agId"), read_each(data, "rule", read_rule)};
}

club_info read_club_info(const json& data) {
    club_info info{.is_member = read_int(data, "status") == 1, .speak = find_int(data, "speak")};
    // Leaves `rooms` unset when the answer doesn't speak of clubs, which differs from a player who
    // has none.
    if (has(data, "rooms")) info.rooms = read_each(data, "rooms", read_entry);
    return info;
}

std::optional<entered_club> read_entered_club(const json& data) {
    const int agId = read_int(data, "agId");
    // A number of 0 or less means there is no club to enter, and the other fields are not read.
    if (agId <= 0) return {};
    // Missing and broken manager rules both end as an empty map here, so the difference that
    // `find_manager_rules` makes is lost from this point on.
    return entered_club{.agId = agId,
                        .agentroom = read_text(data, "agentroom"),
                        .agentnotice = read_text(data, "agentnotice"),
                        .rank = read_rank(data),
                        .is_partner = read_int(data, "partnerRank") == 1,
                        .managerRules = find_manager_rules(data).value_or(manager_rules{}),
                        .rule = find_rule(data),
                        .watch = read_int(data, "watch") == 1,
                        .isValid = read_int(data, "isValid") == 1,
                        .speak = find_int(data, "speak"),
                        .banNewTable = find_int(data, "banNewTable")};
}

club_summary read_club_summary(const json& data) {
    return {read_int(data, "agId"), read_text(data, "diamond"), read_int(data, "onlineCount")};
}

std::string read_club_name(const json& record) {
    std::string name = read_text(record, "roomName");
    // Must come before the decoding, so that an encoded plus survives: "A%2BB+C" becomes "A%2BB C"
    // and then "A+B C". The other way round, both would end as blanks.
    std::ranges::replace(name, '+', ' ');  // a blank, as forms have it
    return url_decode(name);
}

// Everything but the options is taken from the push as it is, so a push without `users` turns this
// into a closed table.
void club_table_record::follow(club_table_record pushed) {
    // The old options can be moved out because the whole record is overwritten next. They replace
    // the pushed ones entirely and are not merged with them.
    if (!pushed.tells_rules()) pushed.options = std::move(options);
    *this = std::move(pushed);
}

// Worked out from the options, so a pushed record that leaves out its rules must go through
// `follow` before its seats are counted.
int club_table_record::get_max_num() const { return gt::size_of_room(gameId, options).seats; }

// The table keeps number 0, and a rule without a positive id leaves `ruleId` unset. `users` is
// unset as well, so `is_closed` is true of such a table. `known_since` is the rule's, not the
// moment of this call.
club_table_record empty_table_of(const club_rule_record& rule) {
    return {.ruleId = rule.id > 0 ? std::optional(rule.id) : std::nullopt,
            .gameId = rule.gameId,
            .options = rule.options,
            .known_since = rule.known_since};
}

}  // namespace lumora
