// A club's records: all of them are counted from the rooms that were really played in the hall.
#include "core/views/time_text.h"
#include "stand_in/clubs/serving.h"
#include "stand_in/table/rules.h"

namespace lumora {

using nlohmann::json;

namespace {

// Counts a club's play from the rooms kept in the hall: scores, rankings, daily details and cards
// used. The handlers get their rooms through rooms_of and rooms_of_club, which first plays a
// made-up past if the club still has one due. A tally then sums one player over those rooms.
// Cleaning deletes no room; it stores a mark per player and day, and since_cleaning leaves out
// what lies at or below it. Such marks and the cleaning log may come from the played past, so
// rooms have to be fetched before either is read.
constexpr std::int64_t day = 24 * 3600;
constexpr int days_kept = 3;

std::int64_t since_midnight() {
    const std::tm now = the_world().local(this_second());
    return now.tm_hour * 3600 + now.tm_min * 60 + now.tm_sec;
}

int days_ago(const kept_room& room) {
    // Measures from the last second of today. A room at 10:00 today gives (86399 - 36000) / 86400
    // = 0, and one at 23:00 yesterday gives (86399 + 3600) / 86400 = 1. The change from 1 to 0
    // falls exactly on local midnight.
    return int((this_second() - since_midnight() + day - 1 - room.time) / day);
}

std::string date_of(int ago) { return time_text("%Y-%m-%d", this_second() - ago * day); }

void note_cleaning(stand_in_hall& hall, stand_in_club& club, int by, int userId, int ago,
                   const std::string& before) {
    // The newest entry goes first. Type 1 is a cleaning of one player's day, and mess holds his
    // tally from before it.
    club.cleanings.insert(club.cleanings.begin(), json{{"type", 1},
                                                       {"createTime", date_and_time(this_second())},
                                                       {"operatorId", by},
                                                       {"operatorName", hall.players.at(by).nickname},
                                                       {"userId", userId},
                                                       {"userName", hall.players.at(userId).nickname},
                                                       {"recordDate", date_of(ago)},
                                                       {"mess", before}});
}

// On each day a short room under every rule with the player, and one without him.
void play_the_past(stand_in_hall& hall, stand_in_club& club) {
    // Runs on through all the rooms, so that the members take turns in filling seats instead of
    // the first ones playing everywhere.
    std::size_t next = 0;
    for (int ago = days_kept - 1; ago >= 0; --ago)
        for (std::size_t number = 0; number <= club.rules.size() && !club.rules.empty(); ++number) {
            // The last round of the loop wraps to the first rule. With two rules a day gets three
            // rooms: rules 0 and 1 with the player, then rule 0 without him.
            const stand_in_rule& rule = club.rules[number % club.rules.size()];
            // The comparison serves as the count: one copy of the player's id while number is
            // below the number of rules, none in the last room.
            std::vector<int> users(number < club.rules.size(), hall.my_id);
            while (std::ssize(users) < seats_of(rule.gameId, rule.gameInfo))
                if (const int one = club.members[next++ % club.members.size()].userId; one != hall.my_id)
                    users.push_back(one);
            // The age is ago whole days plus at most half of the time since midnight, so counted
            // back from now it stays within the same calendar day. At noon the first three rooms
            // are 21600, 14400 and 10800 seconds old, besides the whole days.
            play_room(hall,
                      {.tableId = clubs_of(hall).next_table++,
                       .gameId = rule.gameId,
                       .gameInfo = rule.gameInfo,
                       .users = users,
                       .agId = club.agId,
                       .ruleId = rule.id,
                       .totalRound = 2,
                       .seed = unsigned(next)},
                      ago * day + since_midnight() / std::int64_t(number + 2));
        }
    // Without rules no room was played, so there may be no last record to read below.
    if (club.rules.empty()) return;
    // The last room is the one without the hall's own player, so the cleaned member is somebody
    // else.
    const int cleaned = hall.records.back().users.front().at("userId");
    // A mark of 0 makes ranking report the member as cleaned today, while rooms with a seq above 0
    // still count for him.
    club.cleaned_up_to[{cleaned, 0}] = 0;
    club.cleanings.push_back({{"type", 2},
                              {"createTime", date_and_time(this_second() - day)},
                              {"operatorId", club.owner},
                              {"operatorName", hall.players.at(club.owner).nickname},
                              {"mess", "修改了管理员的清除权限"}});
    note_cleaning(hall, club, club.owner, cleaned, 0, "对局3，大赢家1，积分26");
}

std::vector<const kept_room*> rooms_of(const club_call& call, std::optional<int> ago = {}) {
    return rooms_of_club(call.hall, call.club, ago);
}

// Sums of one player over any number of rooms; rooms in which he did not play add nothing.
struct tally {
    int playCount = 0, winNum = 0;
    std::int64_t score = 0;

    void add(const kept_room& room, int userId) {
        const auto total = [](const json& user) { return user.at("totalScore").get<std::int64_t>(); };
        for (const json& user : room.users) {
            if (user.at("userId") != userId) continue;
            ++playCount;
            score += total(user);
            // A win needs a positive total that equals the highest in the room. With totals 20, 20
            // and -40 both leaders win, and in a room where all have 0 nobody does.
            winNum += total(user) > 0 && total(user) == total(std::ranges::max(room.users, {}, total));
        }
    }
    json told(json beside) const {
        // The sums overwrite keys of the same name in beside.
        beside.update({{"playCount", playCount}, {"winNum", winNum}, {"score", score}});
        return beside;
    }
};

tally since_cleaning(const club_call& call, int userId, int ago) {
    tally sum;
    // Must come before the search for the mark, since the first fetch may play the past, which
    // sets a mark itself.
    const auto rooms = rooms_of(call, ago);
    const auto cleaned = call.club.cleaned_up_to.find({userId, ago});
    // With a mark of 12, rooms up to seq 12 are left out and counting starts at seq 13. Without a
    // mark every room of that day counts.
    for (const kept_room* room : rooms)
        if (cleaned == call.club.cleaned_up_to.end() || room->seq > cleaned->second) sum.add(*room, userId);
    return sum;
}

json numbered(const club_call& call, const std::vector<const kept_room*>& rooms) {
    json all = json::object();
    for (const kept_room* room : rooms) {
        json record = room->recordTable();
        // 0 while the room is still open in the hall, 1 once it is gone.
        record["gameState"] = int(!call.hall.rooms.contains(room->tableId));
        // Numbers start at 1. The json object sorts its keys as text, with recordTable_10 ahead of
        // recordTable_2, so the order of the rooms is told by the number alone.
        const std::string key = "recordTable_" + std::to_string(all.size() + 1);
        all[key] = record;
    }
    return all;
}

json my_rooms(const club_call& call) {
    auto rooms = rooms_of(call, call.number("searchDay"));
    std::erase_if(rooms, [&](auto* room) { return !room->has_player(call.me.userId); });
    tally sum;
    // Takes every room of the day without regard to marks, so a cleaning does not change what a
    // player sees of his own play.
    for (const kept_room* room : rooms) sum.add(*room, call.me.userId);
    return agreed(sum.told(numbered(call, rooms)));
}

json ranking(const club_call& call) {
    const int ago = call.number("searchDay");
    std::vector<json> rows;
    for (const stand_in_member& one : call.club.members)
        if (const tally sum = since_cleaning(call, one.userId, ago); sum.playCount > 0)
            rows.push_back(sum.told({{"userId", one.userId},
                                     {"nickname", call.hall.players.at(one.userId).nickname},
                                     {"joinTime", time_text("%Y-%m-%d", one.joined)},
                                     {"isClean", int(call.club.cleaned_up_to.contains({one.userId, ago}))}}));
    // Order type 0 sorts by wins, 1 by rooms played and 2 by score. Any other number, a negative
    // one included, makes at throw.
    const char* key = std::array{"winNum", "playCount", "score"}.at(std::size_t(call.number("orderType")));
    // Highest first; members with equal values keep their order in the club.
    std::ranges::stable_sort(rows, std::greater{}, [&](const json& row) { return row.at(key).get<int>(); });
    return agreed({{"data", rows}});
}

json days_of_member(const club_call& call) {
    const int userId = call.number("userId");
    if (!call.club.member(userId)) return refused("该玩家已不在亲友圈");
    json days = json::array();
    for (int ago = 0; ago < days_kept; ++ago)
        days.push_back(since_cleaning(call, userId, ago)
                           .told({{"currentDate", date_of(ago)},
                                  {"userId", userId},
                                  {"nickname", call.hall.players.at(userId).nickname}}));
    return agreed({{"data", days}});
}

json clean(const club_call& call) {
    const int userId = call.number("userId"), ago = call.number("searchDay");
    if (!call.is_permitted("managerCleanRecord") || !call.club.member(userId)) return not_permitted();
    // Taken before the mark is set, or the log would show the tally as already emptied. It also
    // sees to it that the past is played before records are counted for the mark.
    const tally before = since_cleaning(call, userId, ago);
    call.club.cleaned_up_to[{userId, ago}] = int(call.hall.records.size());
    note_cleaning(call.hall, call.club, call.me.userId, userId, ago,
                  "对局" + std::to_string(before.playCount) + "，大赢家" + std::to_string(before.winNum) +
                      "，积分" + std::to_string(before.score));
    return agreed();
}

// A room costs one card.
json consumption(const club_call& call) {
    json days = json::array();
    for (int ago = 0; ago < days_kept; ++ago) {
        // Cleaning marks play no part here, so a cleaned room still counts as a card used.
        const std::size_t rooms = rooms_of(call, ago).size();
        days.push_back({{"date", date_of(ago)}, {"playCount", rooms}, {"consume", rooms}});
    }
    return agreed({{"consumes", days}, {"agentDiamond", call.club.diamond}, {"coin", 0}});
}

json cleanings(const club_call& call) {
    rooms_of(call);  // the past has its cleanings too
    return agreed(call.club.cleanings);
}

}  // namespace

std::vector<const kept_room*> rooms_of_club(stand_in_hall& hall, stand_in_club& club,
                                            std::optional<int> ago) {
    // The flag is cleared before the past is played, so this happens once per club. It has to
    // precede the collecting, or the first answer would lack those rooms.
    if (std::exchange(club.has_past, false)) play_the_past(hall, club);
    std::vector<const kept_room*> rooms;
    for (const kept_room& room : hall.records)
        if (room.agId == club.agId && (!ago || days_ago(room) == ago)) rooms.push_back(&room);
    // Newest first; seq decides between rooms of the same second.
    std::ranges::sort(rooms, std::greater{}, [](auto* room) { return std::pair(room->time, room->seq); });
    return rooms;
}

void serve_club_records(stand_in_hall& hall) {
    using namespace CLUB_RANK_ID;
    // Open to common members, as my_rooms shows only rooms in which the caller played.
    serve_club(hall, "/api/record/getRecordTableByUserAndAg", common, my_rooms);
    serve_club(hall, "/api/record/getRecordTableByAg", manager,
               [](const club_call& call) { return agreed(numbered(call, rooms_of(call))); });
    serve_club(hall, "/api/record/newDayRank", manager, ranking);
    serve_club(hall, "/api/record/recordDetail", manager, days_of_member);
    serve_club(hall, "/api/record/cleanRecord", manager, clean);
    serve_club(hall, "/api/record/getRecordConsumeByAg", creater, consumption);
    serve_club(hall, "/api/record/operatorLog", creater, cleanings);
}

}  // namespace lumora
