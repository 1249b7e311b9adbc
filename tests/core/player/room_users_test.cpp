/*
 * Follows the list of people at a table from the server's answer to the seats on the screen. The
 * tests build an answer as JSON, turn it into a room with room_from_json() and store it, then look
 * at the seating, the user cache and the globals g_room and g_client. Leaving is the delicate
 * part: while a round's result is open, a player is only marked as away, and
 * checkRemoveCacheUsers() removes him later unless he has come back.
 */
#include "core/player/room_users.h"

#include <gmock/gmock.h>

#include <nlohmann/json.hpp>

#include "core/app/hooks.h"
#include "core/games/catalogue.h"
#include "core/player/table_values.h"
#include "core/player/user_cache.h"
#include "core/player/user_record.h"
#include "player_values.h"

namespace lumora {

using nlohmann::json;
using testing::ElementsAre;

namespace {

// Ids are given by order, starting at 11, and the numbers passed are their seats. So answer({2,
// 3}) puts 11 on seat 2 and 12 on seat 3. The table id is text on purpose, as the room must turn
// it into a number.
json answer(std::vector<int> seats_of_11_up) {
    json users = json::array();
    for (int id = 11; const int seat : seats_of_11_up)
        users.push_back({{"userId", id++}, {"position", seat}});
    return {{"tableId", "123456"}, {"owner", 12}, {"gameId", GAME_IDS::HZGMJ}, {"users", users}};
}

// Gives the ids in the order of the list, so tests can check order as well as presence.
std::vector<int> ids() {
    std::vector<int> seated;
    for (const room_user& user : get_room_users_info()) seated.push_back(user.userId);
    return seated;
}

}  // namespace

class room_users : public player_values {
protected:
    room_users() {
        // Makes the player himself the first user of answer(), with 12 and up as the others.
        set_user_info({{"userId", 11}});
        g_room.max_user_count = 4;
    }
};

TEST_F(room_users, shows_the_player_at_the_bottom) {
    set_room_info(room_from_json(answer({2, 3})));
    EXPECT_EQ(g_room.my_seat_pos, 2);
    // Views count from 1, with the player's own seat at 1. With four seats and his at 2, seat 0
    // gives (0 - 2 + 4) % 4 + 1 = 3.
    const int views[] = {3, 4, 1, 2};
    for (int seat = 0; seat < 4; ++seat) {
        EXPECT_EQ(deskid_to_viewid(seat), views[seat]);
        EXPECT_EQ(viewid_to_deskid(views[seat]), seat);
    }
    EXPECT_EQ(deskid_to_viewid(4), std::nullopt);
    EXPECT_EQ(viewid_to_deskid(5), std::nullopt);
    EXPECT_EQ(get_room_user_by_viewid(2)->userId, 12);
    EXPECT_EQ(get_room_user_by_viewid(3), nullptr);
}

TEST_F(room_users, shows_a_watcher_the_last_seat_there) {
    g_room.max_user_count = 3;
    set_user_info({{"userId", 99}});
    set_room_info(room_from_json(answer({0, 1, 2})));
    // User 99 has no seat, so -1 is kept and the last seat, 2 of 0 to 2, takes the bottom view.
    // Seat 0 then follows at view 2.
    EXPECT_EQ(g_room.my_seat_pos, -1);
    EXPECT_EQ(deskid_to_viewid(2), 1);
    EXPECT_EQ(deskid_to_viewid(0), 2);
    EXPECT_EQ(viewid_to_deskid(1), 2);
    EXPECT_FALSE(get_mine_sitting_state());
    EXPECT_TRUE(get_mine_can_exit());
}

TEST_F(room_users, has_no_views_before_a_game_is_loaded) {
    g_room.max_user_count = 0;
    // With no seats there is nothing to map, and both directions answer with no value.
    EXPECT_EQ(deskid_to_viewid(0), std::nullopt);
    EXPECT_EQ(viewid_to_deskid(1), std::nullopt);
}

TEST_F(room_users, survives_a_seat_that_the_table_does_not_have) {
    g_room.max_user_count = 2;
    // The player's seat 3 lies outside a table of two. Both real seats must still get a view that
    // leads back to them.
    set_room_info(room_from_json(answer({3})));
    for (int seat = 0; seat < 2; ++seat) EXPECT_EQ(viewid_to_deskid(*deskid_to_viewid(seat)), seat);
}

TEST_F(room_users, knows_a_room_by_its_answer) {
    json told = answer({0, 1});
    // Here the rules come as JSON inside a string; a later test passes them as an object, and both
    // forms are read.
    told["gameInfo"] = R"({"peopleNum":2,"matchType":1})";
    set_room_info(room_from_json(told));
    EXPECT_EQ(g_room.current_table_id, 123456);
    EXPECT_EQ(g_room.current_table_creator, 12);
    EXPECT_EQ(api_get_people_index(false), 2);
    EXPECT_EQ(api_get_people_index(true), 2);
    EXPECT_EQ(std::any_cast<json>(get_room_info().play), told);

    // Clearing forgets the creator and the rules but keeps the table id.
    clear_room_info();
    EXPECT_EQ(g_room.current_table_creator, -1);
    EXPECT_EQ(g_room.current_table_id, 123456);  // on the way back to it
    EXPECT_EQ(api_get_people_index(true), 0);
}

TEST_F(room_users, drops_what_no_table_can_hold) {
    // User 11 sits properly. User 12 is dropped for seat 9, while 13 stays without a seat because
    // -7 is turned into -1. Of the three users added below, one is no object, one has no id and
    // one repeats 11, so none is taken.
    json told = answer({0, 9, -7});
    told["users"].push_back("rubbish");
    told["users"].push_back({{"position", 1}});
    told["users"].push_back({{"userId", 11}, {"position", 2}});
    told["zhuangPos"] = 1000000;
    told["gameInfo"] = "{{{";
    set_room_info(room_from_json(told));
    EXPECT_THAT(ids(), ElementsAre(11, 13));
    EXPECT_EQ(get_room_user_by_id(13)->position, -1) << "any seat below 0 is none";
    EXPECT_EQ(get_room_info().zhuangPos, -1);
    EXPECT_TRUE(get_game_info().empty());
    EXPECT_TRUE(room_from_json("rubbish").users.empty());
}

TEST_F(room_users, takes_a_player_once) {
    set_room_info(room_from_json(answer({0})));
    add_room_users_info({.userId = 12, .position = 1, .nickname = "B"});
    // The second entry for the same id is ignored, in the list and in the cache, so the name stays
    // "B".
    add_room_users_info({.userId = 12, .position = 2, .nickname = "C"});
    EXPECT_THAT(ids(), ElementsAre(11, 12));
    EXPECT_EQ(UserCacheMgr.getUserByID(12).nickName, "B");
}

TEST_F(room_users, keeps_who_leaves_on_an_open_result) {
    std::vector<int> freed;
    hooks().robots.removeSeatId = [&](int seat) { freed.push_back(seat); };
    set_room_info(room_from_json(answer({0, 1, 2})));

    // Any value here means that a result is on show, and leavers must stay visible on it.
    changeable_table.game_game_round_end_info = 1;
    remove_room_users_info(12);
    EXPECT_THAT(ids(), ElementsAre(11, 12, 13));
    // Despite its name, onLine is 1 for someone who is away and 0 for someone present.
    EXPECT_EQ(get_room_user_by_id(12)->onLine, 1);

    changeable_table.game_game_round_end_info.reset();
    // Only now does 12 go, and his seat 1 is freed once for the robots.
    checkRemoveCacheUsers();
    EXPECT_THAT(ids(), ElementsAre(11, 13));
    EXPECT_THAT(freed, ElementsAre(1));
}

TEST_F(room_users, keeps_who_comes_back_before_the_result_closes) {
    set_room_info(room_from_json(answer({0, 1})));
    changeable_table.game_game_round_end_info = 1;
    remove_room_users_info(12);
    // Adding someone who is marked as leaving isn't treated as a repeat: he takes the new seat and
    // his removal is called off.
    add_room_users_info({.userId = 12, .position = 2});

    changeable_table.game_game_round_end_info.reset();
    checkRemoveCacheUsers();
    ASSERT_THAT(ids(), ElementsAre(11, 12));
    EXPECT_EQ(get_room_user_by_id(12)->position, 2);
    EXPECT_EQ(get_room_user_by_id(12)->onLine, 0);
}

TEST_F(room_users, keeps_who_has_left_a_round_and_is_back_in_it) {
    set_room_info(room_from_json(answer({0, 1, 2})));
    remove_after_result(12);
    remove_after_result(13);
    // State 0 means back and cancels the removal; state 1 means away and lets it stand. So 12
    // stays and 13 goes.
    update_room_user_state(12, 0);
    update_room_user_state(13, 1);
    checkRemoveCacheUsers();
    EXPECT_THAT(ids(), ElementsAre(11, 12));
}

TEST_F(room_users, knows_who_is_away_as_the_answer_tells_it) {
    update_room_user_state(12, 1);
    // set_room_data() leaves the known state alone, while set_room_info() takes the answer as news
    // and marks its users as present.
    set_room_data(room_from_json(answer({0, 1})));
    EXPECT_EQ(UserCacheMgr.getUserByID(12).onLine, 1);
    set_room_info(room_from_json(answer({0, 1})));
    EXPECT_EQ(UserCacheMgr.getUserByID(12).onLine, 0);
}

TEST_F(room_users, comes_back_to_the_game_that_the_table_plays) {
    json told = answer({0, 1});
    told["gameId"] = GAME_IDS::DDZ_COIN;
    told["zhuangPos"] = 1;
    set_room_info_on_reconnect(room_from_json(told));
    // The answer decides the current game, whatever g_client held before.
    EXPECT_EQ(g_client.game_id, GAME_IDS::DDZ_COIN);
    EXPECT_EQ(g_room.current_table_Banker, 1);
    EXPECT_TRUE(get_room_info().is_reconnect);
}

TEST_F(room_users, asks_for_another_room_like_this) {
    // Without a room there is nothing to repeat, so there is no request.
    EXPECT_EQ(game_again_request(), std::nullopt);

    json told = answer({0, 1, 2});
    told["gameInfo"] = {{"round", 1}, {"matchType", 2}};
    set_room_info(room_from_json(told));
    EXPECT_EQ(game_again_request(),
              json({{"gameId", GAME_IDS::HZGMJ}, {"userIds", "12,13"}, {"gameInfo", told["gameInfo"]}}));

    // Once the room has a position, the request names position, rule id and match type in place of
    // the full rules. In both forms the player's own id 11 is left out of userIds.
    get_room_info().position = 4;
    g_client.last_ruleId = 88;
    EXPECT_EQ(game_again_request(), json({{"gameId", GAME_IDS::HZGMJ},
                                          {"userIds", "12,13"},
                                          {"position", 4},
                                          {"ruleId", 88},
                                          {"matchType", 2}}));
}

TEST_F(room_users, are_remembered_by_what_is_told_of_them) {
    Userdata& known = UserCacheMgr.getUserByID(5);
    known.setDataBySever({{"nickname", "A"}, {"ip", "1.2.3.4"}, {"coin", "12"}});
    // The second source tells no name or address, and what was known of them stays. The two
    // sources fill one record.
    known.setDataByCommond({.userId = 5, .position = 2, .headImg = "h", .sex = 2});
    EXPECT_EQ(known.nickName, "A");
    EXPECT_EQ(known.ip, "1.2.3.4");
    EXPECT_EQ(known.coin, 12);
    EXPECT_EQ(known.position, 2);
    // The sex is translated on the way in: 2 from the table is kept as 1.
    EXPECT_EQ(known.sex, 1);
    // The cache hands out the same object each time, so a reference held from before sees later
    // changes.
    EXPECT_EQ(&UserCacheMgr.getUserByID(5), &known);
}

}  // namespace lumora
