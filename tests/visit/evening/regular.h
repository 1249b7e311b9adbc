// A regular of the hall, who spends an evening there by seed: coin matches at several games and levels, a
// room with friends, a table of his club, the shop, the next day. He knows what he wants, looks at the
// screen, and presses whatever leads to it, now and then twice. After each step lobby or table must show the
// server's truth, and no fee goes without his press. Owned by the step `evening`.
#pragma once

#include "visit/evening/purse.h"
#include "visit/evening/troubles.h"
#include "visit/table/play.h"

namespace lumora {

class regular {
public:
    // Undisturbed, everything must go well at once.
    regular(visitor& who, unsigned seed, bool disturbed);
    ~regular();

    void spend(int matches);

private:
    using ways = std::initializer_list<const char*>;

    // ---- wanting something (regular.cpp)

    // Does so again and again until he has it. Fails when neither that nor the table goes on.
    void until_he_has(const std::string& what, const std::function<bool()>& reached,
                      const std::function<void()>& act);
    // Presses the first of these that he can reach.
    void pursue(const std::string& what, const std::function<bool()>& reached, ways presses);
    bool press_one(ways presses);
    void expect_answer(const std::string& button);
    // A wish outlives the link: one press is enough, whatever happens to it, unless a box tells him
    // otherwise.
    void wish(const std::string& what, const std::function<bool()>& reached, ways presses);
    void attempt(const std::function<void()>& act);
    bool is_told() const;
    void note(const std::string& what);
    std::string last_requests() const;
    void check();

    bool is_at_table() const;
    bool is_in_hall() const;
    stand_in_table* table() const;  // where he sits; null between two
    int rounds_kept() const;

    // ---- outings (outings.cpp)

    void play_match();
    void go_to_coin_hall();
    void sit_at_match();
    void take_seat(const std::string& what, const std::function<void()>& go_there, ways presses,
                   const std::function<bool(const stand_in_table&)>& is_meant);
    void play_round();
    void play_on();
    void move(stand_in_table& at);
    void leave_and_come_back();
    void ask_for_next_round();
    void go_home();

    void play_with_friends();
    void play_in_club();
    void dissolve_room();

    // ---- errands (errands.cpp)

    void visit_friend();
    void go_shopping();
    void come_back_tomorrow();
    void hand_over_phone();
    void take_call();

    visitor& who;
    stand_in_hall& hall;
    const double patience;
    luck chance;
    purse fees;
    std::optional<troubles> mishaps;
    std::vector<std::string> trail;
    std::pair<std::string, int> last_pressed;  // the button, and how many troubles there had been
    int times_pressed = 0;
    bool is_hindered = false;  // he has just tried in vain, and has to try again
    int game = 0, level = 0;   // of the coin match that he has chosen
};

}  // namespace lumora
