// Who has invited the player, and whom he has. Two web APIs tell of it under the same request ids: an older
// one for the tables' dialog, and the lobby's.
#pragma once

namespace lumora {

struct invited_player {
    enum : int { claimable = 1, claimed = 2 };

    int userId = 0;
    std::string nickname;
    int state = 0;  // of the reward for him
};

struct lobby_invitations {
    std::optional<invited_player> binderUser;
    int inviteNum = 0;
    std::int64_t ticketReward = 0;
    std::vector<invited_player> inviteList;
};

struct table_invitations {
    std::string reward_name;
    int rewardNum = 0;  // for each side of one invitation
    int maxInvite = 0;
    int inviteCount = 0;
    std::vector<invited_player> inviteUserList;
    std::optional<invited_player> userBind;
};

// An answer, read as either.
struct invitations {
    lobby_invitations in_lobby;
    std::optional<table_invitations> at_table;
};

}  // namespace lumora
