/*
 * Builds the table of rows for each room-card game from small factories, one per row, which rest
 * on three builders for buttons, toggles and multipliers. rows_of_game() picks the list by game
 * id, and rule_choices then reads, checks and sends choices by it. Order within a list matters: a
 * row whose refusal asks about another row, or that refines another's member, stands after that
 * row. The conditions are plain function pointers, so their lambdas capture nothing and learn the
 * other choices through the rule_choices passed to them.
 */
#include "create_room/rule_rows.h"

#include "core/games/catalogue.h"
#include "core/games/room_options.h"
#include "create_room/rule_choices.h"

namespace lumora {

using namespace gt;
using std::to_string;

namespace {

using options = std::vector<row_option>;
using rows = std::vector<rule_row>;
using verdict = std::optional<objection>;

// Both also serve as choice numbers, in presets, objections and comparisons with choice(), so they
// have to equal 1 and 0, the numbers of a toggle's only option and of off.
constexpr int on = OPEN_C::OPEN, off = OPEN_C::CLOSE;
// Compared with the value of "horse_index", not with its choice number, so they must match the
// values in the horse tables.
constexpr int no_horse = 0, burst_horse = 99, number_horse = 100;

// ---- the three kinds

options listed(std::span<const room_option> table) {
    options all;
    for (const room_option& each : table) all.push_back({each.name, each.value});
    return all;
}

// The caption is made from the value and the entry's own name is ignored: value 2 with "倍" reads
// "2倍".
options in_units(std::initializer_list<room_option> table, const char* unit) {
    options all;
    for (const room_option& each : table) all.push_back({to_string(each.value) + unit, each.value});
    return all;
}

// The preset is a choice number counted from 1, not a value; left out, it means the first option.
rule_row buttons(const char* key, const char* node, const char* member, options all, int preset = 1) {
    return {.kind = row_kind::buttons,
            .key = key,
            .node = node,
            .member = member,
            .options = std::move(all),
            .preset = preset};
}

// `preset` says whether the toggle begins on, `while_off` what is sent while it is off. The two
// are independent, as off need not travel as 0.
rule_row toggle(const char* key, const char* node, const char* member, row_option option, int preset,
                int while_off = 0) {
    return {.kind = row_kind::toggle,
            .key = key,
            .node = node,
            .member = member,
            .options = {std::move(option)},
            .preset = preset,
            .off = while_off};
}

// Begins on, with the first entry of its list. The last argument gives only its value, which is
// sent while the row is off; its name is not used.
rule_row multiplier(const char* key, const char* node, const char* member, const char* caption,
                    const char* drop_down, options all, room_option while_off) {
    return {.kind = row_kind::multiplier,
            .key = key,
            .node = node,
            .member = member,
            .options = std::move(all),
            .preset = 1,
            .off = while_off.value,
            .caption = caption,
            .drop_down = drop_down};
}

// ---- what most games have

rule_row rounds(std::span<const round_option> table) {
    // The name ends in an open bracket, so eight rounds read "8局(", and the card count is kept
    // apart in the option.
    options all;
    for (auto& each : table) all.push_back({to_string(each.round) + "局(", each.value, each.cardNum});
    return buttons("round_select_index", "panel_round/select_round_", "round", all);
}

// Options are numbered after the filter, so the same choice can mean another head count in another
// game. players(3, 3) can yield only three-player entries.
rule_row players(int most = 4, int fewest = 2) {
    options all;
    for (auto& each : _MJ_PLAYER_CONFIG)
        if (each.player <= most && each.player >= fewest)
            all.push_back({to_string(each.player) + "人", each.value});
    return buttons("player_select_index", "panel_player/select_player_", "peopleNum", all);
}

rule_row trusteeship() {
    using namespace __TUOGUAN_CONFIG;
    rule_row row = multiplier("tuoguan_index", "select_tuoguan", "auto", "托管", "touch_tuoguan",
                              in_units({BET1, BET2, BET3, BET4, BET5}, "秒"), NO_OPEN);
    // Overrides the builder's preset of 1, so that a new room begins without it.
    row.preset = off;
    row.lists_while_off = false;
    return row;
}

// Appends the shared rows behind a game's own. The robots row is found by robots_key, and its
// preset, the first button, is zero robots; settle() puts it back there when robots aren't
// offered.
rows with_helpers(rows own) {
    own.push_back(trusteeship());
    own.push_back(
        toggle("auto_ready_index", "select_auto_ready", "autoReady", {"自动准备", __AUTO_READY_TIME}, off));
    own.push_back(buttons(robots_key, "panel_robote/select_player_", "robotUserNum",
                          {{"0人", 0}, {"1人", 1}, {"2人", 2}, {"3人", 3}}));
    return own;
}

// ---- mahjong: wild tiles

rule_row ghosts(std::span<const room_option> table) {
    // Begins with the second entry, so each table passed in needs at least two.
    return buttons("guipai_index", "panel_guipai/select_guipai_", "guiMode", listed(table), 2);
}

// Refuses while the value of "guipai_index" is 0, which is also what a game without that row
// reports. The empty objection has no text and turns the bonus off, since a reward for holding no
// ghosts means nothing when none are in play.
verdict needs_ghosts(const rule_choices& now, int) {
    return now.value("guipai_index") == 0 ? verdict(objection{}) : std::nullopt;
}

rule_row no_ghost_double(int preset) {
    const room_option bonus = _GUIPAI_CONFIG::SHUANG_BEI;
    rule_row row = toggle("wugui_index", "select_guipaibeishu", "wuGui", {bonus.name, bonus.value}, preset);
    row.refuses = needs_ghosts;
    return row;
}

rule_row no_ghost_bonus() {
    using namespace _GUIPAI_CONFIG;
    // Choice 1 doubles and choice 2 awards horses; the checks below rely on that order.
    rule_row row = multiplier("wugui_index", "select_guipaibeishu", "wuGui", "", "touch_guipai",
                              listed(std::array{SHUANG_BEI, JIANG_MA}), NO_OPEN);
    row.refuses = [](const rule_choices& now, int option) -> verdict {
        constexpr int doubled = 1;
        // Doubling depends on the ghosts alone. Only the other choice goes on to the horse checks,
        // where it falls back to doubling: with horses at 99 or 0, choice 2 becomes 1 instead of
        // going off.
        if (auto refused = needs_ghosts(now, option); refused || option == doubled) return refused;
        const int horses = now.value("horse_index");
        if (horses == burst_horse) return objection{doubled, "您已选中爆炸马选项，只能玩无鬼双倍玩法", 2};
        if (horses == no_horse) return objection{doubled, "您已选中无马选项，不能玩无鬼奖两马", 2};
        return {};
    };
    return row;
}

// ---- mahjong: horses

rule_row horses(std::span<const room_option> table, int preset) {
    return buttons("horse_index", "panel_horse/select_horse_", "maMode", listed(table), preset);
}

rule_row horse_places() {
    rule_row row = buttons("horse_pos_type", "panel_horse/select_horse_pos_", "maLocationType",
                           listed(_HORSE_POS_CONFIG));
    // Hiding the row doesn't stop it from being sent: it refines nothing, so its last choice still
    // travels.
    row.shown = [](const rule_choices& now) { return now.value("horse_index") != number_horse; };
    return row;
}

rule_row horse_award() {
    const room_option award = _HORSE_pos_BOOM_CONFIG;
    rule_row row = toggle("horse_boom_type", "select_boomtype", "maMode", {award.name, award.value}, off);
    // Shares "maMode" with the horses row. With the horses at 100 and this toggle on, its own
    // value replaces the 100. Under other horses it is hidden, and a choice left on is not sent.
    row.refines = number_horse;
    row.grows = false;
    row.shown = [](const rule_choices& now) { return now.value("horse_index") == number_horse; };
    return row;
}

rule_row horses_follow_base() {
    rule_row row = toggle("horse_type", "select_horsetype", "maScoreType", {"马跟底", _MJ_MA_SCORE::DI}, off,
                          _MJ_MA_SCORE::COMMOND);
    row.grows = false;
    // Ignores which option is asked for. Picking horses of value 99 or 100 afterwards therefore
    // also turns this toggle off, through settle().
    row.refuses = [](const rule_choices& now, int) -> verdict {
        const int horses = now.value("horse_index");
        if (horses == burst_horse) return objection{off, "选择爆炸马玩法就不能玩马跟底", 1};
        if (horses == number_horse) return objection{off, "选择数字马玩法就不能玩马跟底", 1};
        return {};
    };
    return row;
}

// ---- mahjong: hands that count more

rule_row seven_pairs(int times, int preset) {
    return toggle("qidui_index", "select_qidui_beishu", "qiDui", {"七对" + to_string(times) + "倍", times},
                  preset);
}

rule_row one_suit_fixed(int times, int preset) {
    // Off travels as the configured value, unlike the seven pairs, where it is 0.
    return toggle("qingyise_index", "select_qingyise_beishu", "qingYiSe",
                  {"清一色" + to_string(times) + "倍", times}, preset, _QINGYISE_CONFIG::NO_OPEN.value);
}

rule_row one_suit() {
    using namespace _QINGYISE_CONFIG;
    return multiplier("qingyise_index", "select_qingyise_beishu", "qingYiSe", "清一色", "touch_qingyise",
                      in_units({BET2, BET4, BET6}, "倍"), NO_OPEN);
}

rule_row thirteen_orphans() {
    using namespace _SHISANYAO_CONFIG;
    rule_row row = multiplier("shisanyao_index", "select_shisanyao_beishu", "shiSanYao", "十三幺",
                              "touch_shisanyao", in_units({BET2, BET4, BET6}, "倍"), NO_OPEN);
    // A nonzero "daifeng_index" means that winds are left out, despite how the key reads. Thirteen
    // orphans needs wind tiles, so every multiplier is refused then and a chosen one goes off.
    row.refuses = [](const rule_choices& now, int) {
        return now.choice("daifeng_index") ? verdict(objection{off, "选择不带风时，不能选十三幺"})
                                           : std::nullopt;
    };
    return row;
}

rule_row luxury_pairs() {
    using namespace _HAOHUAQIDUI_CONFIG;
    return multiplier("haohuaqidui_index", "select_haohuaqidui_beishu", "haoHuaQiDui", "豪华七对",
                      "touch_haohuaqidui", in_units({BET2, BET4}, "倍"), NO_OPEN);
}

rule_row win_after_kong() {
    using namespace _GANGSHANGKAIHUA_CONFIG;
    return multiplier("gangshangkaihua_index", "select_gangshanghua_bei", "gangKai", "杠上开花",
                      "touch_gangshagnhua_bei", in_units({BET2, BET4, BET6}, "倍"), NO_OPEN);
}

// ---- mahjong: switches

rule_row no_winds() { return toggle("daifeng_index", "select_daifeng", "noFeng", {"不带风", 1}, off); }
rule_row follow_dealer() {
    return toggle("genzhuang_index", "select_genzhuang", "genZhuang", {"跟庄", 1}, on);
}
rule_row robbed_kong() {
    return toggle("qianggan_index", "select_qianggang", "qiangGangChengBao", {"抢杠承包", 1}, on);
}
rule_row kong_burst() {
    return toggle("gangbao_index", "select_gangbao", "gangBaoChengBao", {"杠爆承包", 1}, on);
}
rule_row drawn_kongs() {
    return toggle("liujugang_index", "select_liujugang", "liuJuGang", {"流局算杠", 1}, off);
}
rule_row twelve_tiles() {
    return toggle("luodi_index", "select_luodi", "luoDi12Zhang", {"12张落地承包", 1}, on);
}
// Sent as "jieJieGao" when the step-up toggle is on alone, and the value that the row after it
// refines.
constexpr int every_round_counts = 2;

rule_row step_up() {
    return toggle("jiejiegao_index", "select_jiejiegao", "jieJieGao", {"节节高", every_round_counts}, off);
}

rule_row step_up_later(int preset) {
    rule_row row = toggle("jiejiegao_extra_index", "extra_jiejiegao", "jieJieGao", {"首局不累加", 1}, preset);
    // Together the two rows send 0 with step-up off, 2 with it on, and 1 when this one is on as
    // well.
    row.refines = every_round_counts;
    // While step-up is off this row is hidden and not sent, so it can begin on without switching
    // anything on.
    row.shown = [](const rule_choices& now) { return now.choice("jiejiegao_index") == on; };
    return row;
}

// ---- the games

rows red_dragon_rows() {
    // The bonus for no ghosts stands behind ghosts and horses, and thirteen orphans behind the
    // winds, because their refusals ask about those rows.
    return with_helpers({rounds(_MJ_ROUND_CONFIG), players(), ghosts(_GUI_PAI_CONFIG),
                         horses(_HORSE_CONFIG, 3), horses_follow_base(), no_winds(), no_ghost_bonus(),
                         follow_dealer(), seven_pairs(_QIDUI_BEISHU, on), one_suit(), thirteen_orphans(),
                         robbed_kong(), kong_burst()});
}

// Horses come before their award and step-up before its refinement: each pair writes one member,
// and the later row has to win.
rows push_down_rows() {
    return with_helpers({rounds(_MJ_ROUND_CONFIG),
                         players(),
                         ghosts(_GUI_PAI_TDH_CONFIG),
                         horses(_HORSE_pos_CONFIG, 3),
                         horses_follow_base(),
                         horse_award(),
                         horse_places(),
                         no_winds(),
                         no_ghost_double(on),
                         follow_dealer(),
                         seven_pairs(_QIDUI_BEISHU, on),
                         one_suit(),
                         thirteen_orphans(),
                         luxury_pairs(),
                         win_after_kong(),
                         robbed_kong(),
                         kong_burst(),
                         drawn_kongs(),
                         twelve_tiles(),
                         step_up(),
                         step_up_later(on)});
}

rows zhanjiang_rows() {
    return with_helpers({rounds(_MJ_ROUND_CONFIG), players(4, 3), ghosts(_GUI_PAI_2TDH_CONFIG),
                         horses(_HORSE_zj_CONFIG, 1), horse_award(), horse_places(), no_ghost_double(on),
                         no_winds()});
}

// Has no ghosts row, and so no bonus for playing without them, which would be refused at all
// times.
rows wuchuan_rows() {
    return with_helpers({rounds(_MJ_ROUND_CONFIG), players(3, 3), horses(_HORSE_zj_CONFIG, 1), horse_award(),
                         horse_places()});
}

// The refinement of step-up begins off here, so turning step-up on sends 2; where it begins on,
// the same touch sends 1.
rows two_player_rows() {
    return with_helpers({rounds(_MJ_ROUND_CONFIG), players(2, 2), ghosts(_GUI_PAI_2TDH_CONFIG),
                         horses(_HORSE_pos_CONFIG, 3), horse_award(), horse_places(), horses_follow_base(),
                         no_ghost_double(off), seven_pairs(_QIDUI_2TDH_BEISHU, off),
                         one_suit_fixed(_QINGYISE_2TDH_BEISHU, off), step_up(), step_up_later(off),
                         drawn_kongs()});
}

rows hundred_tile_rows() {
    return with_helpers({rounds(_MJ_ROUND_CONFIG), players(), ghosts(_GUI_PAI_100TDH_CONFIG),
                         horses(_HORSE_CONFIG, 3), horses_follow_base(), no_ghost_double(on),
                         seven_pairs(_QIDUI_100TDH_BEISHU, on), one_suit_fixed(_QINGYISE_100TDH_BEISHU, on),
                         step_up(), step_up_later(on), drawn_kongs(), follow_dealer(), robbed_kong(),
                         kong_burst(), twelve_tiles()});
}

// Goes without with_helpers(), so it has no rows for trusteeship, automatic ready or robots. The
// key "player_select_index" fills "wanfa" here, not "peopleNum" as in the other games.
rows doudizhu_rows() {
    constexpr round_option lengths[] = {{0, 5, 1}, {1, 10, 2}};
    return {rounds(lengths),
            buttons("player_select_index", "panel_player/select_player_", "wanfa",
                    listed(std::array{_DDZ_GAME_TYPE::CLASSIC, _DDZ_GAME_TYPE::TWO})),
            buttons("boom_index", "panel_boom/select_boom_", "maxBomb", listed(_DDZ_BOOM_CONFIG)),
            toggle("laizi_index", "select_laizi", "hasLaizi", {"癞子玩法", 1}, off)};
}

rule_row first_player() {
    rule_row row = buttons("out_first_index", "panel_out_first/select_first_", "priority",
                           listed(_CCD_OUT_FIRST_CONFIG));
    // Choice 1 is allowed only at the first player option, which has to be the one for four. If
    // the player count changes while it is chosen, settle() moves this row to choice 2.
    row.refuses = [](const rule_choices& now, int option) {
        constexpr int four_players = 1, diamond_three = 1, winner = 2;
        const bool sound = option != diamond_three || now.choice("player_select_index") == four_players;
        return sound ? std::nullopt : verdict(objection{winner, "方块3先出必须要4人场", 1});
    };
    return row;
}

rows chudadi_rows() {
    constexpr round_option lengths[] = {{1, 8, 1}, {2, 16, 2}, {4, 32, 3}};
    // Added to the multiplier so that one member can tell the two toggles apart: a multiplier of
    // 2, say, would travel as 12.
    constexpr int only_spades = 10;
    rule_row any_two = toggle("card2_2_index", "select_card2_beishu_2", "erZaiShou",
                              {"有2在手" + to_string(_CCD_2CARD2_BEISHU) + "倍", _CCD_2CARD2_BEISHU}, off);
    rule_row spade_two =
        toggle("card2_1_index", "select_card2_beishu_1", "erZaiShou",
               {"黑桃2在手" + to_string(_CCD_2CARD1_BEISHU) + "倍", only_spades + _CCD_2CARD1_BEISHU}, off);
    // The refined value is any_two's off value, 0. An optional that holds 0 still counts as set,
    // so this row is treated as refining.
    spade_two.refines = any_two.off;
    // Each names the other's key, so turning one on turns the other off. Both links have to be
    // made before the rows are copied into the list below.
    spade_two.excludes = any_two.key;
    any_two.excludes = spade_two.key;
    return with_helpers(
        {rounds(lengths), players(),
         buttons("out_type_index", "panel_out_type/select_out_", "chuFa", listed(_CCD_OUT_TYPE_CONFIG)),
         first_player(),
         buttons("cal_index", "panel_calculation/select_cal_", "calculate", listed(_CCD_CAL_CONFIG)),
         toggle("beishu8_index", "select_card8_beishu", "baZhang", {"八张起二炒", _CCD_8CARD_BEISHU}, off),
         toggle("beishu10_index", "select_card10_beishu", "shiZhang", {"十张起三炒", _CCD_10CARD_BEISHU},
                off),
         toggle("beishu13_index", "select_card13_beishu", "shiSanZhang", {"十三张四炒", _CCD_13CARD_BEISHU},
                off),
         any_two, spade_two,
         toggle("beishu4num_index", "select_card4_beishu", "siTiaoZaiShou",
                {"4条在手" + to_string(_CCD_4NUM_BEISHU) + "倍", _CCD_4NUM_BEISHU}, off)});
}

}  // namespace

// A game id without a case of its own gets the red dragon rows and layout. Only chudadi adds a
// fixed member, "checkType" as 1, which is sent with every request.
game_rows rows_of_game(int game_id) {
    const std::string layout = "common/dlg/create_room/create_";
    switch (game_id) {
        case GAME_IDS::TDHMJ: return {layout + "tdh", push_down_rows()};
        case GAME_IDS::ZJMJ: return {layout + "zjmj", zhanjiang_rows()};
        case GAME_IDS::WCMJ: return {layout + "wcmj", wuchuan_rows()};
        case GAME_IDS::P2MJ: return {layout + "p2mj", two_player_rows()};
        case GAME_IDS::TDH100MJ: return {layout + "100tdh", hundred_tile_rows()};
        case GAME_IDS::DDZ: return {layout + "ddz", doudizhu_rows()};
        case GAME_IDS::CDD: return {layout + "cdd", chudadi_rows(), {{"checkType", 1}}};
        default: return {layout + "hzg", red_dragon_rows()};
    }
}

}  // namespace lumora
