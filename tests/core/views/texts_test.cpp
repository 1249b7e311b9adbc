/*
 * Checks how names, coins, distances and lists are turned into text for the screen. Widths are
 * given in multiples of one measured letter, so the results do not hang on the font.
 */
#include "core/views/texts.h"

#include "with_client.h"

namespace lumora {
namespace {

using texts = with_engine;

TEST_F(texts, names_are_cut_to_their_room) {
    const float letter = measure_text("牌", {.size = 20}).width;
    EXPECT_EQ(api_set_StringWithEllipsis("阿 晴", 10 * letter, 20), "阿 晴");
    EXPECT_EQ(api_set_StringWithEllipsis("阿\n晴", 10 * letter, 20), "阿 晴");
    EXPECT_EQ(api_set_StringWithEllipsis("麻将大师赛", 3.5f * letter, 20), "麻将..");
    // The dots are returned even where they do not fit themselves.
    EXPECT_EQ(api_set_StringWithEllipsis("麻", 1, 20), "..");

    label into;
    // With true the dots are left off, yet their room stays reserved: 3.5 letters would hold
    // three, and two remain.
    api_show_StringWithEllipsis(into, "麻将大师赛", 20, 3.5f * letter, true);
    EXPECT_EQ(into.text(), "麻将");
    // A line breaks once it has passed the width, so 2.5 letters of room give three to a line, and
    // the last line ends in a break too.
    api_show_string_newline(into, "一二三四五六", 20, 2.5f * letter);
    EXPECT_EQ(into.text(), "一二三\n四五六\n");
}

TEST_F(texts, letters_without_a_width_do_not_make_a_name_endless) {
    std::string name = "阿晴";
    // These add bytes but no width, so a cut by width alone would keep all 300,000.
    for (int i = 0; i < 300'000; ++i) name += "\u200b";
    const std::string shown = api_set_StringWithEllipsis(name, 200, 20);
    EXPECT_TRUE(shown.starts_with("阿晴") && shown.ends_with(".."));
    EXPECT_LT(shown.size(), 2000u);
}

TEST_F(texts, a_name_in_a_sentence_is_one_short_line) {
    for (const auto& [name, shown] : std::initializer_list<std::pair<const char*, const char*>>{
             {"阿海", "阿海"},
             {"一二三四五六七八", "一二三四五六七八"},
             {"一二三四五六七八九", "一二三四五六七.."},
             {"\u202e阿\u200b海\u2066", "阿海"},
             {"阿\u2028海\r", "阿 海 "},
             {"👨\u200d👩", "👨\u200d👩"}})
        EXPECT_EQ(name_in_sentence(name), shown);
    // A limit of 5 leaves four letters and the dots, just as nine letters above became seven and
    // the dots.
    EXPECT_EQ(name_in_sentence("桂姨的小茶馆", 5), "桂姨的小..");
}

TEST_F(texts, coins_are_shown_as_players_read_them) {
    for (auto [count, text] : std::initializer_list<std::pair<double, const char*>>{
             {99999, "99999"}, {100000, "10.00万"}, {99999999, "10000.00万"}, {1e8, "1.00亿"}, {-3.7, "-3"}})
        EXPECT_EQ(format_coins(count), text);
    EXPECT_EQ(format_distance(999.996), "1000.00m");
    EXPECT_EQ(format_distance(1234), "1.23km");
    EXPECT_EQ(api_split_string("1,,2,", ","), (std::vector<std::string>{"1", "2"}));
}

}  // namespace
}  // namespace lumora
