/*
 * Checks how friend_data turns events into notices for the screens and what it remembers of them.
 * The fixture holds one store for user 1001; tests raise core or chat events or call the store
 * directly, and note() writes the notices they listen for into told.
 */
#include "widgets/dormant/friend_data.h"

#include "session/with_hall.h"

namespace lumora {
namespace {

using nlohmann::json;
using testing::ElementsAre;

struct friends : with_hall {
    friend_data books{1001};
};

TEST_F(friends, hear_of_their_clubs_or_are_told_to_try_again) {
    note(ui_notify_friend_act_myclub, [](const json& clubs) { return clubs["message"].dump(); });
    // The clubs may stand at the top level or under data, so the first two answers give [1] and
    // [2]. Code 300 leads to the toast instead. Each answer also comes under another id, which
    // must add nothing to told.
    for (json answer : {json{{"code", 200}, {"rooms", {1}}}, json{{"code", 200}, {"data", {{"rooms", {2}}}}},
                        json{{"code", 300}, {"rooms", {3}}}})
        for (const char* id : {"club_info_event", "another"})
            events().raise(core_notify_http_response_successful, {id, answer});
    EXPECT_THAT(told, ElementsAre("[1]", "[2]"));
    EXPECT_EQ(toast(), "获取棋牌馆信息失败，您可以试试重启本弹窗~");
}

TEST_F(friends, a_whole_notice_of_a_chat_is_kept_and_lights_its_dot) {
    note(ui_notify_friend_club_item_show_dot, [](club_dot dot) { return "club " + std::to_string(dot.id); });
    note(ui_notify_friend_friend_item_show_dot,
         [](friend_dot dot) { return "friend " + std::to_string(dot.id); });
    events().raise(ui_notify_club_chat_new_msg, json{{"code", 200}, {"agId", 7}, {"id", 31}});
    events().raise(ui_notify_friend_chat_new_msg, json{{"code", 200}, {"userId", 7}, {"id", 4}});
    // A code other than 200, or a notice without an id, neither lights a dot nor replaces the
    // number kept, so 31 and 4 remain.
    events().raise(ui_notify_club_chat_new_msg, json{{"code", 500}, {"agId", 7}, {"id", 32}});
    events().raise(ui_notify_friend_chat_new_msg, json{{"code", 200}, {"userId", 7}});
    EXPECT_THAT(told, ElementsAre("club 31", "friend 4"));
    EXPECT_EQ(books.last_club_chat(7), 31);
    EXPECT_EQ(books.last_friend_chat(7), 4);
    // A store for another user knows nothing of the chats of 1001.
    EXPECT_EQ(friend_data(1002).last_club_chat(7), 0);
}

TEST_F(friends, members_change_their_state_only_to_one_that_exists) {
    note(ui_notify_friend_update_list_member, [](auto& list) { return list.userInfo["members"][1].dump(); });
    const json members = {{{"userId", 5}, {"onLine", 0}}, {{"userId", 6}, {"onLine", 0}}};
    books.mark_data_member(-1, members, 0, 2);
    books.mark_data_member(7, members, 0, 2);
    EXPECT_EQ(books.get_data_member(-1), nullptr);
    EXPECT_EQ(books.get_data_member(7)->at("totalNum"), 2);

    // Only the last of the four passes: state 3 does not exist, club 8 was not marked and user 9
    // is no member. The attempt must not create club 8 either.
    for (auto [club, user, state] : {std::array{7, 6, 3}, {8, 6, 1}, {7, 9, 1}, {7, 6, 2}})
        books.update_data_member_state(club, user, state);
    EXPECT_THAT(told, ElementsAre(R"({"onLine":2,"userId":6})"));
    EXPECT_EQ(books.find_data_member_user(7, 5)->at("onLine"), 0);
    EXPECT_EQ(books.get_data_member(8), nullptr);
}

TEST_F(friends, a_search_matches_nobody_in_a_known_club_and_has_no_answer_elsewhere) {
    books.mark_data_member(7, json::array({{{"userId", 5}, {"nickName", "阿海"}}}), 0, 1);
    EXPECT_EQ(books.is_match_member_user(7, "阿海"), false);
    // An empty search or an unmarked club gives nullopt, which a caller must keep apart from
    // false.
    EXPECT_EQ(books.is_match_member_user(7, ""), std::nullopt);
    EXPECT_EQ(books.is_match_member_user(8, "阿海"), std::nullopt);
}

TEST_F(friends, marking_a_chat_that_is_not_listed_lights_nothing) {
    note(ui_notify_friend_card_show_redot, [](auto&) { return "dot"; });
    for (bool is_show : {true, false, true}) books.mark_friend_chat_dot(5, is_show);
    EXPECT_THAT(told, ElementsAre());
}

}  // namespace
}  // namespace lumora
