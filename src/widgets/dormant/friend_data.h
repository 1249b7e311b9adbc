// The books of a friends-and-chat panel that the hall does not have: it turns the club list and new chats
// into events for red dots, and keeps who of each club is online. Whoever makes one owns it.
#pragma once

#include <nlohmann/json.hpp>

#include "core/app/data.h"
#include "engine/scene/events.h"

namespace lumora {

// ---- new chats, of which nobody tells yet, and the dots that they light

inline constexpr event<nlohmann::json> ui_notify_club_chat_new_msg{"ui_notify_club_chat_new_msg"};
inline constexpr event<nlohmann::json> ui_notify_friend_chat_new_msg{"ui_notify_friend_chat_new_msg"};

struct club_dot {
    int agId;
    int id;  // last chat read
};

struct friend_dot {
    int userId;
    int id;
};

struct card_dot {
    bool is_show;
};

struct club_members {
    nlohmann::json& userInfo;
    int agId;
};

inline constexpr event<nlohmann::json> ui_notify_friend_act_myclub{"ui_notify_friend_act_myclub"};
inline constexpr event<club_dot> ui_notify_friend_club_item_show_dot{"ui_notify_friend_club_item_show_dot"};
inline constexpr event<friend_dot> ui_notify_friend_friend_item_show_dot{
    "ui_notify_friend_friend_item_show_dot"};
inline constexpr event<card_dot> ui_notify_friend_card_show_redot{"ui_notify_friend_card_show_redot"};
inline constexpr event<club_members> ui_notify_friend_update_list_member{
    "ui_notify_friend_update_list_member"};

class friend_data final : public data {
public:
    explicit friend_data(int myid);

    // ---- members. A club's record has them under `members`, beside `onLineNum` and `totalNum`. A club below
    // 0, a user below 1 and a state other than 0 to 2 are nobody and nothing.

    void mark_data_member(int agId, nlohmann::json members, int onLineNum, int totalNum);
    const nlohmann::json* get_data_member(int agId) const;
    void update_data_member_state(int agId, int userId, int state);
    const nlohmann::json* find_data_member_user(int agId, int userId) const;
    // No text matches anybody yet; nothing for a club that isn't known.
    std::optional<bool> is_match_member_user(int agId, const std::string& text) const;

    // Of a friend's chat that is in the list of dots.
    void mark_friend_chat_dot(int userId, bool is_show);

    // The last chat that has come; 0 before the first.
    int last_club_chat(int agId) const;
    int last_friend_chat(int userId) const;

private:
    void hear_club_list(const nlohmann::json& answer);
    template <class Dot>
    void hear_chat(const nlohmann::json& push, const char* whose, event<Dot> dot);
    std::string chat_key(const char* whose, int number) const;

    const int myid;
    std::map<int, bool> table_friend_chat_dot;
    std::map<int, nlohmann::json> all_data_member_marks;
};

}  // namespace lumora
