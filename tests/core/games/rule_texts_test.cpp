/*
 * Checks the texts that describe a room's rules to players. Most cases are rows of one table: a
 * game id and the rules as JSON go through game_rules::parse() and getRoomInfoStr(), and the whole
 * line must match, wording and order included. The tests after it cover the list form of the
 * texts, the answers for unknown codes and the differing values that mean off.
 */
#include "core/games/rule_texts.h"

#include <gmock/gmock.h>

#include "core/games/catalogue.h"
#include "core/games/room_options.h"

namespace lumora {

using namespace GAME_IDS;

// One row of the table: what it shows, the game, its rules as JSON and the line expected.
struct told {
    const char* what;
    int game_id;
    const char* gameInfo;
    const char* line;
};

// GoogleTest prints a parameter through this operator, so a failing row is named by its
// description. It must stay in the namespace of told to be found.
std::ostream& operator<<(std::ostream& out, const told& room) { return out << room.what; }

class room_info_line : public testing::TestWithParam<told> {};

TEST_P(room_info_line, says) {
    const auto& [what, game_id, gameInfo, line] = GetParam();
    EXPECT_EQ(gt::getRoomInfoStr(game_id, game_rules::parse(gameInfo)), line);
}

// The order of the line is fixed by the code, not by the JSON. The same code reads differently by
// game: "round":1 gives 8 rounds for HZGMJ and 10 for DDZ. A missing rule is mostly left out,
// while a missing number of players reads as 4 here. Being absent also differs from being off:
// "auto":0 is spelled out for HZGMJ, but a row without "auto" says nothing. Rules that fail to
// parse leave the name and the 4 players.
INSTANTIATE_TEST_SUITE_P(
    rules, room_info_line,
    testing::Values(
        told{"Luoding", HZGMJ, R"({"round":1,"peopleNum":0,"guiMode":1,"maMode":8,"auto":0})",
             "罗定红中鬼 8局 3人 红中鬼 8马 无托管"},
        told{
            "every mahjong rule in its order", TDHMJ,
            R"({"gpsLimit":1,"ipLimit":1,"disableSticker":1,"autoReady":8,"auto":15,"gangKai":2,"luoDi12Zhang":1,
                 "liuJuGang":1,"jieJieGao":1,"maMode":101,"maScoreType":0,"guiMode":4,"gangBaoChengBao":1,
                 "qiangGangChengBao":1,"haoHuaQiDui":2,"shiSanYao":4,"qingYiSe":6,"qiDui":2,"genZhuang":1,
                 "shiBaLuoHan":0,"diHu":3,"tianHu":5,"wuGui":2,"noFeng":1,"peopleNum":2,"round":2})",
            "推倒胡 16局 2人 不带风 无鬼奖2马 天胡5倍 地胡3倍 十八罗汉0倍 跟庄 七对2倍 清一色6倍 十三幺4倍 "
            "豪华七对2倍 抢杠承包 杠爆承包 双鬼 马跟底 数字马 中二再奖 节节高\n首局不累加 流局算杠 "
            "12张落地承包 "
            "杠上开花2倍 15秒托管 自动准备 禁止发表情 同IP禁入 防作弊"},
        told{"what is off", TDHMJ,
             R"({"qingYiSe":1,"shiSanYao":1,"gangKai":1,"haoHuaQiDui":0,"qiDui":0,"genZhuang":0,"wuGui":0,
                 "maScoreType":2,"jieJieGao":0,"autoReady":0,"ipLimit":0})",
             "推倒胡 4人"},
        told{"horses with a position", TDHMJ, R"({"maMode":6,"maLocationType":1})", "推倒胡 4人 6马 159马"},
        told{"no horses, no position", TDHMJ, R"({"maMode":0,"maLocationType":1})", "推倒胡 4人 无马"},
        told{"number horses have none", TDHMJ, R"({"maMode":100,"maLocationType":0})", "推倒胡 4人 数字马"},
        told{"coin push-down has other horses", TDH_COIN, R"({"maMode":100})", "推倒胡 4人"},
        told{"Dou Dizhu", DDZ,
             R"({"round":1,"wanfa":0,"maxBomb":2,"hasLaizi":1,"auto":30,"autoReady":8,"gpsLimit":1})",
             "斗地主 10局 3人 经典斗地主 五炸封顶 癞子玩法 30秒托管 防作弊"},
        told{"Dou Dizhu for two", DDZ, R"({"round":0,"wanfa":1,"hasLaizi":0})",
             "斗地主 5局 2人 二人斗地主 无癞子"},
        told{
            "Chu Dadi", CDD,
            R"({"round":1,"peopleNum":1,"chuFa":1,"baZhang":2,"shiZhang":3,"shiSanZhang":4,"erZaiShou":12,
                 "siTiaoZaiShou":2,"priority":0,"calculate":1,"disableSticker":1,"autoReady":8,"auto":10})",
            "锄大地 8局 4人 硬锄 八张起二炒 十张起三炒 十三张四炒 黑桃2在手2倍 4条在手2倍 方块3先出 互相计算 "
            "禁止发表情 自动准备 10秒托管"},
        told{"any two in hand", CDD, R"({"erZaiShou":2})", "锄大地 4人 有2在手2倍"},
        told{"no such two", CDD, R"({"erZaiShou":25})", "锄大地 4人"},
        told{"a game without rules", WUZIQI, R"({"round":1})", "五子棋"},
        told{"rules that do not parse", HZGMJ, "{", "罗定红中鬼 4人"}));

TEST(rule_texts, join_steps_with_a_comma_where_only_one_line_fits) {
    // The last argument swaps the line break inside a text for a comma. The long mahjong row above
    // shows the same rule with its line break.
    const auto texts = gt::getTableMj(game_rules::parse(R"({"jieJieGao":2})"), HZGMJ, true);
    EXPECT_THAT(texts, testing::ElementsAre("4人", "节节高,首局累加"));
}

TEST(rule_texts, have_a_word_for_codes_they_do_not_know) {
    // Codes in the tables and codes outside them both get an answer: 7 falls back to 4 rounds, and
    // -1 to the lowest table type. For horses the fallback depends on the game, as 99 is empty for
    // TDHMJ but has a text for HZGMJ.
    EXPECT_EQ(gt::getRoundNum(4), 32);
    EXPECT_EQ(gt::getRoundNum(7), 4);
    EXPECT_EQ(gt::getTableType(5), "宗师场");
    EXPECT_EQ(gt::getTableType(-1), "新手场");
    EXPECT_EQ(gt::getGuiModelStr({}), "无鬼");
    EXPECT_EQ(gt::getMaModelStr(TDHMJ, 99), "");
    EXPECT_EQ(gt::getMaModelStr(HZGMJ, 99), "爆炸马");
}

TEST(room_options, switch_off_with_different_values) {
    // Off is 1 for one rule and 0 for another, so a rule can't be tested for off by comparing it
    // with zero.
    EXPECT_EQ(_QINGYISE_CONFIG::NO_OPEN.value, 1);
    EXPECT_EQ(_HAOHUAQIDUI_CONFIG::NO_OPEN.value, 0);
    // A code that a table doesn't list yields a null pointer, which callers must check for.
    EXPECT_EQ(gt::getConfigByValue(1, _GUI_PAI_2TDH_CONFIG), nullptr);  // no red dragons there
    EXPECT_EQ(gt::getConfigByValue(101, _HORSE_pos_CONFIG), nullptr);
}

}  // namespace lumora
