// What the stand-in hall gives away: mail, sign-in, tasks, red packets, invitations, and the agents' union.
// Each reward is booked once; a second claim is refused.
#pragma once

#include "stand_in/answers.h"

namespace lumora {

// Where a reward stands, as tasks and invited friends tell it.
enum reward_state { not_earned = 0, claimable = 1, claimed = 2 };

// Books the rewards, and says what they were.
inline nlohmann::json paid(stand_in_hall& hall, const std::string& rewards) {
    hall.grant(rewards);
    return agreed({{"rewards", rewards}});
}

// A packet that is ready pops up by itself at a table, so none is until the offer has been opened.
struct stand_in_packets {
    bool running = false;
    int rounds = 0;     // towards the next one
    std::string ready;  // its id
    int given = 0;

    void open_offer();  // with the first packet ready
};

struct stand_in_union {
    int my_rank = 10;  // 1 member, 9 partner, 10 promoter
};

// How many rewards wait, for the red dots.
int tasks_to_claim(stand_in_hall& hall);
int sign_ins_to_claim(stand_in_hall& hall);
int invitations_to_claim(stand_in_hall& hall);

// What a task counts.
enum class deed { log_in = 1, share = 2, round = 3, self_draw = 4, red_packet = 5, invitation = 6 };
void count_deed(stand_in_hall& hall, deed done);
void count_coin_round(stand_in_hall& hall);
void offer_new_user_packet(stand_in_hall& hall, const stand_in_player& from);

void serve_documents(stand_in_hall& hall);
void serve_mail(stand_in_hall& hall);
void serve_sign_in(stand_in_hall& hall);
void serve_tasks(stand_in_hall& hall);
void serve_packets(stand_in_hall& hall);
void serve_invitations(stand_in_hall& hall);
void serve_union(stand_in_hall& hall);

}  // namespace lumora
