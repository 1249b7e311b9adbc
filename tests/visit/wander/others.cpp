/*
 * Each call to act() draws a club he belongs to and one deed from a table, runs that deed on the
 * hall and returns words for it. The deeds write the hall's state directly or through the club
 * helpers, and several give way to another deed or do nothing where he owns the club. The words
 * name the deed that was drawn, even if it gave way. All draws come from the walk's own chance, so
 * adding or reordering one changes what a given seed plays.
 */
#include "visit/wander/others.h"

#include "core/app/kinds.h"
#include "core/games/catalogue.h"
#include "stand_in/open_books.h"

namespace lumora {

std::string others::act() {
    struct deed {
        const char* words;
        void (others::*how)(stand_in_club&);
        bool is_pushed;
    };
    // The first deed stands twice to double its weight: two of the eleven entries change a table.
    constexpr deed deeds[] = {
        {"a table changes", &others::change_table, true},
        {"a table changes", &others::change_table, true},
        {"the owner changes a floor", &others::change_floor, true},
        {"a manager edits name and notice", &others::edit, true},
        {"the owner removes him, or takes him in again", &others::change_membership, true},
        {"the owner stops the tables, or lets them go on", &others::stop_tables, false},
        {"members come and go", &others::change_people, false},
        {"a level closes or opens", &others::change_level, false},
        {"gifts run out, or come back", &others::change_gifts, false},
        {"a mail comes", &others::send_mail, true},
        {"the owner changes rights", &others::change_rights, false}};
    stand_in_club* at = club();
    if (!at) return "nothing";
    const deed& done = chance.one_of(deeds);
    (this->*done.how)(*at);
    // The link drops after the change, so whatever the client then asks for already includes it.
    if (!done.is_pushed) hall.center.drop_all();
    return std::string(done.words) + " in club " + std::to_string(at->agId);
}

stand_in_club* others::club() {
    auto& clubs = clubs_of(hall);
    std::vector<stand_in_club*> own;
    for (auto& [agId, club] : clubs.all)
        if (club.member(hall.my_id)) own.push_back(&club);
    // The visited club also stays in the draw below, so with three clubs of his own it comes up in
    // about 80 + 20/3, or 87, of 100 calls.
    if (const auto open = clubs.all.find(clubs.visited); open != clubs.all.end() && chance.percent(80))
        if (open->second.member(hall.my_id)) return &open->second;
    return own.empty() ? nullptr : chance.one_of(own);
}

// Where he sits himself, the table takes its own course.
void others::change_table(stand_in_club& at) {
    if (at.tables.empty() || chance.percent(20)) {
        if (!at.rules.empty())
            advance_club_table(hall, at, open_club_table(hall, at, chance.one_of(at.rules)).tableId);
        return;
    }
    const int table = chance.one_of(at.tables).tableId;
    if (hall.rooms.contains(table)) return;
    chance.percent(30) ? end_club_table(hall, at, table) : advance_club_table(hall, at, table);
}

// Only where he is not the owner himself.
void others::change_floor(stand_in_club& at) {
    if (at.owner == hall.my_id) return change_table(at);
    constexpr int games[] = {GAME_IDS::HZGMJ, GAME_IDS::P2MJ, GAME_IDS::DDZ, GAME_IDS::CDD};
    const int floor = 1 + chance.below(3), game = chance.one_of(games);
    // Without the qualifier the name would find this member, which hides the free function.
    lumora::change_floor(hall, at, floor, chance.percent(70) ? game : 0);
}

void others::edit(stand_in_club& at) {
    constexpr const char* notices[] = {"", "今晚八点开台", "周末有比赛，欢迎报名。\n请大家准时。",
                                       "三缺一，快来！"};
    at.notice = chance.one_of(notices);
    if (at.owner != hall.my_id)
        at.name = at.name.substr(0, at.name.find('-')) + "-" + std::to_string(chance.below(90));
    push_notice(hall, at);
}

void others::change_people(stand_in_club& at) {
    constexpr int first_applicant = 2101, applicants = 17;
    const int somebody = first_applicant + chance.below(applicants);
    // A member who is drawn leaves half the time and otherwise stays; only somebody who is not a
    // member is added, so nobody is entered twice.
    if (const auto* member = at.member(somebody); member && chance.percent(50))
        drop_member(at, somebody);
    else if (!member)
        add_member(at, {.userId = somebody, .online = chance.percent(50)});
}

// One club at least stays his own.
void others::change_membership(stand_in_club& at) {
    const int me = hall.my_id;
    // Taking him back comes first, so he is removed from a club only while no other club is left
    // for him to rejoin here.
    for (auto& [agId, club] : clubs_of(hall).all)
        if (!club.member(me) && !club.rules.empty() && club.owner != me) {
            apply_to_club(hall, club, me);
            return answer_application(hall, club, me, true, club.owner);
        }
    if (at.owner == me) return change_people(at);
    kick_member(hall, at, me, at.owner);
}

void others::stop_tables(stand_in_club& at) {
    if (at.owner != hall.my_id) at.isValid ^= true;
}

void others::change_level(stand_in_club&) {
    const std::pair level{chance.one_of(gt::getCoinAllGameIDs()), chance.below(4)};
    // erase() returns 0 for a level that was not closed, and only then is it inserted, so each
    // call flips one level.
    if (auto& closed = closed_levels(hall); !closed.erase(level)) closed.insert(level);
}

void others::change_gifts(stand_in_club&) {
    constexpr int first_gift = 21, gifts = 6;
    int& left = gifts_left(hall, first_gift + chance.below(gifts));
    left = left ? 0 : 2;
}

void others::send_mail(stand_in_club&) { deliver_mail(hall, "一点心意", "1,800"); }

void others::change_rights(stand_in_club& at) {
    if (at.owner == hall.my_id) return change_people(at);
    // The member is not checked for null because club() hands out only clubs that he belongs to.
    at.member(hall.my_id)->rank = chance.percent(50) ? CLUB_RANK_ID::manager : stand_in_member{}.rank;
    at.watch = chance.percent(50);
}

}  // namespace lumora
