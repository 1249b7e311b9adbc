/*
 * Tests the sound player from two sides. The first tests build it with true and check ids, volumes
 * and what it forgets as the clock is stepped. The card tests let SDL write its output into a file
 * and measure the samples in it. Both play a short tone that is made here, so its loudness and
 * steepness are known.
 */
#include "engine/sound/sound.h"

#include <gtest/gtest.h>

#include <numbers>
#include <thread>

#include "engine/system/clock.h"
#include "engine/system/files.h"
#include "engine/system/log.h"
#include "temporary_folder.h"

namespace lumora {
namespace {

// The lowest byte comes first, as a wave file wants it: 44100 is 0xAC44 and gives 44 AC 00 00. A
// negative sample wraps to its two's complement, so its low two bytes are right too.
std::string little(std::uint64_t value, int count) {
    std::string bytes;
    for (; count--; value >>= 8) bytes += char(value);
    return bytes;
}

constexpr int rate = 44100;

// A pure tone that a loop continues without a step.
std::string tone(double seconds, double peak = 1) {
    std::string samples;
    // 441 Hz at 44100 samples a second is 100 samples a wave. Half a second holds 220.5 waves, so
    // it ends next to zero, where the loop begins again.
    for (int i = 0; i < seconds * rate; ++i)
        samples += little(std::lround(32767 * peak * std::sin(2 * std::numbers::pi * 441 * i / rate)), 2);
    // The 36 are what follows the size field besides the samples: 4 for WAVE, 24 for the format
    // part and 8 for the head of the data. The format is PCM, one channel, 2 bytes a sample.
    return "RIFF" + little(36 + samples.size(), 4) + "WAVEfmt " + little(16, 4) + little(1, 2) +
           little(1, 2) + little(rate, 4) + little(2 * rate, 4) + little(2, 2) + little(16, 2) + "data" +
           little(samples.size(), 4) + samples;
}

struct sound_test : testing::Test {
    temporary_folder folder;
    frame_clock clock;
    file_store store{folder / "package", folder / "own"};

    // The content is a wave file in spite of the name, and the card tests hear it all the same.
    void SetUp() override { store.write("half.mp3", tone(0.5)); }
};

TEST_F(sound_test, an_effect_is_forgotten_after_a_while) {
    sound_player player(true);
    const sound_id once = player.play("half.mp3");
    const sound_id music = player.play("half.mp3", 1, true);
    EXPECT_NE(once, music);
    // An effect is kept for about 15 s, whatever its length: still there at 14.9, gone at 15.1.
    // Music that loops stays until it is stopped.
    clock.step(14.9);
    EXPECT_TRUE(player.playing(once));
    clock.step(0.2);
    EXPECT_FALSE(player.playing(once));
    EXPECT_TRUE(player.playing(music));
    clock.step(3600);
    EXPECT_TRUE(player.playing(music));

    player.stop(music);
    player.stop(once);
    EXPECT_FALSE(player.playing(music));
    // Ids grow, so an old one never comes to mean a later sound.
    EXPECT_GT(player.play("half.mp3"), music);
    player.stop_all();
    EXPECT_TRUE(player.playing().empty());
}

TEST_F(sound_test, volumes_are_clamped) {
    sound_player player(true);
    // NaN needs its own care: comparisons with it are false, so a plain clamp would hand it
    // through. Both ways of setting a volume are tried.
    for (const auto& [asked, heard] :
         {std::pair{100.0f, 1.0f}, {0.4f, 0.4f}, {-1.0f, 0.0f}, {std::nanf(""), 0.0f}}) {
        player.set_volume(player.play("half.mp3"), asked);
        EXPECT_EQ(player.playing().back().volume, heard);
        player.play("half.mp3", asked);
        EXPECT_EQ(player.playing().back().volume, heard);
    }
}

TEST_F(sound_test, a_missing_file_is_not_played) {
    sound_player player(true);
    for (const char* name : {"missing.mp3", ""}) EXPECT_EQ(player.play(name), no_sound) << name;
    EXPECT_FALSE(player.playing(no_sound));
    player.set_volume(no_sound, 1);
    player.stop(no_sound);
}

// The card writes what it would play into a file.
struct sound_card_test : sound_test {
    std::filesystem::path output = folder / "output";

    void SetUp() override {
        // These have to be set before a player opens the card. The short delay lets the driver
        // write faster than the sound would last.
        sound_test::SetUp();
        ::setenv("SDL_AUDIODRIVER", "disk", 1);
        ::setenv("SDL_DISKAUDIOFILE", output.c_str(), 1);
        ::setenv("SDL_DISKAUDIODELAY", "1", 1);
    }

    // The left side from the first sound on, once there is so much of it.
    std::vector<double> heard(double seconds) {
        for (int patience = 0; patience < 1000; ++patience) {
            const std::string bytes = read_whole(output.string()).value_or("");
            std::vector<double> samples;
            // A frame is 4 bytes, 16 bits for each side, and one that is half written is left for
            // the next try.
            for (std::size_t at = 0; at + 4 <= bytes.size(); at += 4) {
                std::int16_t left;
                std::memcpy(&left, bytes.data() + at, 2);
                // Leading zeros are dropped, so time 0 is the first sample that is not silent.
                if (left || !samples.empty()) samples.push_back(left / 32767.0);
            }
            // The file grows while the player runs, so it is read anew about every 10 ms, for 10 s
            // or a little more.
            if (samples.size() >= seconds * rate) return samples;
            std::this_thread::sleep_for(std::chrono::milliseconds(10));
        }
        ADD_FAILURE() << "nothing is heard";
        return {};
    }

    static double peak(const std::vector<double>& samples, double from, double to) {
        double most = 0;
        for (std::size_t i = from * rate; i < std::min<double>(to * rate, samples.size()); ++i)
            most = std::max(most, std::abs(samples[i]));
        return most;
    }
};

TEST_F(sound_card_test, a_clip_is_heard_once_at_its_volume) {
    sound_player player;
    player.play("half.mp3", 0.5);
    const auto samples = heard(0.8);
    // The clip lasts 0.5 s. Both ranges keep 0.05 s away from its end, so a small shift does no
    // harm.
    EXPECT_NEAR(peak(samples, 0, 0.45), 0.5, 0.02);
    EXPECT_EQ(peak(samples, 0.55, 0.8), 0);
}

TEST_F(sound_card_test, music_goes_round_without_a_seam) {
    sound_player player;
    const sound_id music = player.play("half.mp3", 0, true);
    // Starts silent and is raised afterwards, so this also shows that a change of volume reaches a
    // sound under way.
    player.set_volume(music, 1);
    const auto samples = heard(1.8);
    double step = 0;
    // 1.8 s take in at least three seams of the 0.5 s clip. The tone itself moves by at most 2 *
    // pi / 100, about 0.063, from sample to sample, so a larger step is a seam.
    for (std::size_t i = 1; i < 1.8 * rate; ++i) step = std::max(step, std::abs(samples[i] - samples[i - 1]));
    EXPECT_LT(step, 0.07);  // the tone's own steepest
    EXPECT_GT(peak(samples, 1.6, 1.8), 0.9);
}

TEST_F(sound_card_test, what_is_no_sound_is_logged_and_passed_over) {
    store.write("page.mp3", "<html>404</html>");
    std::string logged;
    const log_sink sink = set_log_sink([&](severity, const std::string& line) { logged += line; });
    sound_player player;
    player.play("page.mp3");
    player.play("half.mp3");
    EXPECT_GT(peak(heard(0.1), 0, 0.1), 0.9);
    player.stop_all();
    // The sink refers to logged, so the former one has to be back before logged goes.
    set_log_sink(sink);
    EXPECT_NE(logged.find("can't play " + store.full_path("page.mp3")), logged.npos) << logged;
}

TEST_F(sound_card_test, one_that_comes_in_the_midst_of_a_round_is_found) {
    std::atomic<double> now = 0;
    const auto monotonic = std::exchange(the_world().monotonic, [&] { return now.load(); });
    bool missed = false;
    const log_sink sink =
        set_log_sink([&](severity, const std::string& line) { missed |= line.starts_with("no sound card"); });
    // The folder does not exist yet, so the driver can't open its file, which stands for a machine
    // without a card. heard() reads from the new place too.
    output = folder / "later" / "output";
    ::setenv("SDL_DISKAUDIOFILE", output.c_str(), 1);

    sound_player player;
    player.play("half.mp3", 1, true);
    const auto play_muted_effect = [&] { player.play("half.mp3", 0); };
    for (; !missed; std::this_thread::sleep_for(std::chrono::milliseconds(1))) play_muted_effect();
    std::filesystem::create_directory(output.parent_path());
    // The player tries again once enough time has passed by this clock, and 21 s are enough.
    now = 21;
    play_muted_effect();
    // The effects are muted, so what is heard is the music that was started while there was no
    // card.
    EXPECT_GT(peak(heard(0.1), 0, 0.1), 0.9);
    set_log_sink(sink);
    the_world().monotonic = monotonic;
}

}  // namespace
}  // namespace lumora
