// A club's floors and the tables on them.
#include "core/wire/read_json.h"
#include "session/links/commands.h"
#include "stand_in/clubs/serving.h"
#include "stand_in/lobby/lobby.h"
#include "stand_in/table/table.h"

namespace lumora {

using nlohmann::json;
using namespace CENTER_SERVER_PROTO;

namespace {

// Keeps a club's floors, each with the rule it is played under, and the tables opened there. A
// table starts as a bare entry that stir and advance_club_table move on by timer. Once a room is
// open under the same tableId, follow_room copies its users and round into the entry instead.
// quick_join leads from one to the other through open_room_of_club_table. Changes go out through
// push_to_visitor, to the guest and club that hear_of_visit noted.
constexpr int dissolved = 10;

int seats_at(const stand_in_club_table& table) { return seats_of(table.rule.gameId, table.rule.gameInfo); }
int rounds_at(const stand_in_club_table& table) { return rounds_of(table.rule.gameId, table.rule.gameInfo); }
// A full table no longer waits, even if its first round has not begun.
bool waits(const stand_in_club_table& table) {
    return table.currentRound == 0 && std::ssize(table.users) < seats_at(table);
}

// The caller names the rule's key, because pushes and lists spell it differently.
json table_record(stand_in_hall& hall, const stand_in_club_table& table, const char* rule_key) {
    json users = json::array();
    for (int id : table.users) users.push_back({{"userId", id}, {"nickname", hall.players.at(id).nickname}});
    return {{"tableId", table.tableId},
            {rule_key, table.rule.id},
            {"gameId", table.rule.gameId},
            {"gameState", int(table.currentRound > 0)},
            {"realNum", users.size()},
            {"users", users},
            {"currentRound", table.currentRound},
            {"totalRound", rounds_at(table)},
            {"matchType", 0},
            {"gameInfo", table.rule.gameInfo.dump()}};
}

void push_table(stand_in_hall& hall, const stand_in_club& club, const stand_in_club_table& table) {
    json record = table_record(hall, table, "ruleId");
    record["code"] = 200;
    push_to_visitor(hall, club, MSG_UPDATE_CLUB_INFO_PUSH, record);
}

void strike_table(stand_in_hall& hall, stand_in_club& club, int tableId) {
    // Pushes only if a table was really removed. A second call for the same table is therefore
    // silent, which end_club_table needs when the room's own end has already struck it.
    if (std::erase_if(club.tables, [&](auto& one) { return one.tableId == tableId; }))
        push_to_visitor(hall, club, MSG_UPDATE_CLUB_INFO_PUSH,
                        {{"code", 200}, {"tableId", tableId}, {"gameState", dissolved}});
}

void follow_room(stand_in_hall& hall, const stand_in_room& room) {
    const auto club = clubs_of(hall).all.find(room.agId);
    // Rooms that belong to no club, or whose table is gone, give null and are passed over.
    stand_in_club_table* table =
        club == clubs_of(hall).all.end() ? nullptr : club->second.table(room.tableId);
    if (!table) return;
    if (!hall.rooms.contains(room.tableId)) return strike_table(hall, club->second, room.tableId);
    table->users = room.users;
    // A 0 in the room's users is an empty seat. Left in, it would count as a guest and make the
    // table look full to waits.
    std::erase(table->users, 0);
    table->currentRound = room.currentRound;
    push_table(hall, club->second, *table);
}

// 0: all who may play are at a table.
int idle_member(const stand_in_hall& hall, const stand_in_club& club) {
    // Takes the first in the order of members, leaving out the hall's own player, who sits down
    // only by himself.
    for (const stand_in_member& one : club.members)
        if (one.userId != hall.my_id && !one.banned && std::ranges::none_of(club.tables, [&](auto& table) {
                return std::ranges::count(table.users, one.userId) > 0;
            }))
            return one.userId;
    return 0;
}

void stir(stand_in_hall& hall) {
    // Only the club being visited is moved on; the others stand still meanwhile.
    const auto visited = clubs_of(hall).all.find(clubs_of(hall).visited);
    if (visited == clubs_of(hall).all.end() || visited->second.rules.empty()) return;
    stand_in_club& club = visited->second;
    const auto any_of = [](const auto& list) { return list[random_between(0, int(list.size()) - 1)]; };
    // A new table is opened only when no other waits, the club is not paused and somebody is free
    // to sit there. idle_member's 0 counts as false here.
    const bool opens = std::ranges::none_of(club.tables, waits) && club.isValid && idle_member(hall, club);
    // any_of can't choose from an empty list, so with nothing to open and no table there is
    // nothing to do.
    if (!opens && club.tables.empty()) return;
    const int tableId =
        opens ? open_club_table(hall, club, any_of(club.rules)).tableId : any_of(club.tables).tableId;
    // A table with an open room gets its state from the room through follow_room, so the timer
    // leaves it alone. A table opened just now gets its first guest here.
    if (!hall.rooms.contains(tableId)) advance_club_table(hall, club, tableId);
}

// ---- floors

json all_rules(const stand_in_club& club) {
    json rules = json::array();
    for (const stand_in_rule& rule : club.rules) rules.push_back(rule_record(rule));
    return rules;
}

void tell_of_rules(stand_in_hall& hall, stand_in_club& club) {
    // Rules are changed by removing and appending, so their order by floor has to be restored. The
    // push carries only a code and not the rules themselves.
    std::ranges::sort(club.rules, {}, &stand_in_rule::slotId);
    push_to_visitor(hall, club, MSG_CLUB_UPDATE_GAMERULE_PUSH, {{"code", 200}});
}

json rules_changed(const club_call& call) {
    tell_of_rules(call.hall, call.club);
    return agreed();
}

json change_rule(const club_call& call) {
    const json wish = entry_asked(call.asked);
    const int id = read_int(wish, "ruleId"), floor = read_int(wish, "slotId");
    auto& rules = call.club.rules;
    // A ruleId above 0 changes a rule, which must exist. Otherwise a new one is made, for which
    // the floor must be 1 to 3 and still free.
    if (id > 0 ? !call.club.rule(id)
               : floor < 1 || floor > 3 || std::ranges::count(rules, floor, &stand_in_rule::slotId))
        return refused("该楼层不能设置玩法");
    std::erase_if(rules, [&](const stand_in_rule& rule) { return rule.id == id; });
    // A changed rule keeps its id, so tables opened under it are still found by that id.
    rules.push_back({id > 0 ? id : clubs_of(call.hall).next_id++, floor, read_int(wish, "gameId"),
                     read_object(wish, "gameInfo")});
    return rules_changed(call);
}

json delete_rule(const club_call& call) {
    const int id = call.number("ruleId");
    if (!std::erase_if(call.club.rules, [&](const stand_in_rule& rule) { return rule.id == id; }))
        return refused("玩法不存在");
    return rules_changed(call);
}

json game_info(stand_in_hall& hall, const web_question& asked) {
    const int id = number_asked(asked, "ruleId");
    for (auto& [agId, club] : clubs_of(hall).all) {
        if (club.rule(id)) return agreed(club.rule(id)->gameInfo.dump());
        // A table holds its own rule, so the question can be answered even after the club has
        // deleted that rule.
        for (const stand_in_club_table& table : club.tables)
            if (table.rule.id == id) return agreed(table.rule.gameInfo.dump());
    }
    return refused("玩法不存在");
}

// ---- tables

// Lists spell the rule's key their own way, and give the club's number as a text.
json list_tables(const club_call& call) {
    // An unknown ruleId gives null, which stands for no choice: all tables are listed, and all
    // rules go under the key rules. A known one narrows the list to its tables and puts its record
    // under rule.
    const stand_in_rule* rule = call.club.rule(call.number("ruleId"));
    json tables = json::array();
    for (const stand_in_club_table& table : call.club.tables)
        if (!rule || table.rule.id == rule->id) tables.push_back(table_record(call.hall, table, "ruldId"));
    return agreed({{"agId", std::to_string(call.club.agId)},
                   {"tables", tables},
                   {rule ? "rule" : "rules", rule ? rule_record(*rule) : all_rules(call.club)}});
}

json dismiss_table(const club_call& call) {
    // The 1 allows this to a manager until the owner sets the rule to 0; the other permissions are
    // denied while unset.
    if (!call.is_permitted("managerDismissTable", 1)) return not_permitted();
    if (!call.club.table(call.number("tableId"))) return refused("牌桌不存在");
    end_club_table(call.hall, call.club, call.number("tableId"));
    return agreed();
}

// Under any rule, the game that the client has made ready comes first.
json quick_join(const club_call& call) {
    const json wish = entry_asked(call.asked);
    stand_in_club& club = call.club;
    // Comes before the ban, so a player who still has a seat gets this answer even if he is
    // banned.
    if (json seated = still_seated(call.hall); !seated.is_null()) return seated;
    if (call.me.banned) return refused("您已被禁止游戏，请联系管理员");
    const int ruleId = read_int(wish, "ruleId"), gameId = read_int(wish, "gameId");
    // The game must match in either case; a ruleId of 0 leaves the rule open.
    const auto fits = [&](const stand_in_rule& rule) {
        return rule.gameId == gameId && (!ruleId || rule.id == ruleId);
    };
    const auto rule = std::ranges::find_if(club.rules, fits);
    if (rule == club.rules.end()) return refused("玩法不存在");

    const auto free =
        std::ranges::find_if(club.tables, [&](auto& one) { return waits(one) && fits(one.rule); });
    const bool opens = free == club.tables.end();
    // Pausing stops new tables only, so a free seat at a waiting table is given out before this
    // matters.
    if (opens && !club.isValid) return refused("亲友圈已暂停开桌");
    const int tableId = opens ? open_club_table(call.hall, club, *rule).tableId : free->tableId;
    // Does nothing if the table has a room already, so the lookup below finds one in both cases.
    open_room_of_club_table(call.hall, tableId);
    json answer = sent_to(call.hall, call.hall.rooms.at(tableId));
    if (opens) answer.erase("gameId");
    return answer;
}

// The club is in the form, not in the query.
void serve_post(stand_in_hall& hall, const std::string& path, int least_rank, club_route how) {
    // Goes to call_club directly, since serve_club would look for agId in the query. The rank is
    // still passed on.
    serve_json(hall, path, [=](stand_in_hall& hall, const web_question& asked) {
        return call_club(hall, asked, read_int(entry_asked(asked), "agId"), least_rank, how);
    });
}

}  // namespace

void change_floor(stand_in_hall& hall, stand_in_club& club, int floor, int game_id) {
    std::erase_if(club.rules, [floor](const stand_in_rule& rule) { return rule.slotId == floor; });
    // A game_id of 0 just clears the floor. Otherwise the new rule gets a fresh id, unlike in
    // change_rule, and is paid by the club whatever the game's defaults say.
    if (game_id) {
        json options = default_rules(game_id);
        options["payType"] = PAY_TYPE_CONFIG::club;
        club.rules.push_back({clubs_of(hall).next_id++, floor, game_id, options});
    }
    tell_of_rules(hall, club);
}

stand_in_club_table& open_club_table(stand_in_hall& hall, stand_in_club& club, const stand_in_rule& rule) {
    // Table numbers come from one counter for all clubs, which the rooms of the played past use
    // too.
    return club.tables.emplace_back(stand_in_club_table{clubs_of(hall).next_table++, rule});
}

void advance_club_table(stand_in_hall& hall, stand_in_club& club, int tableId) {
    stand_in_club_table& table = *club.table(tableId);
    // The table must exist. A guest is sought only while a seat is free and play has not begun.
    const int guest = waits(table) ? idle_member(hall, club) : 0;
    if (guest)
        table.users.push_back(guest);
    else if (waits(table) || ++table.currentRound > rounds_at(table))
        return end_club_table(hall, club, tableId);
    push_table(hall, club, table);
}

void end_club_table(stand_in_hall& hall, stand_in_club& club, int tableId) {
    // The room is dissolved before the entry is struck, so that follow_room can still find the
    // table if the room reports a change.
    if (hall.rooms.contains(tableId)) table_of(hall, hall.rooms.at(tableId)).dissolve_by_club();
    strike_table(hall, club, tableId);
}

void open_room_of_club_table(stand_in_hall& hall, int tableId) {
    if (hall.rooms.contains(tableId)) return;
    for (auto& [agId, club] : clubs_of(hall).all) {
        if (!club.table(tableId)) continue;
        // A copy, because a change reported while the room opens would let follow_room overwrite
        // the entry's round, which is read again below.
        const stand_in_club_table table = *club.table(tableId);
        stand_in_room& room = open_room(hall, {.tableId = tableId,
                                               .gameId = table.rule.gameId,
                                               .gameInfo = table.rule.gameInfo,
                                               .users = table.users,
                                               .agId = agId,
                                               .ruleId = table.rule.id,
                                               .currentRound = std::max(0, table.currentRound - 1)});
        // A table in its third round opens its room at 2, and the round is then started here with
        // bots. One that has not begun opens at 0 and waits.
        if (table.currentRound > 0) table_of(hall, room).start_with_bots();
    }
}

void keep_clubs_astir(stand_in_hall& hall) {
    constexpr double interval = 4;
    clubs_of(hall).timers.push_back(the_clock().every(interval, [&hall](double) { stir(hall); }));
}

void hear_of_visit(stand_in_hall& hall, std::weak_ptr<socket_guest> guest, const json& frame) {
    const int command = read_int(frame, "cmd");
    // Both entering and leaving note the guest and the club named in the frame; other commands
    // leave them as they were.
    if (command != MSG_ENTER_CLUB_REQ && command != MSG_LEAVE_CLUB_REQ) return;
    clubs_of(hall).visitor = guest;
    clubs_of(hall).visited = read_int(read_object(frame, "data"), "agId");
}

void push_to_visitor(stand_in_hall& hall, const stand_in_club& club, int command, const json& data) {
    // Drops the push when the guest is gone or another club is noted. The lock keeps the guest
    // alive while the text is sent.
    if (const auto guest = clubs_of(hall).visitor.lock(); guest && clubs_of(hall).visited == club.agId)
        guest->send_text(socket_frame(command, data));
}

void serve_club_tables(stand_in_hall& hall) {
    // Without this hook the entries would no longer follow their rooms, and finished ones would
    // stay in the list.
    hall.on_room_change = [&hall](const stand_in_room& room) { follow_room(hall, room); };
    serve_club(hall, "/api/room/showRuleNew", 0, [](const club_call& call) {
        return agreed({{"agId", call.club.agId}, {"rule", all_rules(call.club)}});
    });
    serve_post(hall, "/api/room/changeRule", CLUB_RANK_ID::creater, change_rule);
    serve_club(hall, "/api/room/deleteRule", CLUB_RANK_ID::creater, delete_rule);
    // Asked without a club, so game_info searches all of them and no membership is checked.
    serve_json(hall, "/api/room/getGameInfo", game_info);
    serve_club(hall, "/api/room/getRoomTablesNew", 0, list_tables);
    serve_club(hall, "/api/room/dismissTable", CLUB_RANK_ID::manager, dismiss_table);
    serve_post(hall, "/api/table/quickJoin", 0, quick_join);
}

}  // namespace lumora
