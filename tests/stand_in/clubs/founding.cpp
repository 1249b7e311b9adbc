// The clubs that stand when the hall opens. The player owns 12345, is a plain member of 23456 and a manager
// of 34567; 45678 takes whoever applies, and at 56789 nobody answers.
#include "core/games/catalogue.h"
#include "stand_in/clubs/serving.h"
#include "stand_in/table/rules.h"

namespace lumora {

using nlohmann::json;

namespace {

constexpr std::int64_t hour = 3600, day = 24 * hour;
// The 45 include the player as owner; the others are 2001 to 2044.
constexpr int first_member = 2001, members_of_the_first = 45;
constexpr int first_applicant = 2101, applicants = 17;

// Seventeen names serve for any number of people. The hundreds digit of the first id shifts the
// start by seven, so 2001 begins with the first name and 2101 with the eighth.
void add_people(stand_in_hall& hall, int first, int count) {
    constexpr const char* names[] = {
        "桂姨",   "阿强叔",  "海边吹风的老船长阿伯", "阿晴",   "Lucky_Dragon_888",
        "肥仔明", "珍姐",    "今晚一定要自摸清一色", "细佬",   "罗定阿东",
        "小雨",   "三婶",    "吴川何师傅",           "Kelvin", "大眼妹",
        "炳哥",   "茶楼常客"};
    for (int id = first; id < first + count; ++id) {
        // From the second lap on a number is added to the name: 2018 is number 17, lap 1, and gets
        // the first name with a 2.
        const std::size_t number = std::size_t(id - first), lap = number / std::size(names);
        const std::string name = names[(number + std::size_t(first / 100 % 10) * 7) % std::size(names)];
        hall.players[id] = {.userId = id,
                            .nickname = lap == 0 ? name : name + std::to_string(lap + 1),
                            .headImg = "/heads/" + std::to_string(id) + ".png"};
    }
}

// Members get their details from their place in the list, so every start gives the same mix. The
// result refers into a std::map and stays valid while further clubs are added.
stand_in_club& found(stand_in_hall& hall, int agId, const char* name, int owner, std::vector<int> others) {
    stand_in_club& club =
        clubs_of(hall).all[agId] = {.agId = agId, .name = name, .owner = owner, .diamond = 860};
    // The owner has to be in front, as the first member is made creater below.
    others.insert(others.begin(), owner);
    for (int userId : others) {
        const int number = int(club.members.size());
        // Every eighth member is away: number 15 would be online as a multiple of 3, but is
        // offline and was last seen four days ago. Number 3 is online, joined 87 days and 3 hours
        // ago and was seen an hour and a half ago.
        const bool is_absent = number % 8 == 7;
        club.members.push_back({.userId = userId,
                                .online = (number % 3 == 0 && !is_absent) || userId == hall.my_id,
                                .joined = this_second() - (90 - number) * day - number * hour,
                                .last_seen = this_second() - (is_absent ? 4 * day : number * hour / 2),
                                .joinType = number % 4,
                                .inviter = owner,
                                .approver = number % 2 ? owner : 0});
    }
    club.members.front().rank = CLUB_RANK_ID::creater;
    return club;
}

// Returns a copy, so a rule stays usable after the next floor has made the vector grow. payType is
// set last and cannot be overridden by `changes`.
stand_in_rule add_floor(stand_in_club& club, int id, int floor, int game,
                        const json& changes = json::object()) {
    json options = default_rules(game);
    options.update(changes);
    options["payType"] = PAY_TYPE_CONFIG::club;
    return club.rules.emplace_back(stand_in_rule{id, floor, game, options});
}

// Its players are so many from that number on.
void add_table(stand_in_hall& hall, stand_in_club& club, const stand_in_rule& rule, int first, int seated,
               int round = 0) {
    std::vector<int> users(std::size_t(seated), 0);
    std::iota(users.begin(), users.end(), first);
    // The counter is shared by all clubs, so no two tables have the same number. The nine of the
    // first club take 500101 to 500109.
    club.tables.push_back({clubs_of(hall).next_table++, rule, users, round});
}

void add_history(stand_in_hall& hall, stand_in_club& club) {
    // Status 0 is an application still waiting for an answer. The cycles of six and four mix
    // statuses with sources.
    constexpr int statuses[] = {0, 0, 1, 4, 0, 2}, sources[] = {2, 0, 3, 1};
    // Each is five hours older than the one before, which keeps the newest first as the list
    // requires.
    for (int number = 0; number < applicants; ++number)
        club.applications.push_back({.userId = first_applicant + number,
                                     .status = statuses[number % 6],
                                     .joinType = sources[number % 4],
                                     .inviter = first_member + number % 5,
                                     .time = this_second() - number * 5 * hour});
    // Runs through the whole enum and relies on `released` being its last value.
    for (int deed = 0; deed <= int(club_deed::released); ++deed) {
        log_deed(hall, club, club_deed(deed), first_member + 1 + deed, deed % 2 ? club.owner : first_member);
        // log_deed() puts its line in front, so front() is the one just written. Its time is moved
        // back, in milliseconds: 63 hours for the first deed, 7 for the last, so the newest stays
        // on top.
        club.logs.front()["createTime"] = (this_second() - (9 - deed) * 7 * hour) * 1000;
    }
    // These ids lie below next_id, which starts at 100, so groups made later do not collide with
    // them. The same goes for the rule ids 11 to 41.
    club.groups = {{1, {2003, 2004}}, {2, {2005, 2006, 2007, 2008}}};
    club.has_past = true;
}

void found_own_club(stand_in_hall& hall) {
    std::vector<int> others(members_of_the_first - 1);
    std::iota(others.begin(), others.end(), first_member);
    stand_in_club& club = found(hall, 12345, "海港茶馆", hall.my_id, others);
    club.notice = "今晚八点开台，新朋友先到一楼。文明娱乐，禁止赌博。";
    club.managerRules = {{"managerNotice", 1}, {"managerKick", 1}, {"managerDismissTable", 1}};
    // member() gives null for a stranger, so every id named here must be in the list passed to
    // found().
    club.member(2001)->rank = club.member(2002)->rank = CLUB_RANK_ID::manager;
    club.member(2002)->partner = club.member(2003)->partner = true;
    for (int userId : {2004, 2040, 2041}) club.member(userId)->banned = true;
    club.member(2001)->remark = "隔壁桂姨";
    club.member(2003)->remark = "只有周末晚上才有空来打牌";

    const auto mahjong = add_floor(club, 11, 1, GAME_IDS::HZGMJ),
               cards = add_floor(club, 12, 2, GAME_IDS::CDD);
    // The ranges of first player and number seated do not overlap, so nobody sits at two tables of
    // this club. A table without a round has not begun one.
    add_table(hall, club, mahjong, 2001, 2);
    add_table(hall, club, mahjong, 2005, 4, 3);
    add_table(hall, club, mahjong, 2009, 4);
    add_table(hall, club, cards, 2013, 3);
    add_table(hall, club, cards, 2016, 4, 5);
    add_table(hall, club, mahjong, 2020, 3);
    add_table(hall, club, mahjong, 2023, 4, 1);
    add_table(hall, club, cards, 2027, 4);
    add_table(hall, club, mahjong, 2031, 4, 7);
    add_history(hall, club);
}

void found_others_clubs(stand_in_hall& hall) {
    stand_in_club& plain = found(hall, 23456, "湛江老友记", 1002, {2005, 2006, 2007, 2008, 2009, hall.my_id});
    plain.watch = false;
    add_table(hall, plain, add_floor(plain, 21, 2, GAME_IDS::ZJMJ, {{"peopleNum", 0}}), 2005, 3, 2);
    add_table(hall, plain, add_floor(plain, 22, 3, GAME_IDS::DDZ), 2008, 1);

    stand_in_club& managed =
        found(hall, 34567, "罗定街坊夜夜欢", 1003, {2001, 2010, 2011, 2012, 2013, hall.my_id});
    managed.notice = "周五不开台";
    managed.managerRules = {{"managerNotice", 1}, {"managerKick", 1},         {"managerCleanRecord", 0},
                            {"managerBlack", 0},  {"managerDismissTable", 0}, {"managerForbiddenDesk", 1}};
    managed.member(hall.my_id)->rank = managed.member(2001)->rank = CLUB_RANK_ID::manager;
    managed.member(2012)->banned = true;
    managed.has_past = true;
    add_table(hall, managed, add_floor(managed, 31, 1, GAME_IDS::P2MJ, {{"peopleNum", 2}}), 2010, 1);

    // Has a floor but no table, so it can show an empty lobby.
    stand_in_club& open = found(hall, 45678, "吴川 棋牌会", 1004, {2020, 2021});
    open.accepts_by_itself = true;
    add_floor(open, 41, 1, GAME_IDS::WCMJ);
    // The owner is alone and there are no floors, so enter() answers without a `rule`.
    found(hall, 56789, "阿海的小圈", 1002, {});
}

}  // namespace

void found_clubs(stand_in_hall& hall) {
    // One fewer than the club has, because the player himself is not created here.
    add_people(hall, first_member, members_of_the_first - 1);
    add_people(hall, first_applicant, applicants);
    found_own_club(hall);
    found_others_clubs(hall);
}

}  // namespace lumora
