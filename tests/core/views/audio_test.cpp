/*
 * Drives the audio manager through simulated time and looks at what the sound player then holds.
 * Music begins only after a delay of half a second, so most tests act inside that delay and let
 * time pass before they count tunes. Effects start at once, and scene and reconnect flags in the
 * shared client state decide their pack or silence them.
 */
#include "core/views/audio_manager.h"

#include "core/app/client.h"
#include "engine/sound/sound.h"
#include "with_client.h"

namespace lumora {
namespace {

struct audible : with_client {
    void SetUp() override {
        with_client::SetUp();
        start();
    }
    // Looping is what tells a tune from an effect here; the list is a copy, so erasing from it
    // stops no sound.
    static std::vector<sound_player::playing_sound> tunes() {
        auto all = sounds().playing();
        std::erase_if(all, [](auto& one) { return !one.looping; });
        return all;
    }
};

TEST_F(audible, one_tune_however_often_it_is_asked_for) {
    g_audio->play_music();
    // The second request comes at 0.3, so at 0.7 only 0.4 seconds of its delay are over; at 0.9
    // the tune plays.
    running.pass(0.3);
    g_audio->play_music();
    running.pass(0.4);
    EXPECT_TRUE(tunes().empty()) << "the later request starts its half second anew";
    running.pass(0.2);
    ASSERT_EQ(tunes().size(), 1u);
    EXPECT_EQ(tunes()[0].volume, 1);
}

TEST_F(audible, sounds_that_were_missed_in_a_standstill_stay_unplayed) {
    for (const double due : {1., 2., 9.9}) the_clock().after(due, [] { g_audio->play_effects(); });
    g_audio->play_music();
    // One step of ten seconds makes all three timers due in the same frame, and only the tune may
    // come out of it.
    running.step(10);
    EXPECT_EQ(tunes().size(), 1u);
    EXPECT_EQ(sounds().playing().size(), 1u);
    EXPECT_NE(g_audio->play_effects(), no_sound);
}

TEST_F(audible, muting_holds_for_a_tune_that_is_still_to_start) {
    g_audio->play_music();
    // Stopping only mutes: the pending tune still begins, at volume 0. Termination, further down,
    // drops the pending request itself.
    g_audio->stop_music();
    running.pass(1);
    ASSERT_EQ(tunes().size(), 1u);
    EXPECT_EQ(tunes()[0].volume, 0);
    g_audio->play_music();
    EXPECT_EQ(tunes()[0].volume, 1) << "loud again, without starting anew";

    g_audio->termination_music();
    g_audio->play_music();
    g_audio->set_music_enabled(false);
    g_audio->set_music_open();
    running.pass(1);
    EXPECT_EQ(tunes().at(0).volume, 1) << "switched on again before it began";

    g_audio->termination_music();
    g_audio->play_music();
    g_audio->termination_music();
    running.pass(1);
    EXPECT_TRUE(tunes().empty());
}

TEST_F(audible, effects_are_silent_while_a_table_asks_for_itself_again) {
    EXPECT_NE(g_audio->play_effects(), no_sound);
    g_client.g_check_reconnect = true;
    EXPECT_EQ(g_audio->play_effects(), no_sound);
    EXPECT_EQ(g_audio->play_chatting_voice("common/audio/effects/1/menubutton.mp3"), no_sound);
}

// The mute button stores "off", which reads back as on: a volume above 0 is all it takes to hear again.
TEST_F(audible, a_volume_brings_muted_effects_back) {
    g_audio->set_effects_enabled(false);
    EXPECT_EQ(g_audio->get_effects_volume(), 0);
    // The manager counts volume up to 100, the sound player up to 1.
    g_audio->set_effects_volume(100);
    g_audio->play_effects();
    EXPECT_EQ(sounds().playing().back().volume, 1);
}

TEST_F(audible, hall_and_table_each_take_their_own_packs) {
    g_audio->set_hall_effects_id(2);
    // Pack 0 is read as pack 1, as the hall's voice path shows.
    g_audio->set_hall_voice_id(0);
    g_audio->set_game_effects_id(3);
    g_audio->set_game_voice_id(4);
    g_client.CURRENT_SCENE = app_state::hall;
    EXPECT_EQ(g_audio->get_cur_res("effects", "/a.mp3"), "common/audio/effects/2/a.mp3");
    EXPECT_EQ(g_audio->get_cur_res("voice", "/a.mp3"), "common/audio/voice/1/a.mp3");
    g_client.CURRENT_SCENE = app_state::record;
    EXPECT_EQ(g_audio->get_cur_res("effects", "/a.mp3"), "game_res/game_old/audio/effects/3/a.mp3");
    EXPECT_EQ(g_audio->get_cur_res("voice", "/a.mp3"), "game_res/game_old/audio/voice/4/a.mp3");
}

}  // namespace
}  // namespace lumora
