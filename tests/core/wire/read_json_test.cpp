/*
 * Checks how loosely typed answers of servers are read: usable values are converted, wrong ones
 * give the fallback and a line in the log, and no secret gets into that line. The fixture catches
 * the log in a string, which the tests compare. The last test feeds damaged text straight to the
 * parser.
 */
#include "core/wire/read_json.h"

#include <gtest/gtest.h>

#include <nlohmann/json.hpp>

#include "core/wire/reading_of.h"
#include "engine/system/log.h"

namespace lumora {

using nlohmann::json;

class read_json : public testing::Test {
protected:
    // The sink writes into a member of this fixture, so the old one has to be back before the
    // fixture is destroyed.
    void TearDown() override { set_log_sink(std::move(before)); }

    std::string logged;
    // Declared after the string it writes to, which is thus built first.
    log_sink before = set_log_sink([this](severity, const std::string& line) { logged += line + "\n"; });
};

TEST_F(read_json, takes_numbers_as_they_come) {
    const json from =
        json::parse(R"({"n":7,"text":"7","f":7.9,"e":"7.0","yes":true,"none":null,"no":false,"":""})");
    // Fractions are cut, so 7.9 gives 7, and text with a number in it counts as that number.
    for (const char* key : {"n", "text", "f", "e"}) EXPECT_EQ(read_int(from, key), 7) << key;
    EXPECT_EQ(read_text(from, "n"), "7");
    EXPECT_EQ(read_int(from, "yes"), 1);
    // Null, false, a missing key and empty text all give the fallback without a log line, whereas
    // true counts as 1.
    for (const char* key : {"none", "no", "absent", ""}) EXPECT_EQ(read_int(from, key, 5), 5) << key;
    EXPECT_TRUE(read_bool(from, "text"));
    EXPECT_FALSE(read_bool(from, "no", true));
    EXPECT_EQ(logged, "");
}

TEST_F(read_json, logs_what_is_wrong_and_goes_on) {
    const json from =
        json::parse(R"({"a":"seven","b":[1],"c":99999999999,"d":1e300,"e":"nan","f":18446744073709551615})");
    for (const char* key : {"a", "b", "c", "d", "e", "f"}) {
        logged.clear();
        EXPECT_EQ(read_int(from, key, -1), -1) << key;
        EXPECT_NE(logged.find(key), std::string::npos) << key;
    }
    EXPECT_TRUE(read_list(from, "a").empty());
    EXPECT_TRUE(read_object(from, "b").empty());
    // An array in place of the object gives the fallback and does not throw.
    EXPECT_EQ(read_int(json::array({1}), "a", 3), 3);
}

TEST_F(read_json, keeps_secrets_out_of_the_log) {
    read_text(json{{"token", {"hush"}}}, "token");
    read_int(json{{"sid", "hush"}}, "sid");
    for (const char* text : {R"({"sid":"hush"})", R"( [{"sid":"hush"}])", R"({"sid":"hush)", "/pay?sid=hush"})
        read_object(json{{"data", text}}, "data");
    // Without a logged line the search for the secret would succeed for nothing.
    EXPECT_NE(logged, "");
    EXPECT_EQ(logged.find("hush"), std::string::npos);
}

TEST_F(read_json, names_the_answer_and_what_was_expected_of_it) {
    const json from = {{"data", {{"num", 7}}}, {"num", "seven"}};
    const reading_of whole("request_taskinfo_event");
    read_list(from, "data");
    {
        // The inner name holds until the end of its block; after that the outer one is used again.
        const reading_of part("frame 20007");
        read_int(from, "num");
    }
    read_object(from, "num");
    EXPECT_EQ(logged,
              "json: data of request_taskinfo_event is object, expected array\n"
              "json: num of frame 20007 is \"seven\", expected integer\n"
              "json: num of request_taskinfo_event is \"seven\", expected object\n");
}

TEST(answers_of_servers, survive_half_a_letter_and_what_people_type) {
    // Half of a surrogate pair becomes one replacement mark, and so does a letter cut off after
    // two bytes. A whole pair survives, an escaped backslash before ud83d is plain text, and raw
    // control characters are accepted.
    const std::pair<const char*, const char*> cases[] = {
        {R"("a\ud83d")", "a\uFFFD"},
        {R"("\ude00b")", "\uFFFDb"},
        {R"("\ud83d\ud83d\ude00")", "\uFFFD😀"},
        {R"("\\ud83d\ud83d")", "\\ud83d\uFFFD"},
        {"\"牌\xe5\x8f\"", "牌\uFFFD"},
        {"\"\x8b牌\"", "\uFFFD牌"},
        {"\"牌\xe5\x8f\\ud83d\tb\"\n", "牌\uFFFD\uFFFD\tb"},
        {"\"a\n\\\"\x01\"", "a\n\"\x01"},
    };
    for (const auto& [sent, read] : cases) EXPECT_EQ(parse_json(sent, "a name").value_or(""), read) << sent;
}

}  // namespace lumora
