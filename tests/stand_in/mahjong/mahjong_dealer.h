// The dealer of all six kinds of mahjong. He knows no regional rules: a win on a discard counts everywhere,
// and each payer gives the base times one more than the horses that hit. docs/stand_in.md lists his switches.
// Each group of operations below has a file of its own.
#pragma once

#include <deque>

#include "stand_in/mahjong/hands.h"
#include "stand_in/table/table.h"

namespace lumora::mahjong_rules {

// The numbers that travel: operations in offers and melds, kinds of kong, ends of a round, steps of a replay.
namespace operation {
enum : int { pass = 1, chow = 2, pung = 3, kong = 4, win = 5, discard = 7 };
}
namespace kong_type {
enum : int { none = 0, added = 1, exposed = 2, concealed = 3, ghost = 4, second_ghost = 5 };
}
namespace ending {
enum : int { dissolved = 0, on_discard = 1, self_drawn = 2, robbed_kong = 3, exhausted = 4, kong_draw = 5 };
}
namespace step {
enum : int {
    deal = 0,
    draw = 1,
    discard = 2,
    chow = 3,
    pung = 4,
    kong = 5,
    win = 6,
    draw_offer = 7,
    discard_offer = 8,
    pass = 9,
    auto_on = 12,
    auto_off = 13,
    result = 20
};
}

struct laid_meld {
    int operation;
    int card;
    int giver = -1;  // a seat
    int type = kong_type::none;
    tiles run = {};  // of a chow

    tiles all() const;
    bool is_set() const { return type < kong_type::ghost; }
};

// What a seat may do with a tile beside passing.
struct offer {
    int card = 0;
    bool win = false;
    bool pung = false;
    tiles kongs = {};
    std::vector<tiles> chows = {};

    std::vector<int> operations() const;  // the strongest first, and none for an empty offer
    bool is_open() const { return !operations().empty(); }
};

struct player_tiles {
    tiles hand;
    int drawn = 0;  // apart from the hand; 0: none
    std::vector<laid_meld> melds;
    tiles discards;
    int last_discard = 0;   // also when it was claimed
    bool declared = false;  // may discard only what he has drawn

    offer offered;  // until he answers
    int claim = 0;  // his answer, an operation, while others have still to give theirs
    tiles claimed_run;

    tiles held() const { return drawn ? with(hand, drawn) : hand; }
};

class mahjong_dealer final : public dealer {
public:
    explicit mahjong_dealer(stand_in_table& table);

    void deal() override;
    std::optional<refusal> take(int seat, const table_message& move) override;
    table_message choose(int seat) const override;
    void show(nlohmann::json& snapshot, int viewer) const override;
    void break_off() override;
    void add_totals(nlohmann::json& user, int seat) const override;
    bool offers_auto(int seat) const override;
    void note_auto(int seat, bool on) override;

private:
    using json = nlohmann::json;
    enum class stages { turn, claims, robbing };

    // ---- a seat's own turn (turns.cpp)
    void build_wall();
    void take_tile(int seat);
    void draw(int seat, bool after_kong = false);
    offer offer_on_draw(int seat) const;
    std::optional<refusal> discard(int seat, int card);
    void answer_own_offer(int seat, int chosen, int card);
    void lay_own_kong(int seat, int card);
    bool follows_banker() const;

    // ---- another seat's tile (claims.cpp)
    offer offer_on_discard(int seat) const;
    void open_claims();
    void open_robbing(int card);
    void await_claims();
    void answer_claim(int seat, int chosen, const tiles& run);
    void decide_claims();
    void lay_claim(int seat, int chosen);
    std::vector<int> seats_after(int seat) const;

    // ---- the round's end (scores.cpp)
    void end_round(int how, const std::vector<int>& winners);
    int take_winning_tile(int how, int winner);
    void add_win(json& result, int seat, int how, int card);
    void push_result(json made);
    json result(int how) const;
    int horses() const;
    int kept_back() const;

    // ---- what is told, and kept (telling.cpp)
    bool sees(int seat) const { return seat == table.viewer() || table.switched("open_hands"); }
    tiles hand_as_seen(int seat) const;
    std::string melds_text(int seat) const;
    std::string offer_text(int seat) const;
    json hints(int seat, const tiles& held) const;
    json hint(int discard, const tiles& waiting, const tiles& held) const;
    json standing_hints(int seat) const;
    int unseen(int tile, const tiles& held) const;
    json open_seat(int seat, const tiles& hand) const;
    void push_deal();
    void push_draw(bool locked);
    void push_discard(bool follows);
    void push_meld(int seat, const laid_meld& meld);
    void push_pass(int seat);
    void record_step(int act, json fields, bool with_seats = true);

    judge rules;
    std::vector<player_tiles> players;
    std::deque<int> wall;
    int fanCard = 0;
    int banker = 0, next_banker = 0;

    stages stage = stages::turn;
    int turn = 0;  // who is to discard, or has just given the tile that may be claimed
    bool drew_for_kong = false;
    struct {
        int seat = -1;
        int card = 0;
    } last;  // the discard that still lies, or the tile added to a pung

    std::vector<std::map<std::string, int>> totals;  // by seat, under their names in the final result
};

}  // namespace lumora::mahjong_rules
