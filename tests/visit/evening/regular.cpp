#include "visit/evening/regular.h"

#include "core/app/client.h"
#include "visit/steps.h"
#include "visit/truth/judge.h"

namespace lumora {

namespace {

constexpr double glance = 0.3;         // seconds between two looks at the screen
constexpr double longest_answer = 45;  // to a press, also over a link that has fallen
constexpr double longest_lull = 90;    // in which nothing happens
constexpr int presses_in_vain = 5;     // of one button, with no trouble between

}  // namespace

regular::regular(visitor& who, unsigned seed, bool disturbed)
    : who(who), hall(open_hall(who)), patience(who.patience), chance(seed), fees(hall) {
    if (!disturbed) return;
    mishaps.emplace(hall, chance);
    who.patience = longest_answer;
}

regular::~regular() { who.patience = patience; }

void regular::spend(int matches) try {
    constexpr std::array between{&regular::play_with_friends, &regular::go_shopping,
                                 &regular::play_in_club,      &regular::hand_over_phone,
                                 &regular::visit_friend,      &regular::come_back_tomorrow};
    std::size_t next = chance.below(between.size());
    for (int match = 1; match <= matches; ++match) {
        play_match();
        if (match % 2 == 0) (this->*between[next++ % between.size()])();
    }
} catch (const step_failed& failed) {
    std::string told = failed.what() + std::string("\nThe last steps:");
    for (const std::string& one : trail) told += "\n  " + one;
    throw step_failed(told + "\nThe game's server has last heard:" + last_requests());
}

std::string regular::last_requests() const {
    constexpr int told = 8;
    std::string all;
    int left = told;
    for (auto one = hall.requests.rbegin(); one != hall.requests.rend() && left > 0; ++one)
        if (one->cmd != "DELAY_CHECK") all = " " + one->cmd + all, --left;
    return all;
}

void regular::note(const std::string& what) {
    constexpr std::size_t remembered = 25;
    trail.push_back(what);
    if (trail.size() > remembered) trail.erase(trail.begin());
    log_info("evening, ", int(the_clock().now()), " s: ", what);
}

// ---- wanting something

void regular::until_he_has(const std::string& what, const std::function<bool()>& reached,
                           const std::function<void()>& act) {
    int moves = -1;
    double lull = 0;  // that he has watched: while he takes a call, others may wait for him
    for (; !reached(); who.pass(glance), lull += glance) {
        const int now_made = table() ? table()->tally.all_moves : 0;
        if (std::exchange(moves, now_made) != now_made) lull = 0;
        if (lull > longest_lull) throw step_failed("he wants " + what + ", and gets no further");
        act();
        fees.watch();
        who.check_warnings();
    }
}

void regular::pursue(const std::string& what, const std::function<bool()>& reached, ways presses) {
    note("he wants " + what);
    until_he_has(what, reached, [&] {
        if (press_one(presses)) who.pass(1);  // and he sees what comes of it
    });
}

void regular::wish(const std::string& what, const std::function<bool()>& reached, ways presses) {
    const auto round_is_near = [this] { return table() && table()->in_round(); };
    note("he wants " + what);
    const bool was_near = round_is_near();
    until_he_has(
        what, [&] { return reached() || press_one(presses); }, [this] { press_one({"msg_box/bt_kown"}); });
    if (!was_near && round_is_near()) return;  // it has come first, and withdrawn what he was asked
    if (mishaps && chance.percent(40)) mishaps->strike_soon();
    for (double waited = 0; !reached() && !is_told(); waited += glance) {
        if (waited > longest_answer) throw step_failed("he has asked for " + what + ", and hears nothing");
        who.pass(glance);
        fees.watch();
    }
}

// What has become of his wish, in a box or in passing.
bool regular::is_told() const {
    return who.find("msg_box/bt_kown") || who.sees_text("牌局已经开始，未能") ||
           who.sees_text("牌桌没有回应");
}

bool regular::press_one(ways presses) {
    const node* one = first_reached(who, presses);
    if (!one) return false;
    const vec2 at = visitor::middle_of(*one);
    const bool twice = chance.percent(20);
    note((twice ? "press twice " : "press ") + path_of(*one));
    expect_answer(path_of(*one));
    fees.presses(one->name());
    who.press(at);
    if (twice) who.press(at);
    return true;
}

// To press the same again and again is no way on, but for what a trouble has swallowed.
void regular::expect_answer(const std::string& button) {
    const std::pair now{button, mishaps ? mishaps->count : 0};
    times_pressed = std::exchange(last_pressed, now) == now ? times_pressed + 1 : 1;
    if (times_pressed > presses_in_vain) throw step_failed("nothing comes of pressing " + button);
}

// What a trouble has come in the way of is no fault: he looks anew. A slow server may also lay the table out
// while his finger is on a tile, but not twice in a row.
void regular::attempt(const std::function<void()>& act) {
    if (!mishaps) return act();
    const int before = mishaps->count;
    const bool was_away = mishaps->keeps_him_away();  // and no lock has told him yet
    const double usual = std::exchange(who.patience, patience + hall.game.lateness());
    mishaps->on_strike = [this] { who.patience = 0; };  // whatever a finger waits for may never come now
    try {
        act();
        is_hindered = false;
    } catch (const step_failed& failed) {
        const bool sees_other = !is_at_table() || !who.shown("msg_box").empty();  // by now
        const bool is_disturbed =
            sees_other || mishaps->count != before || was_away || mishaps->keeps_him_away();
        if (!is_disturbed && (hall.game.lateness() == 0 || std::exchange(is_hindered, true))) throw;
        note(std::string("a trouble comes between: ") + failed.what());
    }
    mishaps->on_strike = {};
    who.patience = usual;
}

// ---- what is there

bool regular::is_at_table() const { return g_client.CURRENT_SCENE == app_state::game; }
bool regular::is_in_hall() const { return g_client.CURRENT_SCENE == app_state::hall; }

stand_in_table* regular::table() const {
    const auto room = hall.rooms.find(hall.my_room);
    return room == hall.rooms.end() ? nullptr : room->second.table.get();
}

int regular::rounds_kept() const {
    int rounds = 0;
    for (const kept_room& room : hall.records) rounds += int(room.rounds.size());
    return rounds;
}

// The table may end meanwhile: then he is in the hall, or still reads that it has.
void regular::check() {
    if (!is_at_table()) return check_hall(who);
    if (!table() || table()->viewer() < 0) return;
    try {
        check_table(who);
    } catch (const step_failed&) {
        if (!is_at_table()) return check_hall(who);
        if (table() || !is_told()) throw;
    }
}

}  // namespace lumora
