// Whatever is under way when the account logs in elsewhere: nothing connects, and the box is the way on.
#include "core/app/notify_center.h"
#include "session/entry/room_entry.h"
#include "session/links/center_pushes.h"
#include "session/links/commands.h"
#include "visit/in_the_lobby.h"

namespace lumora {
namespace {

struct moment {
    const char* name;
    const char* steps;
    // The empty default lets a moment that its steps alone set up leave this out.
    void (*in_the_same_frame)() = [] {};
};

void PrintTo(const moment& when, std::ostream* to) { *to << when.name; }

struct logged_in_elsewhere : in_the_lobby, testing::WithParamInterface<moment> {};

TEST_P(logged_in_elsewhere, nothing_connects_until_the_next_log_in) {
    run(GetParam().steps);
    // No frame passes between this and the push, so what it starts is still under way when the
    // push is heard.
    GetParam().in_the_same_frame();
    nlohmann::json push = nlohmann::json::object();
    hear_center_push(CENTER_SERVER_PROTO::MSG_CENTER_QUIT_LOGIN, push);

    // 80 looks of 0.5 cover 40, well past the answers that the steps hold back with `late 2`, so a
    // late answer must not open a connection either.
    for (int look = 0; look < 80; ++look) {
        who.pass(0.5);
        ASSERT_EQ(hall().game.guests().size() + hall().center.guests().size(), 0) << "at look " << look;
    }
    EXPECT_EQ(count("msg_box"), 1);
    EXPECT_EQ(count("loading"), 0);
    // The box has to stay gone for a while after its button is pressed. The log-in then has to
    // reach the center, which shows that the push bars connections just until then.
    run("see \"该账号已在其他地方登录！\"\npress bt_kown\nsee login_view\nwait 1\ngone msg_box\nlogin");
    who.until("the center is not reached again", [&] { return !hall().center.guests().empty(); });
}

// The again state is entered first, as in the tests of playing again. A plain function fits the
// plain function pointer in moment.
void play_again() {
    g_notifyer->enter_again_state();
    game_again();
}

// The first four cases hold an answer back. The last two have a change of scene merely requested
// when the push comes.
INSTANTIATE_TEST_SUITE_P(
    whatever_is_under_way, logged_in_elsewhere,
    testing::Values(
        moment{
            "a_number",
            "spoil api/table/getTableInfo late 2\nlobby\npress bt_join_game bt_1 bt_2 bt_3 bt_4 bt_5 bt_6"},
        moment{"a_join",
               "spoil api/table/join late 2\nlobby\npress bt_join_game bt_1 bt_2 bt_3 bt_4 bt_5 bt_6\n"
               "asked api/table/join"},
        moment{"a_coin_match",
               "spoil api/table/coinjoin late 2\nlobby\npress bt_quick\nasked api/table/coinjoin"},
        moment{
            "a_quick_join",
            "spoil api/table/quickJoin late 2\nlobby\npress bt_clube\nsee table_500101\npress bt_quick_join"},
        moment{"playing_again", "table CDD rounds 1\npatience 60\nplay 1", play_again},
        moment{"a_return_after_an_absence", "table DDZ_COIN\nsee game_view\nwait 1\naway 31"},
        moment{"the_way_to_the_lobby", "table CDD\nsee game_view",
               [] { g_notifyer->replace_app_scene(app_state::hall); }},
        moment{"the_way_to_a_replay", "replay CDD\npress auto_bt_exit\nsee hall_view",
               [] { g_notifyer->replace_app_scene(app_state::record); }}));

}  // namespace
}  // namespace lumora
