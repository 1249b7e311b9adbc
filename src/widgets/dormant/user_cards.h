// Two cards that only tell who a player is: that of a seat, and that of anybody whom the opener names. A tap
// beside them closes them. Each is owned by the node it is opened on.
#pragma once

#include "core/views/view.h"

namespace lumora {

class plain_user_card : public view {
protected:
    struct player {
        int userId = 0;
        std::string name;
        std::string ip;
    };

    plain_user_card() { is_easebackout = true; }

    void show_player(const player& shown);
    virtual bool wants_head_of(int userId) const = 0;
};

// A seat that is free shows the player at this phone, without his picture.
class user_info_view final : public plain_user_card {
public:
    static constexpr auto layout = "common/user_info";
    static constexpr auto class_name = "user_info_view";

    explicit user_info_view(int user_viewid) : user_viewid(user_viewid) {}

private:
    void opened() override;
    bool wants_head_of(int userId) const override;

    const int user_viewid;
};

// It learns whether the two are friends; its buttons for that stay hidden, since no request makes friends.
class common_user_info_view final : public plain_user_card {
public:
    static constexpr auto layout = "common/user_info_chat";
    static constexpr auto class_name = "common_user_info_view";

    common_user_info_view(int userId, std::string name, std::string ip = "")
        : shown{userId, std::move(name), std::move(ip)} {}

    std::optional<bool> is_freind;  // none until the answer has come

private:
    void opened() override;
    bool wants_head_of(int userId) const override { return userId == shown.userId; }

    const player shown;
};

}  // namespace lumora
