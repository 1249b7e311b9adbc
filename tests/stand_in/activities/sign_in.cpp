// A week of signing in, in which the player has missed the day before today.
#include "engine/system/clock.h"
#include "stand_in/activities/activities.h"

namespace lumora {

using nlohmann::json;

namespace {

// Turns tm_wday, where Sunday is 0, into a week from Monday as 1 to Sunday as 7: Sunday gives (0 +
// 6) % 7 + 1 = 7, and Monday gives 1.
int today() { return (the_world().local(std::int64_t(the_world().wall())).tm_wday + 6) % 7 + 1; }

// Day 3 pays "1,1500"; the seventh pays another kind of reward.
std::string day_reward(int day) { return day == 7 ? "2,50" : "1," + std::to_string(500 * day); }
std::string grade_reward(int grade) {
    return "1," + std::to_string(2000 * grade) + "#2," + std::to_string(20 * grade);
}

struct sign_book {
    std::set<int> days;
    // Enough for the second grade, which needs 7, so that one can be collected at the start; the
    // first already has been.
    int in_all = 7;  // of this month
    std::set<int> collected = {1};

    sign_book() {
        // Stops two days short of today. On a Thursday, day 4, it fills in 1 and 2 and leaves 3
        // missed; on a Monday or Tuesday it fills in none.
        for (int day = 1; day < today() - 1; ++day) days.insert(day);
    }

    enum grade_state { collectable = 0, was_collected = 1, not_reached = 2 };
    // The range is tested before the array is read, so a grade of 0, as from a missing field, is
    // simply not reached.
    grade_state state_of(int grade) const {
        constexpr int needed[] = {3, 7, 15, 25};
        if (collected.contains(grade)) return was_collected;
        return grade >= 1 && grade <= 4 && in_all >= needed[grade - 1] ? collectable : not_reached;
    }
};

json sign_info(stand_in_hall& hall, const web_question&) {
    const auto& book = hall.ledger<sign_book>();
    json told;
    for (int day = 1; day <= 7; ++day)
        told["signInfo"]["day_" + std::to_string(day)] = {{"rewards", day_reward(day)},
                                                          {"receive", int(book.days.contains(day))}};
    for (int grade = 1; grade <= 4; ++grade)
        told["accumulateInfo"]["grade_" + std::to_string(grade)] = {
            {"grade", grade}, {"rewards", grade_reward(grade)}, {"receive", book.state_of(grade)}};
    return agreed(told);
}

json sign(stand_in_hall& hall, const web_question&) {
    auto& book = hall.ledger<sign_book>();
    // The insertion is both test and mark: it fails if today is already in the set, and then
    // nothing is counted or paid.
    if (!book.days.insert(today()).second) return refused("今天已经签到过了");
    ++book.in_all;
    return paid(hall, day_reward(today()));
}

json collect(stand_in_hall& hall, const web_question& asked) {
    auto& book = hall.ledger<sign_book>();
    const int grade = number_asked(asked, "grade");
    if (book.state_of(grade) != sign_book::collectable) return refused("现在不能领取这份奖励");
    book.collected.insert(grade);
    return paid(hall, grade_reward(grade));
}

}  // namespace

// Counts today's sign-in, if still open, and each collectable grade. A new book gives 2: today and
// the second grade.
int sign_ins_to_claim(stand_in_hall& hall) {
    const auto& book = hall.ledger<sign_book>();
    int waiting = !book.days.contains(today());
    for (int grade = 1; grade <= 4; ++grade) waiting += book.state_of(grade) == sign_book::collectable;
    return waiting;
}

void serve_sign_in(stand_in_hall& hall) {
    serve_json(hall, "/api/sign/getSignInfo", sign_info);
    serve_json(hall, "/api/sign/doSign", sign);
    serve_json(hall, "/api/sign/doReceiveAccumulateReward", collect);
}

}  // namespace lumora
