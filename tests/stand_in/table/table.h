// One table for all games and both carriers: seats, readiness, turns and their clocks, votes, chat, coins and
// records. Its dealer knows the cards. There is one client at most; bots have the other seats. Owned by its
// room. Each group of operations below has a file of its own.
#pragma once

#include "stand_in/table/agenda.h"
#include "stand_in/table/card_pile.h"
#include "stand_in/table/dealer.h"
#include "stand_in/table/rules.h"

namespace lumora {

struct kept_room;
struct stand_in_player;

struct table_seat {
    bool ready = false;
    bool away = false;
    bool isAuto = false;
    bool waits = false;  // a bot that a test holds: it moves, readies, votes and answers only when told
    int agree = 0;
    std::int64_t currentScore = 0;
    std::int64_t totalScore = 0;
    int fengding = 0;  // of the last round: 1 capped, 2 bankrupt
};

class stand_in_table {
public:
    stand_in_table(stand_in_hall& hall, stand_in_room& room);

    stand_in_hall& hall;
    stand_in_room& room;
    table_luck luck;
    agenda later;

    // ---- what a dealer asks (table.cpp)

    int seats() const { return int(places.size()); }
    table_seat& seat(int which) { return places.at(which); }
    const table_seat& seat(int which) const { return places.at(which); }
    int user_at(int seat) const { return seat < 0 ? -1 : room.users.at(seat); }
    stand_in_player& player_at(int seat) const;
    int viewer() const;  // the client's seat; -1 when he watches, or is not here
    bool has_client() const { return bool(line); }

    int rule(std::string_view key, int otherwise = 0) const;
    bool switched(std::string_view key) const;
    std::string switched_error(std::string_view key, std::string otherwise) const;  // that the switch names
    refusal refuse_once(std::string_view key, std::string otherwise);  // and turns the switch off
    table_message refusing(std::string cmd, const refusal& why) const;
    bool is_coin_match() const;
    bool running() const { return phase == phases::playing; }
    bool in_round() const { return phase == phases::starting || phase == phases::playing; }
    bool is_over() const { return phase == phases::over; }
    bool is_last_round() const;  // never in a coin match
    std::string time_text() const;

    nlohmann::json user(int seat) const;  // all that is the same in every game
    nlohmann::json users() const;         // those who sit, in seat order
    nlohmann::json snapshot() const;      // the room with its users, and no play
    nlohmann::json snapshot_with_play() const;

    // To the client; what differs by who looks is written for viewer().
    void push(std::string cmd, nlohmann::json body = nlohmann::json::object());
    void tell(int seat, std::string cmd, nlohmann::json body);  // only if he sits there

    // ---- a round (rounds.cpp)

    card_pile shuffle(std::vector<int> all);  // uses up what was stacked
    // The replay's next element; the first of a round is the room record, for which snapshot() is a start.
    void record(nlohmann::json element);
    void forget_record();                                    // the round is dealt anew
    void after(double seconds, std::function<void()> call);  // unless the round has ended by then

    // The scores add up to zero. Then the round no longer runs, and users() tell totals and coins; a loser of
    // a coin match pays what he holds at most. The dealer pushes and records his result, and calls
    // end_round().
    void settle(std::vector<std::int64_t> scores);
    void end_round(int self_drawn_by = -1);  // a seat: such a win counts for a task

    // ---- turns (turns.cpp)

    // These seats are to move, and no others; one that has moved is awaited no more. Bots and clock start
    // after the delay, which leaves the client time for the deal.
    void await(std::vector<int> seats, double delay = 0);
    bool awaits(int seat) const;
    void set_auto(int seat, bool on);
    void hurry();  // all who are awaited have moved

    // ---- what the game server and tests ask

    using outlet = std::function<void(const table_message&)>;

    // The client sits down, is back, or watches; false when there is no place for him. The answer is the
    // caller's, and all else goes to the outlet from now on. (seating.cpp)
    bool admit(outlet to_client, const std::string& gps = "");
    void seat_bot(int seat = -1);  // the first free one
    void leave(int seat);          // whether he may or not
    void leave_unnoticed();        // the client, who is not told of it
    void force_off();              // the client, who is
    void seat_watcher();           // in the place of the last bot
    void vanish();                 // with its server: nobody is told
    void set_away(int seat, bool away, bool link_lost = false);
    void recharge(int seat, std::int64_t coin);
    void hold(int seat, bool waits);

    // Any request, as if that seat had sent it; a watcher's is -1. A refusal also goes to the client, if it
    // is his.
    std::optional<refusal> hear(int seat, const table_message& request);

    void start_with_bots();  // all seats are taken and a round runs, at once
    void play_out();         // the whole room among bots, at once; one round of a coin match

    void dissolve_by_club();  // (vote.cpp)
    bool votes() const { return vote.applicant > 0; }
    void speak(int seat, const std::string& clip, double seconds);  // the clip in base64 (chat.cpp)
    void say(int seat, int msgcode, int which, int at_seat = -1);

    dealer& the_dealer() const { return *cards; }

    struct {
        int entries = 0;  // of the client
        int moves = 0;    // his that were accepted
        int all_moves = 0;
        std::vector<std::string> refusals;  // of his moves
    } tally;

private:
    enum class phases { waiting, starting, playing, between, over };

    bool is_bot(int seat) const { return seat != viewer() && user_at(seat) != 0; }
    bool acts_alone(int seat) const { return is_bot(seat) && !places[seat].waits; }
    int state() const;
    std::optional<refusal> judge(int seat, const table_message& request);

    void sit(int seat, int user);
    int next_bot();
    void stir_bots();
    void bot_steps_up();
    std::optional<refusal> quit(int seat);
    void put_back(int seat);  // to "not ready"; his fee goes back to him
    void lose_client();
    void hang_up();
    void close();
    void changed();

    std::optional<refusal> get_ready(int seat);
    void start();
    void call_off();  // what has been announced: somebody left before the deal
    void begin_round();
    void cap_losses(std::vector<std::int64_t>& scores);
    void stop_play();
    void keep_round();
    nlohmann::json final_result() const;
    void repeat_last_words();
    void finish();

    std::optional<refusal> move(int seat, const table_message& request);
    std::optional<refusal> make(int seat, const table_message& request);
    std::optional<refusal> cancel_auto(int seat);
    void prompt(int seat, double delay);
    void count_down(int seconds);

    std::optional<refusal> apply(int seat);
    std::optional<refusal> answer_vote(int seat, int agree);
    void stir_voters();
    nlohmann::json announced_vote() const;
    void end_vote(int res, int refuser);
    void dissolve(int res);

    void chat(int seat, const nlohmann::json& record);
    void answer_chat(const nlohmann::json& record);

    game_ways ways;
    phases phase = phases::waiting;
    std::vector<table_seat> places;
    std::unique_ptr<dealer> cards;
    outlet line;
    std::string client_gps;
    std::string heard_clip;
    bool dissolved = false;
    bool plays_out = false;

    agenda::entry bots_turn = 0, turn_clock = 0, ready_clock = 0;
    std::vector<agenda::entry> round_delays;
    std::map<int, agenda::entry> awaited;  // with the move that will be made for the seat
    int turn = 0;                          // counts the calls of await()

    struct {
        int applicant = -1;
        std::int64_t since = 0;  // milliseconds
        agenda::entry limit = 0, next_voter = 0;
    } vote;
    static constexpr int vote_seconds = 60;

    nlohmann::json content = nlohmann::json::array();  // of the running round's replay
    kept_room* kept = nullptr;
};

}  // namespace lumora
