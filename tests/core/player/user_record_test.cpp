/*
 * Exercises the free functions that keep the player's data, from his first log-in to log-out.
 * Values pass through setters into state shared by the whole process and, in part, into the
 * settings store, and the getters read them back. The fixture supplies a new folder, store and
 * application for each test.
 */
#include "core/player/user_record.h"

#include <nlohmann/json.hpp>

#include "core/app/hooks.h"
#include "core/player/stored_settings.h"
#include "core/player/way_back.h"
#include "engine/system/clock.h"
#include "engine/system/files.h"
#include "player_values.h"

namespace lumora {

using nlohmann::json;

class user_record : public player_values {};

TEST_F(user_record, answers_before_anybody_logged_in) {
    EXPECT_EQ(get_my_id(), 0);
    EXPECT_EQ(get_my_name(), "无名氏");
    EXPECT_EQ(get_my_sid(), "");
    EXPECT_EQ(get_my_ip(), "0.0.0.0");
    EXPECT_EQ(get_my_sex(), 1);
    EXPECT_EQ(get_my_roomCount(), std::nullopt);
    EXPECT_EQ(get_server_time(), 0);
}

TEST_F(user_record, remembers_who_logged_in_last) {
    set_user_info({{"userId", "1234"}, {"nickName", "阿海"}});
    EXPECT_EQ(get_my_id(), 1234);
    EXPECT_EQ(get_my_name(), "阿海");
    // This answer holds no userId, so the cached id has to stay 1234 and not fall to 0.
    set_user_info({{"nickname", "guest"}});
    EXPECT_EQ(user_get_data(last_my_uid_cache, 0), 1234);
}

TEST_F(user_record, takes_only_the_balances_that_an_answer_holds) {
    set_user_info({{"coin", 70}, {"diamond", 3}, {"idcard", "x"}, {"chargeStatus", 1}, {"coinCharge", 1}});
    // A coin of 0 and an empty idcard are values and replace the old ones, while the absent
    // diamond keeps its 3.
    set_my_coin({{"coin", 0}, {"ticket", 5}, {"idcard", ""}, {"sign", "not a balance"}});
    EXPECT_EQ(get_my_coin(), 0);
    EXPECT_EQ(get_my_diamond(), 3);
    EXPECT_EQ(get_my_ticket(), 5);
    EXPECT_EQ(get_my_idcard(), "");
    EXPECT_FALSE(get_user_info().contains("sign"));

    // The earlier coinCharge has to go although this answer does not mention it.
    set_charge_state({{"chargeStatus", 0}});
    EXPECT_EQ(get_charge_state(), 0);
    EXPECT_FALSE(get_user_info().contains("coinCharge"));
}

TEST_F(user_record, knows_how_far_the_clock_is_ahead) {
    frame_clock clock;
    double now = 1000.75;
    const auto wall = std::exchange(the_world().wall, [&] { return now; });
    // Milliseconds against a wall clock in seconds: 1000.75 counts as 1000, and 1000 - 990.5 =
    // 9.5.
    set_server_time(990'500);
    EXPECT_DOUBLE_EQ(get_server_time(), 9.5);
    set_server_time(1'003'000);
    EXPECT_DOUBLE_EQ(get_server_time(), -3);
    set_server_time(-1e300);  // a vote counts with it in whole seconds
    EXPECT_DOUBLE_EQ(get_server_time(), 1000);

    set_server_time(990'500);
    // The frame clock carries the server's time on, 990.5 + 60 = 1050.5, so the wall clock's jump
    // to 5000 does not shift it.
    clock.step(60);
    now = 5000;  // somebody has put it right
    EXPECT_DOUBLE_EQ(now - get_server_time(), 1050.5);
    the_world().wall = wall;
}

TEST_F(user_record, logs_out_by_forgetting_the_saved_log_in) {
    set_user_info({{"userId", 7}, {"sid", "s"}});
    user_storage_data(login_openid_key, "account");
    set_my_phone("13800000000");
    g_client.hasRenzheng = true;
    set_replay_origin({.user_record_room_idx = "3"});

    user_logout();

    EXPECT_EQ(user_get_data(login_openid_key, ""), "");
    EXPECT_EQ(user_get_data(Login_time_key, ""), "0");
    EXPECT_EQ(get_my_phone(), "");
    EXPECT_FALSE(g_client.hasRenzheng);  // the next account is another person
    EXPECT_FALSE(take_replay_origin());
    EXPECT_EQ(get_my_sid(), "s");
    // The raw file is searched, since a getter could answer empty while the text still stood on
    // disk.
    const std::string on_disk = *read_whole((folder / "settings").string());
    for (const char* gone : {"account", "13800000000"}) EXPECT_EQ(on_disk.find(gone), on_disk.npos) << gone;
}

}  // namespace lumora
