// The vote on dissolving the room, as the room tells it: who asked, who has agreed, how long it may still
// take. It sends the player's vote and changes only when the server's word comes back. A server may announce
// a vote that has ended, and then never ends it: the panel goes by itself when it can see that. Opened by
// table_vote.
#pragma once

#include "core/app/timer.h"
#include "core/player/asked_once.h"
#include "core/views/view.h"

namespace lumora {

class zp_dissolution : public view {
public:
    static constexpr auto layout = "game_common/common_ui/layout/mahjong_dissolution";
    static constexpr auto class_name = "zp_dissolution";

    // The player's own row comes last, and only once he has agreed, unless he is listed from the start.
    explicit zp_dissolution(bool lists_own_due_vote = false);
    void uninit() override;

private:
    void opened() override;
    node& row(std::size_t index);
    void fill_rows();
    void show_votes();
    void vote(bool agrees);
    void update_user_vote_time();

    bool lists_own_due_vote;
    int applicant;
    std::int64_t apply_time_limit;
    std::int64_t start_time;  // server's seconds
    std::int64_t remaining_time;
    int seconds_overdue = 0;
    asked_once own_vote;
    bool awaits_echo = false;  // of it
    std::vector<int> voters;   // in the order of their rows
    timer counting;
};

}  // namespace lumora
