/*
 * Tries the helper's work with places, voice, faces and update packages on real files and a local
 * web server. Voice goes from a recording to a short text and back to a file. A package is
 * downloaded, continued where it broke off, and unpacked over several frames. The last two report
 * through callbacks as frames pass, so the tests let time run before they look at an outcome. Bad
 * input must give an empty name or a false outcome and leave nothing half done.
 */
#include "host/device/script_helper.h"

#include <gmock/gmock.h>
#include <sys/resource.h>

#include "engine/drawing/picture.h"
#include "engine/system/files.h"
#include "host/device/voice_clip.h"
#include "host/on_a_phone.h"
#include "zip_archive.h"

namespace lumora {
namespace {

struct helper : on_a_phone {
    void SetUp() override {
        on_a_phone::SetUp();
        restart_client();
    }

    // An assertion that fails here ends pack alone, and the test that called it goes on.
    void pack(const std::map<std::string, std::string>& entries) const {
        ASSERT_TRUE(write_whole(folder / "update.zip", zip_of(entries)));
    }

    // Whether all of it came.
    std::optional<bool> unpack() {
        // Stays empty if no end is reported in time, which is thus told apart from a reported
        // failure.
        std::optional<bool> outcome;
        double last = 0;
        // Each percentage is compared with the one before and takes its place, so progress may
        // stand still but not fall.
        g_script_helper->uncompress_zip(
            "update.zip", "updateGame",
            {[&](double percent) { EXPECT_GE(percent, std::exchange(last, percent)); },
             [&](bool complete) { outcome = complete; }});
        // Nothing may be reported during the call itself; the outcome has to come in a later
        // frame.
        EXPECT_EQ(outcome, std::nullopt);
        running.pass(0.2);
        return outcome;
    }
};

TEST_F(helper, measures_the_way_between_two_players) {
    const geo_position zhanjiang{110.3594, 21.2707}, guangzhou{113.2644, 23.1291};
    EXPECT_NEAR(g_script_helper->calc_distance(zhanjiang, guangzhou), 364, 3);
    // Longitude comes first. The latitudes differ by 0.0027 degrees, and at about 111.2 km a
    // degree that makes 0.3 km.
    EXPECT_NEAR(g_script_helper->calc_distance(zhanjiang, {110.3594, 21.2734}), 0.3, 0.001);
    EXPECT_EQ(g_script_helper->calc_distance(zhanjiang, zhanjiang), 0);
    // From pole to pole is half the way round: pi times a radius of 6371 km is about 20015.
    EXPECT_NEAR(g_script_helper->calc_distance({0, 90}, {0, -90}), 20015, 1);
}

// Two seconds of a tone, in stereo at 44100 Hz, as a phone would record them.
std::string recording() {
    // Writes the lowest byte first, as WAV files need: 44100 is 0xAC44 and becomes 44 AC 00 00.
    // Negative samples wrap when converted to unsigned, and their low two bytes are still right.
    auto little = [](std::uint32_t value, int bytes) {
        std::string text;
        for (; bytes--; value >>= 8) text += char(value);
        return text;
    };
    std::string samples;
    // One pass writes a left and a right sample of two bytes each. The right one is silent, and a
    // step of 0.0627 at 44100 a second makes a tone of about 440 Hz.
    for (int i = 0; i < 2 * 44100; ++i)
        samples += little(int(12000 * std::sin(i * 0.0627)), 2) + little(0, 2);
    // Plain samples, two channels, the rate, 44100 * 4 = 176400 bytes a second, 4 bytes for each
    // pair and 16 bits for each sample.
    const std::string format =
        little(1, 2) + little(2, 2) + little(44100, 4) + little(176400, 4) + little(4, 2) + little(16, 2);
    // The head has 44 bytes, and the size in it leaves out the first 8, hence the 36.
    return "RIFF" + little(samples.size() + 36, 4) + "WAVEfmt " + little(16, 4) + format + "data" +
           little(samples.size(), 4) + samples;
}

TEST_F(helper, turns_a_recording_into_a_text_that_others_can_hear) {
    write("audio_record.wav", recording());
    const std::string text = g_script_helper->get_voice_send_buff("audio_record.wav", "audio_record.arm");
    // The recording holds 88200 * 4 = 352800 bytes of samples, so it has to be reduced greatly
    // before it becomes text.
    EXPECT_LT(text.size(), 22'000u) << "a bad line would take long to send it";
    EXPECT_TRUE(std::filesystem::exists(folder / "audio_record.arm"));

    const std::string file = g_script_helper->get_voice_file_by_base64(text, 3);
    // The file for playing is coded once more to be measured. A missing file becomes an empty text
    // and fails the check on the length.
    const std::string decoded_and_coded_again = code_voice(files().read(file).value_or(""));
    EXPECT_NEAR(seconds_of_voice(decoded_and_coded_again), 2, 0.1);
}

TEST_F(helper, makes_nothing_of_what_is_no_voice) {
    EXPECT_EQ(g_script_helper->get_voice_send_buff("missing.wav", "coded"), "");
    write("noise.wav", "RIFF????WAVEfmt ");
    EXPECT_EQ(g_script_helper->get_voice_send_buff("noise.wav", "coded"), "");
    for (const char* text : {"", "=", "====", "UklGRg==", "房间", "UklGRgAAAABXQVZ"})
        EXPECT_EQ(g_script_helper->get_voice_file_by_base64(text, 1), "") << text;
}

TEST_F(helper, takes_no_sound_but_what_it_would_send_itself) {
    std::string clip = code_voice(recording());
    EXPECT_TRUE(is_voice(clip));
    EXPECT_FALSE(is_voice(recording()));
    EXPECT_FALSE(is_voice(clip.substr(0, clip.size() / 2)));
    // The rate stands at byte 24 of a WAV head. The length 4 is given because the new value
    // contains zero bytes, at which a plain literal would end.
    constexpr int sample_rate = 24;
    clip.replace(sample_rate, 4, std::string("\1\0\0\0", 4));
    EXPECT_FALSE(is_voice(clip));
}

TEST_F(helper, shows_each_face_over_a_portrait) {
    pictures().load_sheet("common/sprite_frame/common2.plist");  // as every table does
    node& portrait = scene->add<node>();
    // Twelve calls leave ten children, so two of the numbers are passed over, and without a
    // warning.
    for (int face = -1; face <= 10; ++face)
        g_script_helper->setUsertslkImage(face, {60, 72}, "game_old", portrait);
    EXPECT_EQ(portrait.children().size(), 10u);
    EXPECT_EQ(portrait.child(10009)->position().y, 72);
    running.pass(5);
    EXPECT_TRUE(portrait.children().empty());
    EXPECT_THAT(warnings, testing::IsEmpty());
}

TEST_F(helper, goes_on_with_a_package_where_it_was_cut_off) {
    const std::string package(400'000, 'p');
    hall.answer("/update.zip", [&](auto&) { return web_reply{package}; });
    std::vector<bool> outcomes;
    std::vector<double> percents;
    auto download = [&] {
        g_script_helper->download_zip(hall.url("/update.zip"), "update.zip",
                                      {[&](double percent) { percents.push_back(percent); },
                                       [&](bool complete) { outcomes.push_back(complete); }});
        running.pass(0.1);
    };

    // The first try breaks off midway, the second is refused with a body of its own, and the third
    // goes on from what the first one saved.
    hall.spoil("/update.zip", {.cut = true});
    download();
    hall.spoil("/update.zip", {.status = 503, .body = "busy"});
    download();
    hall.spoil("/update.zip");
    download();
    EXPECT_EQ(outcomes, (std::vector{false, false, true}));
    EXPECT_THAT(hall.asked().back().range, testing::StartsWith("bytes=2999")) << "some has come twice";
    // Collected over all three tries, so a later try must not begin again at 0.
    EXPECT_TRUE(std::ranges::is_sorted(percents));
    EXPECT_EQ(percents.back(), 100);
    // Equal to the last byte, so the body "busy" of the refusal did not get into the file.
    EXPECT_EQ(files().read((folder / "update.zip").string()), package);

    // A download that is cancelled reports no outcome at all, not even false, however long one
    // waits.
    hall.spoil("/update.zip", {.withheld = true});
    download();
    g_script_helper->download_cancel();
    running.pass(16);
    EXPECT_EQ(outcomes.size(), 3u);
}

TEST_F(helper, unpacks_an_archive_over_several_frames) {
    const std::string large(1'500'000, 'x');
    // Includes an entry for a folder, which has a name ending in a slash and no content, and two
    // files of 1.5 million bytes to fill more than one frame.
    pack({{"a.json", "{}"}, {"pictures/", ""}, {"pictures/b.png", large}, {"pictures/c.png", large}});
    EXPECT_EQ(unpack(), true);
    EXPECT_EQ(files().read((folder / "updateGame/a.json").string()), "{}");
    EXPECT_EQ(files().read((folder / "updateGame/pictures/c.png").string()), large);
}

TEST_F(helper, refuses_an_archive_that_would_write_elsewhere) {
    // One climbs out directly, one goes down a level and then up two, and one starts at the root.
    for (const char* name : {"../settings", "a/../../settings", "/settings"}) {
        pack({{"a.json", "{}"}, {name, "stolen"}});
        EXPECT_EQ(unpack(), false) << name;
        // The harmless entry is missing too: one bad name keeps the whole archive from being
        // written.
        EXPECT_FALSE(std::filesystem::exists(folder / "updateGame/a.json"));
    }
}

TEST_F(helper, tells_a_damaged_archive_from_a_whole_one) {
    write("update.zip", "PK, but no more");
    EXPECT_EQ(unpack(), false);

    pack({{"a.json", std::string(100, 'a') + "some text that does not pack well"}});
    std::string bytes = *read_whole((folder / "update.zip").string());
    // An entry's head of 30 bytes and a name of 6 put the packed data at 36, so this flips one bit
    // inside the data and leaves the structure whole.
    bytes[45] ^= 1;
    write("update.zip", bytes);
    EXPECT_EQ(unpack(), false);
}

TEST_F(helper, gives_an_entry_no_memory_for_what_it_only_claims) {
    // The highest use so far, in KiB on Linux. It can't fall, so the test looks at its growth.
    const auto most_kib = [] {
        rusage used{};
        ::getrusage(RUSAGE_SELF, &used);
        return used.ru_maxrss;
    };
    // The four bytes put in are 0x19000000 with the lowest first, which is 419430400. The real
    // content is still 100 letters.
    std::string bytes = zip_of({{"a", std::string(100, 'a')}});
    // The unpacked size, in the entry's head and in the directory: 400 MiB.
    for (const std::size_t at : {std::size_t(22), bytes.find("PK\1\2") + 24})
        bytes.replace(at, 4, "\0\0\0\x19", 4);
    write("update.zip", bytes);
    // Taken after the archive is built, so that its own making does not count.
    const auto before = most_kib();
    EXPECT_EQ(unpack(), false);
    // Taking the claim at its word would need 409600 KiB, far above this limit.
    EXPECT_LT(most_kib() - before, 50'000);
}

}  // namespace
}  // namespace lumora
