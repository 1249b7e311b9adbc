/*
 * Turns a room's rules into short texts, and codes into names and counts. getRoomInfoTable picks
 * the table function by the family of the game, and each of these runs a speaker over the rules,
 * whose calls append texts in the order they are made. Reordering those calls therefore reorders
 * what players read. The small converters at the end accept a missing code and answer it with a
 * default or an empty text.
 */
#include "core/games/rule_texts.h"

#include "core/app/kinds.h"
#include "core/games/catalogue.h"
#include "core/games/room_options.h"

namespace lumora::gt {

namespace {

// Collects texts in the order in which they are said; a rule without a text says nothing.
class speaker {
public:
    explicit speaker(const game_rules& rules) : rules(rules) {}

    // Dropping empty texts here lets callers pass the result of a failed lookup without testing
    // it.
    void say(std::string text) {
        if (!text.empty()) said.push_back(std::move(text));
    }
    void set(const char* key, const char* text) {
        if (rules.value(key) != 0) say(text);
    }
    // A missing key reads as the threshold itself, which is not above it, so it stays silent.
    void above(int least, const char* key, const char* text) {
        if (rules.value(key, least) > least) say(text);
    }
    // A missing key equals no value, not even 0, so this can announce a rule whose code is 0,
    // which set cannot.
    void equals(const char* key, int value, const char* text) {
        if (rules.find(key) == value) say(text);
    }
    void choose(const char* key, const char* when_0, const char* otherwise) {
        if (const auto value = rules.find(key)) say(*value == 0 ? when_0 : otherwise);
    }
    // Speaks any number that is present, 0 included. Where a low value means "off", the caller has
    // to test it first or use times_above.
    void times(const char* key, const char* name) {
        if (const auto value = rules.find(key)) say(name + std::to_string(*value) + "倍");
    }
    void times_above(int least, const char* key, const char* name) {
        if (rules.value(key, least) > least) times(key, name);
    }
    // A value that the table lacks is passed over in silence, like a missing key.
    template <class Table>
    void name(const char* key, const Table& table) {
        const auto value = rules.find(key);
        if (const auto entry = value ? getConfigByValue(*value, table) : nullptr) say(entry->name);
    }

    // Said alike by all families, though not in the same order.
    void size(int rounds, int players) {
        // The rounds are said only if the rules carry them, but the seats are said regardless, so
        // a default count can appear there.
        if (rules.has("round")) say(std::to_string(rounds) + "局");
        say(std::to_string(players) + "人");
    }
    void automatic_play() {
        const auto seconds = rules.find("auto");
        if (seconds) say(*seconds == 0 ? "无托管" : std::to_string(*seconds) + "秒托管");
    }
    void automatic_ready() { set("autoReady", "自动准备"); }
    void no_stickers() { equals("disableSticker", 1, "禁止发表情"); }
    void who_may_enter() {
        above(0, "ipLimit", "同IP禁入");
        above(0, "gpsLimit", "防作弊");
    }

    // A reference, so the rules must outlive the speaker.
    const game_rules& rules;
    rule_texts said;
};

std::string name_of(const room_option* entry) { return entry ? entry->name : ""; }

// For a game with horse positions, maMode 6 says "6马" and then the maLocationType text. 101 says
// "数字马" and then "中二再奖", with no position. 0 says just "无马".
void say_horses(speaker& say, int game_id) {
    const auto horses = say.rules.find("maMode");
    if (!horses) return;
    say.say(getMaModelStr(game_id, horses));
    if (!isHorsePosType(game_id)) return;
    if (*horses == _HORSE_pos_BOOM_CONFIG.value) say.say(_HORSE_pos_BOOM_CONFIG.name);
    // Positions go with a counted number of horses: the number horse, 100 and 101, is shut out by
    // the upper bound, and an unlisted count such as 7 by the table.
    const bool placed = *horses > 0 && *horses < 100 && getConfigByValue(*horses, _HORSE_pos_CONFIG);
    if (placed) say.name("maLocationType", _HORSE_POS_CONFIG);
}

void say_steps(speaker& say, bool one_line) {
    const int steps = say.rules.value("jieJieGao");
    if (steps <= 0) return;
    const std::string how = steps == 1 ? "首局不累加" : "首局累加";
    say.say((one_line ? "节节高," : "节节高\n") + how);
}

// One key carries two rules: 2 means any two in hand at 2倍, while 12 means the two of spades
// alone, at 12 - 10 = 2倍. A missing key reads as 0 and says nothing.
void say_twos(speaker& say) {
    const int twos = say.rules.value("erZaiShou");
    if (twos >= 1 && twos <= 9) say.say("有2在手" + std::to_string(twos) + "倍");
    if (twos >= 10 && twos <= 19) say.say("黑桃2在手" + std::to_string(twos - 10) + "倍");
}

}  // namespace

std::string getRoomInfoStr(int game_id, const game_rules& rules) {
    std::string line = getNameByGameID(game_id);
    for (const std::string& text : getRoomInfoTable(game_id, rules)) line += " " + text;
    return line;
}

rule_texts getRoomInfoTable(int game_id, const game_rules& rules) {
    if (isMjGame(game_id)) return getTableMj(rules, game_id);
    if (isDDZGame(game_id)) return getTableDDZ(rules);
    if (isCDDGame(game_id)) return getTableCDD(rules);
    return {};
}

rule_texts getTableMj(const game_rules& rules, int game_id, bool one_line) {
    speaker say(rules);
    say.size(getRoundNum(rules.find("round")), getPlayerNumByIndex(rules.find("peopleNum")));
    say.choose("noFeng", "带风", "不带风");
    say.equals("wuGui", _GUIPAI_CONFIG::SHUANG_BEI.value, _GUIPAI_CONFIG::SHUANG_BEI.name);
    say.equals("wuGui", _GUIPAI_CONFIG::JIANG_MA.value, _GUIPAI_CONFIG::JIANG_MA.name);
    say.times("tianHu", "天胡");
    say.times("diHu", "地胡");
    say.times("shiBaLuoHan", "十八罗汉");
    say.set("genZhuang", "跟庄");
    // Tested first because times would announce a 0 as "七对0倍".
    if (rules.value("qiDui") != 0) say.times("qiDui", "七对");
    // 1 is "off" for qingYiSe and shiSanYao. haoHuaQiDui uses 0 for that and its multipliers start
    // at 2, so the same threshold fits it.
    say.times_above(1, "qingYiSe", "清一色");
    say.times_above(1, "shiSanYao", "十三幺");
    say.times_above(1, "haoHuaQiDui", "豪华七对");
    say.set("qiangGangChengBao", "抢杠承包");
    say.set("gangBaoChengBao", "杠爆承包");
    say.name("guiMode", _GUI_PAI_CONFIG);
    // DI is 0, so the key must be present for this to be said; a room without maScoreType stays
    // silent.
    say.equals("maScoreType", _MJ_MA_SCORE::DI, "马跟底");
    say_horses(say, game_id);
    say_steps(say, one_line);
    say.equals("liuJuGang", 1, "流局算杠");
    say.equals("luoDi12Zhang", 1, "12张落地承包");
    say.times_above(1, "gangKai", "杠上开花");
    say.automatic_play();
    say.automatic_ready();
    say.no_stickers();
    say.who_may_enter();
    return say.said;
}

// Dou Dizhu has codes of its own: 0 plays 5 rounds and 1 plays 10, and seats follow from the kind.
room_size size_of_room(int game_id, const game_rules& rules) {
    if (!isDDZGame(game_id))
        return {getRoundNum(rules.find("round")), getPlayerNumByIndex(rules.find("peopleNum"))};
    // Missing keys read as 0 and give 5 rounds and 3 seats; round 1 with wanfa 1 gives 10 and 2.
    return {rules.value("round") == 1 ? 10 : 5, rules.value("wanfa") == _DDZ_GAME_TYPE::TWO.value ? 2 : 3};
}

rule_texts getTableDDZ(const game_rules& rules) {
    // No game id is passed in, and none is needed: DDZ and DDZ_COIN take the same branch in
    // size_of_room.
    const auto [rounds, players] = size_of_room(GAME_IDS::DDZ, rules);
    speaker say(rules);
    say.size(rounds, players);
    // The kinds are separate constants, so they are gathered into an array that can be searched.
    // It lasts until the call ends, by which time the text has been copied.
    say.name("wanfa", std::array{_DDZ_GAME_TYPE::CLASSIC, _DDZ_GAME_TYPE::TWO});
    say.name("maxBomb", _DDZ_BOOM_CONFIG);
    if (const auto wild = rules.find("hasLaizi")) say.say(*wild == 1 ? "癞子玩法" : "无癞子");
    say.automatic_play();
    say.no_stickers();
    say.who_may_enter();
    return say.said;
}

rule_texts getTableCDD(const game_rules& rules) {
    speaker say(rules);
    say.size(getRoundNum(rules.find("round")), getPlayerNumByIndex(rules.find("peopleNum")));
    say.name("chuFa", _CCD_OUT_TYPE_CONFIG);
    say.above(0, "baZhang", "八张起二炒");
    say.above(0, "shiZhang", "十张起三炒");
    say.above(0, "shiSanZhang", "十三张四炒");
    say_twos(say);
    say.times_above(0, "siTiaoZaiShou", "4条在手");
    say.name("priority", _CCD_OUT_FIRST_CONFIG);
    say.name("calculate", _CCD_CAL_CONFIG);
    say.no_stickers();
    say.automatic_ready();
    say.automatic_play();
    say.who_may_enter();
    return say.said;
}

// Codes 1 to 4 stand for 8, 16, 24 and 32 rounds; a missing code or one outside that range gives
// 4.
int getRoundNum(std::optional<int> round) { return round && *round >= 1 && *round <= 4 ? *round * 8 : 4; }

// A missing or unlisted level is shown as the first one.
std::string getTableType(std::optional<int> tableType) {
    static constexpr const char* levels[] = {"新手场", "初级场", "中级场", "高级场", "大师场", "宗师场"};
    return tableType && *tableType >= 0 && *tableType < std::ssize(levels) ? levels[*tableType] : levels[0];
}

// The code is not a head count: 1 means 4 players, 0 means 3 and 2 means 2. Anything else gives 4.
int getPlayerNumByIndex(std::optional<int> peopleNum) {
    const auto entry = peopleNum ? getConfigByValue(*peopleNum, _MJ_PLAYER_CONFIG) : nullptr;
    return entry ? entry->player : 4;
}

std::string getGuiModelStr(std::optional<int> guiMode) {
    const auto entry = guiMode ? getConfigByValue(*guiMode, _GUI_PAI_CONFIG) : nullptr;
    return entry ? entry->name : _GUI_PAI_CONFIG[0].name;
}

// The two horse tables differ in their last entry: 99 has a name only for games without horse
// positions, 100 only for those with them. 101 is in neither, so it is named here as the number
// horse, and say_horses adds the extra award.
std::string getMaModelStr(int game_id, std::optional<int> maMode) {
    if (!maMode) return "";
    if (!isHorsePosType(game_id)) return name_of(getConfigByValue(*maMode, _HORSE_CONFIG));
    if (*maMode == _HORSE_pos_BOOM_CONFIG.value) return "数字马";
    return name_of(getConfigByValue(*maMode, _HORSE_pos_CONFIG));
}

std::string PAY_TYPE_NAME_FUN(int payType) {
    switch (payType) {
        case PAY_TYPE_CONFIG::creater: return "房主支付";
        case PAY_TYPE_CONFIG::aa: return "AA支付";
        case PAY_TYPE_CONFIG::club: return "群主支付";
        default: return "";
    }
}

}  // namespace lumora::gt
