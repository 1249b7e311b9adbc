/*
 * Plays the reward view and the flying awards inside a running lobby, and checks what is seen,
 * heard and where it stands at chosen moments. A test either opens a reward_view itself or raises
 * the event that sends awards flying, then moves the clock by pass or by a script's waits.
 */
#include "core/app/client.h"
#include "core/app/profile.h"
#include "core/views/audio_manager.h"
#include "engine/drawing/picture.h"
#include "engine/screen.h"
#include "engine/sound/sound.h"
#include "session/events.h"
#include "visit/in_the_lobby.h"
#include "widgets/rewards/reward_view.h"

namespace lumora {
namespace {

struct rewards : in_the_lobby {
    void SetUp() override { run("lobby\nwait 1"); }

    void fly(std::vector<award> gifts) {
        events().raise(ui_notify_show_awardani, {.gifts = std::move(gifts)});
    }
    const auto& icons() { return the("reward_ani/auto_bg").children(); }
    // Any part of the file name counts, so "award_" covers both award_get and award_fly.
    static bool sounds_like(const char* name) {
        return std::ranges::any_of(sounds().playing(),
                                   [&](auto& one) { return one.file.find(name) != one.file.npos; });
    }
};

TEST_F(rewards, show_step_by_step) {
    the_profile().isReviewVersion = true;
    open<reward_view>(*the_screen().scene(), granted{{{good_type::hb, 100}, {5, 7}}});
    // At 0.15 s the panel is still hidden; at 0.15 + 0.25 = 0.4 s the fanfare plays, but the
    // button is yet to come.
    who.pass(0.15);
    EXPECT_TRUE(who.shown("panel_award").empty());
    who.pass(0.25);
    EXPECT_TRUE(sounds_like("award_get"));
    EXPECT_TRUE(who.shown("bt_reward").empty());
    EXPECT_EQ(the("panel_gift_2").position().x - the("panel_gift_1").position().x, 250);
    run("patience 0.2\nsee bt_reward\nexpect panel_gift_1/text_extra ''\nexpect panel_gift_2/text '7'\n"
        "expect panel_gift_2/im_gift hall_mail_im_coin.png");
}

TEST_F(rewards, have_a_soft_fanfare_whatever_the_switch_has_stored) {
    g_audio->set_effects_volume(100);
    open<reward_view>(*the_screen().scene(), granted{{{good_type::hb, 100}}});
    who.pass(0.4);
    // Kept in a local, because the iterator found below points into it.
    const auto playing = sounds().playing();
    const auto fanfare =
        std::ranges::find_if(playing, [](auto& one) { return one.file.ends_with("award_get.mp3"); });
    ASSERT_NE(fanfare, playing.end());
    EXPECT_FLOAT_EQ(fanfare->volume, 0.3f);
}

TEST_F(rewards, fly_once_for_each_kind_and_land_on_its_counter) {
    fly({{good_type::fk, 5}, {good_type::fk, 200}, {5, 3}});
    ASSERT_EQ(icons().size(), 5u);
    const handle<> icon = *icons().front();
    vec2 last;
    // The handle turns empty once the icon is gone, so its place is noted before each step. That
    // can be one frame short of the landing, which the tolerance of 40 allows for.
    while (icon && icon->running()) {
        last = visitor::middle_of(*icon);
        who.pass(1. / 60);
    }
    const vec2 counter = visitor::middle_of(the("reward_ani/user_diamonds"));
    EXPECT_LT(distance(last, counter), 40);
    EXPECT_TRUE(sounds_like("award_fly"));
    run("patience 0.8\ngone reward_ani/user_coins\nexpect reward_ani/label_diamonds_count '217'\ngone "
        "reward_ani");
}

TEST_F(rewards, of_many_fly_as_a_handful) {
    fly({{good_type::jb, 9}});
    EXPECT_THAT(icons().size(), testing::AllOf(testing::Ge(6u), testing::Le(8u)));
}

TEST_F(rewards, keep_quiet_while_somebody_speaks) {
    // Set before the view opens, since the fanfare starts without a press.
    g_client.is_voice_playing = true;
    open<reward_view>(*the_screen().scene(), granted{{{good_type::jb, 100}}});
    run("press bt_reward\nwait 0.6");
    EXPECT_FALSE(sounds_like("award_"));
}

}  // namespace
}  // namespace lumora
