// Who has invited the player, and whom he has. The lobby's dialog and the table's each have an API for it.
#include "stand_in/activities/activities.h"

namespace lumora {

using nlohmann::json;

namespace {

constexpr int tickets_a_friend = 200;

// An `inviter` of 0 means that none is bound yet; bind_inviter sets it once and from then on
// refuses. The friends start in three different states, so each way a row can look is there from
// the beginning.
struct invitation_book {
    int inviter = 0;
    std::map<int, reward_state> friends = {{1002, claimable}, {1003, claimed}, {1004, not_earned}};

    int count(reward_state state) const {
        return int(std::ranges::count_if(friends, [state](auto& one) { return one.second == state; }));
    }
};

json person(stand_in_hall& hall, int id) {
    return {{"userId", id}, {"nickname", hall.players.at(id).nickname}};
}

json friends(stand_in_hall& hall) {
    json all = json::array();
    for (auto [id, state] : hall.ledger<invitation_book>().friends) {
        all.push_back(person(hall, id));
        all.back()["state"] = state;
    }
    return all;
}

// The tickets are worked out from the states, not stored: one claimed friend at the start makes
// 200, and claiming for 1002 makes it 400.
json lobby_info(stand_in_hall& hall, const web_question&) {
    const auto& book = hall.ledger<invitation_book>();
    json told = {{"inviteNum", book.friends.size()},
                 {"ticketReward", book.count(claimed) * tickets_a_friend},
                 {"inviteList", friends(hall)}};
    // Left out until an inviter is bound, so there is no entry for user 0.
    if (book.inviter) told["binderUser"] = person(hall, book.inviter);
    return agreed(told);
}

json table_info(stand_in_hall& hall, const web_question&) {
    const auto& book = hall.ledger<invitation_book>();
    json told = {{"rewardType", 0},
                 {"rewardNum", 2},
                 {"maxInvite", 20},
                 {"inviteCount", book.friends.size()},
                 {"inviteUserList", friends(hall)}};
    if (book.inviter) told["userBind"] = person(hall, book.inviter);
    return agreed({{"data", told}});
}

// Serves both dialogs, which name the field differently; `binderUserId` wins if both are sent.
json bind_inviter(stand_in_hall& hall, const web_question& asked) {
    auto& book = hall.ledger<invitation_book>();
    const int inviter =
        number_asked(asked, asked.query.contains("binderUserId") ? "binderUserId" : "inviteUserId");
    if (book.inviter) return refused("你已经绑定过邀请人了");
    // This check must come before the players.at below, which throws for an id that is not there.
    if (inviter == hall.my_id || !hall.players.contains(inviter)) return refused("邀请码不存在");
    book.inviter = inviter;
    offer_new_user_packet(hall, hall.players.at(inviter));
    return agreed(person(hall, inviter));
}

// An unknown friend, one not yet earned and one already claimed get the same refusal. The state
// changes before the payment is made, so a repeated request is refused.
json claim(stand_in_hall& hall, const web_question& asked) {
    auto& all = hall.ledger<invitation_book>().friends;
    const auto one = all.find(number_asked(asked, "inviteUserId"));
    if (one == all.end() || one->second != claimable) return refused("现在不能领取这份奖励");
    one->second = claimed;
    return paid(hall, "2," + std::to_string(tickets_a_friend));
}

}  // namespace

// Starts at 1, for friend 1002, and falls to 0 once that reward is claimed.
int invitations_to_claim(stand_in_hall& hall) { return hall.ledger<invitation_book>().count(claimable); }

void serve_invitations(stand_in_hall& hall) {
    serve_json(hall, "/api/bind/getBindInfo", lobby_info);
    serve_json(hall, "/api/getBindInfo", table_info);
    serve_json(hall, "/api/bind/bindUser", bind_inviter);
    serve_json(hall, "/api/bindUser", bind_inviter);
    serve_json(hall, "/api/bind/getInviteReward", claim);
}

}  // namespace lumora
