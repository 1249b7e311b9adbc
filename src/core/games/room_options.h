// What a room's rules can be: for each key of `gameInfo` the values that travel and the texts that show them.
// The panels of the create-room dialog offer lists in their order and keyed entries by name; rule texts and
// results turn values back into text. Values that mean "off" differ: 1 for qingYiSe, shiSanYao and gangKai,
// 0 for the others.
#pragma once

namespace lumora {

struct room_option {
    int value;
    const char* name;
};

namespace gt {

// The entry with that value, or null.
template <class Table>
constexpr auto getConfigByValue(int value, const Table& table) -> decltype(std::data(table)) {
    for (const auto& entry : table)
        if (entry.value == value) return &entry;
    return nullptr;
}

}  // namespace gt

// Check boxes.
namespace OPEN_C {
enum : int { CLOSE = 0, OPEN = 1, MA_SCORE = 2 };
}

// ---- `round`, `peopleNum`, `auto`, `autoReady`

struct round_option {
    int value;
    int round;
    int cardNum;  // room cards that the room costs
};
inline constexpr round_option _MJ_ROUND_CONFIG[] = {{1, 8, 1}, {2, 16, 2}};

struct player_option {
    int value;
    int player;
};
inline constexpr player_option _MJ_PLAYER_CONFIG[] = {{1, 4}, {0, 3}, {2, 2}};

namespace __TUOGUAN_CONFIG {  // seconds until the server plays for a player
inline constexpr room_option NO_OPEN{0, "无托管"};
inline constexpr room_option BET1{10, "10秒托管"};
inline constexpr room_option BET2{15, "15秒托管"};
inline constexpr room_option BET3{30, "30秒托管"};
inline constexpr room_option BET4{45, "45秒托管"};
inline constexpr room_option BET5{60, "60秒托管"};
}  // namespace __TUOGUAN_CONFIG

inline constexpr int __AUTO_READY_TIME = 8;  // seconds

// ---- `guiMode`: wild tiles

inline constexpr room_option _GUI_PAI_CONFIG[] = {
    {0, "无鬼"}, {1, "红中鬼"}, {2, "白板鬼"}, {3, "翻鬼"}, {4, "双鬼"}};
inline constexpr auto& _GUI_PAI_TDH_CONFIG = _GUI_PAI_CONFIG;
inline constexpr room_option _GUI_PAI_2TDH_CONFIG[] = {{0, "无鬼"}, {2, "白板鬼"}, {3, "翻鬼"}, {4, "双鬼"}};
inline constexpr auto& _GUI_PAI_100TDH_CONFIG = _GUI_PAI_2TDH_CONFIG;

namespace _GUIPAI_CONFIG {  // `wuGui`: the bonus for a hand without wild tiles
inline constexpr room_option NO_OPEN{0, "不开启"};
inline constexpr room_option SHUANG_BEI{1, "无鬼双倍"};
inline constexpr room_option JIANG_MA{2, "无鬼奖2马"};
}  // namespace _GUIPAI_CONFIG

// ---- `maMode`, `maLocationType`, `maScoreType`: horses

inline constexpr room_option _HORSE_CONFIG[] = {{0, "无马"}, {4, "4马"},   {6, "6马"},
                                                {8, "8马"},  {10, "10马"}, {99, "爆炸马"}};
inline constexpr room_option _HORSE_pos_CONFIG[] = {{0, "无马"}, {4, "4马"},   {6, "6马"},
                                                    {8, "8马"},  {10, "10马"}, {100, "数字马"}};
inline constexpr room_option _HORSE_zj_CONFIG[] = {
    {4, "4马"}, {6, "6马"}, {8, "8马"}, {10, "10马"}, {100, "数字马"}};

// Sent in place of the number horse when the extra award is ticked.
inline constexpr room_option _HORSE_pos_BOOM_CONFIG{101, "中二再奖"};

inline constexpr room_option _HORSE_POS_CONFIG[] = {{0, "位置马"}, {1, "159马"}};

namespace _MJ_MA_SCORE {
enum : int { DI = 0, COMMOND = 2 };  // DI: a horse counts as the base score does
}

// ---- multipliers

namespace _QINGYISE_CONFIG {
inline constexpr room_option NO_OPEN{1, "不开启"};
inline constexpr room_option BET2{2, "清一色2倍"};
inline constexpr room_option BET4{4, "清一色4倍"};
inline constexpr room_option BET6{6, "清一色6倍"};
}  // namespace _QINGYISE_CONFIG

namespace _SHISANYAO_CONFIG {
inline constexpr room_option NO_OPEN{1, "不开启"};
inline constexpr room_option BET2{2, "十三幺2倍"};
inline constexpr room_option BET4{4, "十三幺4倍"};
inline constexpr room_option BET6{6, "十三幺6倍"};
}  // namespace _SHISANYAO_CONFIG

namespace _GANGSHANGKAIHUA_CONFIG {
inline constexpr room_option NO_OPEN{1, "不开启"};
inline constexpr room_option BET2{2, "杠上开花2倍"};
inline constexpr room_option BET4{4, "杠上开花4倍"};
inline constexpr room_option BET6{6, "杠上开花6倍"};
}  // namespace _GANGSHANGKAIHUA_CONFIG

namespace _HAOHUAQIDUI_CONFIG {
inline constexpr room_option NO_OPEN{0, "不开启"};
inline constexpr room_option BET2{2, "豪华七对2倍"};
inline constexpr room_option BET4{4, "豪华七对4倍"};
}  // namespace _HAOHUAQIDUI_CONFIG

inline constexpr int _QIDUI_BEISHU = 2;
inline constexpr int _QIDUI_2TDH_BEISHU = 2;
inline constexpr int _QINGYISE_2TDH_BEISHU = 4;
inline constexpr int _QIDUI_100TDH_BEISHU = 2;
inline constexpr int _QINGYISE_100TDH_BEISHU = 4;

// ---- Dou Dizhu

namespace _DDZ_GAME_TYPE {  // `wanfa`
inline constexpr room_option CLASSIC{0, "经典斗地主"};
inline constexpr room_option TWO{1, "二人斗地主"};
}  // namespace _DDZ_GAME_TYPE

inline constexpr room_option _DDZ_BOOM_CONFIG[] = {
    {0, "三炸封顶"}, {1, "四炸封顶"}, {2, "五炸封顶"}};  // `maxBomb`

// ---- Chu Dadi

inline constexpr room_option _CCD_OUT_TYPE_CONFIG[] = {{0, "软锄"}, {1, "硬锄"}};            // `chuFa`
inline constexpr room_option _CCD_OUT_FIRST_CONFIG[] = {{0, "方块3先出"}, {1, "赢家先出"}};  // `priority`
inline constexpr room_option _CCD_CAL_CONFIG[] = {{0, "一家赢"}, {1, "互相计算"}};           // `calculate`

inline constexpr int _CCD_8CARD_BEISHU = 2;   // `baZhang`
inline constexpr int _CCD_10CARD_BEISHU = 3;  // `shiZhang`
inline constexpr int _CCD_13CARD_BEISHU = 4;  // `shiSanZhang`
inline constexpr int _CCD_4NUM_BEISHU = 2;    // `siTiaoZaiShou`
inline constexpr int _CCD_2CARD1_BEISHU = 2;  // `erZaiShou` for the two of spades alone: sent with 10 added
inline constexpr int _CCD_2CARD2_BEISHU = 2;  // `erZaiShou` for any two

}  // namespace lumora
