/*
 * Records, sends, joins and plays voice clips at a table with a scripted phone in place of the
 * real recorder. The first tests take the joiner alone and feed it slices; the others press and
 * release the voice button, while the fixture writes the file that a recorder would have left. One
 * flag says that a recording runs and another that a clip plays, and each keeps the other waiting
 * or refused. Clips lie as files in the writable folder for as long as they are needed, so many
 * tests end by counting them.
 */
#include <fstream>

#include "core/app/client.h"
#include "core/app/notify_center.h"
#include "engine/sound/sound.h"
#include "engine/system/files.h"
#include "host/device/voice_clip.h"
#include "stand_in/scripted_phone.h"
#include "table/common/at_test_table.h"
#include "table/table_screen.h"
#include "table/voice/clip_joiner.h"

namespace lumora {
namespace {

// The len is that of the whole clip and is repeated in every slice, while size is what this slice
// really holds. A clip is complete when the pieces add up to len.
table_chat slice(int user, int len, double duration, std::size_t size, char letter) {
    return {.userId = user, .duration = duration, .len = len, .buff = std::string(size, letter)};
}

// A clip of 1024 fits into one slice and comes back at once. One of 1025 needs 1024 + 1, and here
// two such clips arrive interleaved; were they kept in one buffer, letters would mix.
TEST(clip_joiner, keeps_senders_apart) {
    clip_joiner joiner;
    EXPECT_EQ(joiner.add(slice(1, 1024, 1, 1024, 'x')), std::string(1024, 'x'));
    EXPECT_FALSE(joiner.add(slice(1, 1025, 1, 1024, 'a')));
    EXPECT_FALSE(joiner.add(slice(2, 1025, 1, 1024, 'b')));
    EXPECT_EQ(joiner.add(slice(1, 1025, 1, 1, 'a')), std::string(1025, 'a'));
    EXPECT_EQ(joiner.add(slice(2, 1025, 1, 1, 'b')), std::string(1025, 'b'));
}

TEST(clip_joiner, a_lost_slice_does_not_spoil_the_next_clip) {
    // Of another length, of another duration, and the same in both.
    for (const auto& [len, duration] : {std::pair{1600, 1.}, {1500, 2.}, {1500, 1.}}) {
        // The first clip of 1500 never gets its rest. The next slice must start afresh: with the
        // third pair nothing but the size gives it away, since 1024 + 1024 is already more than
        // 1500. The new clip then ends with its own remaining 576 or 476 bytes.
        clip_joiner joiner;
        joiner.add(slice(1, 1500, 1, 1024, 'a'));
        EXPECT_FALSE(joiner.add(slice(1, len, duration, 1024, 'b')));
        EXPECT_EQ(joiner.add(slice(1, len, duration, len - 1024, 'b')), std::string(len, 'b'));
    }
}

TEST(clip_joiner, drops_what_is_too_long_for_a_clip) {
    EXPECT_FALSE(clip_joiner().add(slice(1, 700'001, 1, 700'001, 'a')));
}

std::string second_of_silence() {
    constexpr char header[] =
        "RIFF\x64\x1f\0\0WAVEfmt \x10\0\0\0\1\0\1\0\x40\x1f\0\0\x40\x1f\0\0\1\0\x08\0"
        "data\x40\x1f\0\0";
    // The header contains zero bytes, so its length is given explicitly, less the final zero of
    // the literal. The samples are unsigned, and silence is their middle value 0x80, not 0.
    return std::string(header, sizeof header - 1) + std::string(8000, '\x80');
}

struct voice : at_test_table {
    scripted_phone& phone() { return who.companion<scripted_phone>(); }

    // On an iPhone, whose recorder always hears a second of silence.
    void sit_with_phone(const std::string& table = "TDHMJ") {
        // The platform and the answer about the permission must be in place before the press, or
        // recording would not begin at once.
        the_profile().device = platform::ios;
        go("phone is_audio_open_permission 1");
        sit(table);
        go("bot all wait");
    }
    // The client tells the recorder where to write, and the file is put there while the thumb is
    // still down, since the client wants it on release. If no recording has begun, there is no
    // path to take and nothing is written.
    void press() {
        the_screen().press(place());
        who.pass(0.02);
        if (g_client.is_voice_recording)
            std::ofstream(phone().argument("start_audio_record", 0)) << second_of_silence();
    }
    // The offset is measured from the middle of the button, so {} is a release right on it.
    void release(vec2 beside = {}) {
        the_screen().release(place() + beside);
        who.pass(0.02);
    }
    vec2 place() const { return visitor::middle_of(screen().get("auto_bt_voice")); }

    // Looks at the top level of the folder only, and at the two endings that clips are kept under.
    std::size_t sound_files() const {
        return std::ranges::count_if(
            std::filesystem::directory_iterator(files().writable()), [](auto& entry) {
                return entry.path().extension() == ".wav" || entry.path().extension() == ".arm";
            });
    }
};

struct voice_on_both_carriers : voice, testing::WithParamInterface<const char*> {};

TEST_P(voice_on_both_carriers, is_recorded_sent_and_heard) {
    sit_with_phone(GetParam());
    press();
    go("see auto_im_voice_tips\nwait 1");
    release();
    go("gone auto_im_voice_tips\nsee auto_bt_voice/cool_down auto_user_portrait_1/im_voice");
    // The player hears his own clip too, on panel 1. When it has ended, the flag is down and both
    // forms of the file are deleted.
    EXPECT_TRUE(sounds_like("voice_0.wav"));
    EXPECT_EQ(phone().asked("stop_audio_record"), 1);
    go("gone im_voice");
    EXPECT_FALSE(g_client.is_voice_playing);
    EXPECT_EQ(sound_files(), 0);
}
INSTANTIATE_TEST_SUITE_P(table, voice_on_both_carriers, testing::Values("CDD", "DDZ_COIN alone"));

TEST_F(voice, a_bot_answers_with_the_same_words) {
    sit_with_phone();
    go("bot 1 play");
    press();
    go("wait 0.8");
    release();
    go("see auto_user_portrait_1/im_voice\nsee auto_user_portrait_2/im_voice");
    EXPECT_TRUE(sounds_like("voice_1.wav"));
}

TEST_F(voice, a_short_press_a_release_outside_and_a_slide_send_nothing) {
    sit_with_phone();
    // Three ways to send nothing: 0.3 seconds is too short, 200 below the button is outside, and a
    // slide ends the recording before the thumb is lifted. The release after the slide must then
    // not count again.
    press();
    go("wait 0.3");
    release();
    press();
    go("wait 1");
    release({0, 200});

    press();
    go("wait 1");
    the_screen().drag(place() + vec2{0, 102});
    go("wait 0.1");
    EXPECT_FALSE(g_client.is_voice_recording);
    EXPECT_EQ(screen().get<image>("auto_im_voice_tips").picture(), "yuying2.png");
    release({0, 102});
    go("gone auto_im_voice_tips\nwait 1\ntold no MESSAGE");
}

TEST_F(voice, a_thumb_that_rolls_off_the_edge_still_sends) {
    sit_with_phone();
    press();
    go("wait 1");
    // 60 from the middle still sends, whereas 102 above ended the recording; the limit lies
    // between the two.
    the_screen().drag(place() + vec2{0, 60});
    release({0, 60});
    go("told MESSAGE");
}

TEST_F(voice, a_desktop_says_that_it_records_none) {
    sit("TDHMJ");
    go("hold auto_bt_voice 0.6\nsee \"该平台不支持此功能\"\ngone auto_im_voice_tips\ntold no MESSAGE");
}

TEST_F(voice, ten_seconds_send_once_and_what_came_meanwhile_is_heard_first) {
    game.voice.tells_seconds_left = true;
    sit_with_phone();
    press();
    // The bot's clip arrives during the recording and is held back. At ten seconds the recording
    // ends by itself; then the bot's clip is played first and the player's own after it.
    go(R"(bot 1 speak 1
          expect voice_label "剩余7秒"
          gone im_voice
          see auto_user_portrait_2/im_voice)");
    // The thumb comes up after the clip has gone. A second stop or a second sending here would be
    // a double.
    release();
    go("see auto_user_portrait_1/im_voice\nwait 11\ngone im_voice");
    EXPECT_EQ(phone().asked("stop_audio_record"), 1);
    EXPECT_EQ(sound_files(), 0);
}

TEST_F(voice, nobody_records_over_a_clip_and_a_deal_does_not_leave_the_table_mute) {
    sit_with_phone();
    go(R"(bot 1 speak 3
          see im_voice
          hold auto_bt_voice 1
          see "正在播放录音,请稍后再试!")");
    EXPECT_EQ(phone().asked("start_audio_record"), 0);
    // A deal stops the actions of the screen and its root. If the end of the clip hung on one of
    // them, the playing flag would stay up and block every later recording.
    screen().root_node().stop_actions();
    screen().stop_actions();
    go("wait 3");
    EXPECT_FALSE(g_client.is_voice_playing);
}

TEST_F(voice, a_clip_has_its_turn_for_what_it_claims_or_holds_whichever_is_less) {
    sit_with_phone();
    // A clip that claims 60 seconds but holds one gets one; a claim of half a second cuts the same
    // clip to 0.5. The flag is looked at 0.2 seconds before and after the expected end.
    for (const auto& [claimed, heard] : {std::pair{60., 1.}, {0.5, 0.5}}) {
        table().speak(1, to_base64(code_voice(second_of_silence())), claimed);
        who.pass(heard - 0.2);
        EXPECT_TRUE(g_client.is_voice_playing) << claimed;
        who.pass(0.4);
        EXPECT_FALSE(g_client.is_voice_playing) << claimed;
    }
}

TEST_F(voice, a_clip_that_meets_a_short_cut_is_dropped_and_counts_as_no_tap) {
    sit_with_phone();
    press();
    // The release comes 0.05 seconds after the cut. The clip cannot be sent, and the press must
    // not be taken for a tap that brings a box; after the return only the re-entry is told.
    go("wait 1\nlink game refuses\nlink game drops\nwait 0.05");
    release();
    go("wait 0.5");
    EXPECT_EQ(count("msg_box"), 0);
    go("link game back\nwait 8\ntold USER_RECONNECT\ntold no MESSAGE");
}

TEST_F(voice, a_permission_that_comes_after_the_release_records_nothing) {
    the_profile().device = platform::android;
    go("phone");
    sit("TDHMJ");
    // The step presses and lets go before the phone has answered. A late yes must not start a
    // recorder that no release would stop.
    go("press auto_bt_voice\nanswer is_audio_open_permission true,false");
    EXPECT_EQ(phone().asked("start_audio_record"), 0);
}

TEST_F(voice, leaving_ends_the_recorder_and_all_that_waits) {
    sit_with_phone();
    press();
    // The bot's clip is waiting behind the recording when the table is left, so both the recorder
    // and the queue have to be cleared, together with their files.
    go("bot 1 speak 2\nwait 1");
    g_notifyer->quit_game_state();
    EXPECT_EQ(phone().asked("stop_audio_record"), 1);
    EXPECT_EQ(phone().asked("close_battery_monitor"), 1);
    EXPECT_FALSE(g_client.is_voice_recording);
    EXPECT_EQ(sound_files(), 0);
}

TEST_F(voice, leaving_silences_the_clip_that_plays) {
    sit_with_phone();
    go("bot 1 speak 5\nbot 2 speak 5\nsee im_voice");
    g_notifyer->quit_game_state();
    EXPECT_FALSE(sounds_like(".wav"));
    // The second clip was waiting behind the first. Six seconds are longer than the first would
    // have lasted, so a queue that survived would be heard by now.
    go("wait 6");
    EXPECT_FALSE(sounds_like(".wav"));
    EXPECT_FALSE(g_client.is_voice_playing);
    EXPECT_EQ(sound_files(), 0);
}

TEST_F(voice, the_battery_shows_as_bar_and_as_picture) {
    pictures().load_sheet("game_common/doudizhu/plist/public.plist");
    sit_with_phone();
    // Status 2 and 3 both show the charging mark and 4 takes it away. The percentage goes to the
    // bar as it is, while the frame picks one picture for a range, im_dianchi_tiao3.png at 69.
    go(R"(answer battery_monitor '{"battery_percent": 69, "battery_status": 2}'
          see im_chongdian
          answer battery_monitor '{"battery_percent": 69, "battery_status": 3}'
          see im_chongdian)");
    EXPECT_EQ(screen().get<loading_bar>("loadingbar_power").percent(), 69);
    EXPECT_EQ(screen().get<image>("power_frame").picture(), "im_dianchi_tiao3.png");
    go(R"(answer battery_monitor '{"battery_percent": 9, "battery_status": 4}'
          gone im_chongdian)");
}

}  // namespace
}  // namespace lumora
