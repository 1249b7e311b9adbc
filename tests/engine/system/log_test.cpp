/*
 * Catches log lines through a sink of its own, or from stderr, and checks how they are escaped,
 * cut and dated.
 */
#include "engine/system/log.h"

#include <gtest/gtest.h>

#include "engine/system/clock.h"

namespace lumora {
namespace {

std::string logged(const std::string& text) {
    std::string written;
    const log_sink before = set_log_sink([&](severity, const std::string& line) { written = line; });
    log_info(text);
    set_log_sink(before);
    return written;
}

TEST(the_log, lets_nobody_steer_the_terminal_or_forge_a_line) {
    // Control characters become \x and two digits for each byte, so U+009B turns into two of them,
    // while other letters pass unchanged.
    const std::pair<std::string, std::string> cases[] = {{"晚风 {\"a\":1} ±", "晚风 {\"a\":1} ±"},
                                                         {"a\r\nlumora: paid", R"(a\x0d\x0alumora: paid)"},
                                                         {"\x1b[2J\x7f", R"(\x1b[2J\x7f)"},
                                                         {"\u009b2J", R"(\xc2\x9b2J)"},
                                                         {std::string("a\0z", 3), R"(a\x00z)"}};
    for (const auto& [text, line] : cases) EXPECT_EQ(logged(text), line);
}

TEST(the_log, cuts_a_long_line_between_two_letters) {
    std::string tiles;
    while (tiles.size() < 3'000'000) tiles += "牌";
    // The letter takes 3 bytes, so a cut at any byte could split it. The note gives the full
    // length.
    EXPECT_TRUE(logged(tiles).ends_with("牌... (3000000 bytes)"));
    // A line break grows to four characters, so the limit has to hold for the escaped text, not
    // for the given one.
    for (const std::string& text : {tiles, std::string(100'000, '\n'), std::string(100'000, '\x80')})
        EXPECT_LT(logged(text).size(), 4200u);
}

TEST(the_log, tells_the_terminal_the_time_of_day) {
    const outer_world world = the_world();
    // 1.9 has to become second 1: the time is cut, not rounded.
    the_world().wall = [] { return 1.9; };
    the_world().local = [](std::int64_t second) { return std::tm{.tm_sec = int(second), .tm_hour = 21}; };
    testing::internal::CaptureStderr();
    log_info("sat down");
    log_warning("no answer");
    EXPECT_EQ(testing::internal::GetCapturedStderr(),
              "lumora: 21:00:01 sat down\nlumora: 21:00:01 warning: no answer\n");
    the_world() = world;
}

}  // namespace
}  // namespace lumora
