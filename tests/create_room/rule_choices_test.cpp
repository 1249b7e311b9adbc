/*
 * Checks how the choices on a game's rule panel become the numbers of a room request. A test
 * builds a rule_choices for one game, changes it through choose, the stored cache or take, and
 * compares the JSON from getRequestData with the members it expects. Panels share state through
 * the cache: setCacheData writes it and updateCacheData of a later panel reads it, so the write
 * has to come first. The last test compares the names in each game's rows with the words on its
 * rule page.
 */
#include "create_room/rule_choices.h"

#include <gmock/gmock.h>

#include "core/games/catalogue.h"
#include "core/player/stored_settings.h"
#include "create_room/rules/rule_view.h"
#include "engine/controls/layout.h"
#include "engine/scene/text.h"
#include "engine/with_engine.h"

namespace lumora {
namespace {

using nlohmann::json;
using namespace GAME_IDS;
using picks = std::vector<std::pair<std::string, int>>;

struct room_rules : with_engine {
    // Applies the picks in order, because a later one may displace an earlier one, and joins the
    // texts of the reasons that come back. Each key has to name a row of this game, since the
    // result of find is dereferenced at once.
    static std::string choose(rule_choices& chosen, const picks& all) {
        std::string told;
        for (const auto& [key, option] : all) {
            const auto& rows = chosen.game().rows;
            if (const auto why = chosen.choose(*std::ranges::find(rows, key, &rule_row::key), option))
                told += why->text;
        }
        return told;
    }

    static json sent(const rule_choices& chosen) { return chosen.getRequestData(json::object()); }

    // Takes the cache as raw text, so a case can also store a wrong type or no object at all. The
    // text must be stored before updateCacheData reads it.
    static rule_choices restored(int game, const std::string& cache, bool robots = true) {
        user_storage_data("create_room_cache_2" + std::to_string(game), cache);
        rule_choices chosen(game, robots);
        chosen.updateCacheData();
        return chosen;
    }

    // Compares only the members named in wanted. One that rules lacks reads as null and so fails
    // against a number.
    static void expect_members(const json& rules, const char* wanted) {
        const json members = json::parse(wanted);
        for (const auto& [member, value] : members.items())
            EXPECT_EQ(rules.value(member, json()), value) << member << " of " << wanted;
    }
};

TEST_F(room_rules, a_fresh_panel_sends_exactly_its_games_members) {
    const std::string helpers = R"({"robotUserNum":0,"auto":0,"autoReady":0,"round":1,)";
    const std::pair<int, std::string> games[] = {
        {HZGMJ, helpers + R"("peopleNum":1,"guiMode":1,"wuGui":1,"maMode":6,"maScoreType":2,"noFeng":0,
            "genZhuang":1,"qiDui":2,"qingYiSe":2,"shiSanYao":2,"qiangGangChengBao":1,"gangBaoChengBao":1})"},
        {TDHMJ,
         helpers + R"("peopleNum":1,"guiMode":1,"wuGui":1,"maMode":6,"maLocationType":0,"maScoreType":2,
            "noFeng":0,"genZhuang":1,"qiDui":2,"qingYiSe":2,"shiSanYao":2,"haoHuaQiDui":2,"gangKai":2,
            "qiangGangChengBao":1,"gangBaoChengBao":1,"liuJuGang":0,"luoDi12Zhang":1,"jieJieGao":0})"},
        {TDH100MJ, helpers + R"("peopleNum":1,"guiMode":2,"wuGui":1,"maMode":6,"maScoreType":2,"genZhuang":1,
            "qiDui":2,"qingYiSe":4,"qiangGangChengBao":1,"gangBaoChengBao":1,"liuJuGang":0,"luoDi12Zhang":1,
            "jieJieGao":0})"},
        {ZJMJ, helpers + R"("peopleNum":1,"guiMode":2,"wuGui":1,"maMode":4,"maLocationType":0,"noFeng":0})"},
        {WCMJ, helpers + R"("peopleNum":0,"maMode":4,"maLocationType":0})"},
        {P2MJ, helpers + R"("peopleNum":2,"guiMode":2,"wuGui":0,"maMode":6,"maLocationType":0,"maScoreType":2,
            "qiDui":0,"qingYiSe":1,"liuJuGang":0,"jieJieGao":0})"},
        {DDZ, R"({"round":0,"wanfa":0,"maxBomb":0,"hasLaizi":0})"},
        {CDD, helpers + R"("peopleNum":1,"chuFa":0,"priority":0,"calculate":0,"checkType":1,"baZhang":0,
            "shiZhang":0,"shiSanZhang":0,"erZaiShou":0,"siTiaoZaiShou":0})"}};
    for (const auto& [game, rules] : games)
        EXPECT_EQ(sent(rule_choices(game, true)), json::parse(rules)) << game;
}

TEST_F(room_rules, choices_give_way_to_each_other_and_come_back_as_they_were_sent) {
    // The order of the picks is part of a case. In HZGMJ, wugui_index 2 followed by the two horse
    // picks silently falls back to wuGui 1, while horse_index 1 followed by wugui_index 2 is
    // refused with a text. In CDD the later of card2_1_index and card2_2_index decides erZaiShou:
    // 12 for the first, 2 for the second.
    const struct {
        int game;
        picks chosen;
        const char* members;
        const char* told = "";
    } cases[] = {
        {HZGMJ, {{"wugui_index", 2}}, R"({"wuGui":2})"},
        {HZGMJ,
         {{"wugui_index", 2}, {"horse_type", 1}, {"horse_index", 6}},
         R"({"wuGui":1,"maMode":99,"maScoreType":2})"},
        {HZGMJ,
         {{"horse_index", 1}, {"wugui_index", 2}},
         R"({"wuGui":1,"maMode":0})",
         "您已选中无马选项，不能玩无鬼奖两马"},
        {HZGMJ, {{"guipai_index", 1}, {"guipai_index", 2}}, R"({"guiMode":1,"wuGui":0})"},
        {HZGMJ,
         {{"daifeng_index", 1}, {"shisanyao_index", 2}},
         R"({"noFeng":1,"shiSanYao":1})",
         "选择不带风时，不能选十三幺"},
        {HZGMJ,
         {{"horse_type", 1}, {"tuoguan_index", 4}, {"auto_ready_index", 1}},
         R"({"maScoreType":0,"auto":45,"autoReady":8})"},
        {TDHMJ, {{"horse_index", 6}}, R"({"maMode":100})"},
        {TDHMJ,
         {{"horse_pos_type", 2}, {"horse_index", 6}, {"horse_boom_type", 1}},
         R"({"maMode":101,"maLocationType":1})"},
        {TDHMJ, {{"horse_index", 6}, {"horse_boom_type", 1}, {"horse_index", 4}}, R"({"maMode":8})"},
        {TDHMJ,
         {{"qingyise_index", 0}, {"haohuaqidui_index", 0}, {"gangshangkaihua_index", 0}, {"qidui_index", 0}},
         R"({"qingYiSe":1,"haoHuaQiDui":0,"gangKai":1,"qiDui":0})"},
        {TDHMJ, {{"jiejiegao_index", 1}}, R"({"jieJieGao":1})"},
        {P2MJ, {{"jiejiegao_index", 1}}, R"({"jieJieGao":2})"},
        {P2MJ,
         {{"horse_index", 6}, {"horse_type", 1}},
         R"({"maScoreType":2})",
         "选择数字马玩法就不能玩马跟底"},
        {ZJMJ,
         {{"player_select_index", 2}, {"horse_index", 5}, {"robote_select_index", 3}},
         R"({"peopleNum":0,"maMode":100,"robotUserNum":2})"},
        {DDZ,
         {{"round_select_index", 2}, {"player_select_index", 2}, {"boom_index", 3}, {"laizi_index", 1}},
         R"({"round":1,"wanfa":1,"maxBomb":2,"hasLaizi":1})"},
        {CDD,
         {{"player_select_index", 3}, {"out_first_index", 1}, {"player_select_index", 1}},
         R"({"priority":1})",
         "方块3先出必须要4人场"},
        {CDD, {{"card2_1_index", 1}, {"card2_2_index", 1}}, R"({"erZaiShou":2})"},
        {CDD,
         {{"card2_2_index", 1}, {"card2_1_index", 1}, {"beishu10_index", 1}},
         R"({"erZaiShou":12,"shiZhang":3})"},
    };
    for (const auto& each : cases) {
        rule_choices chosen(each.game, true);
        EXPECT_EQ(choose(chosen, each.chosen), each.told) << each.members;
        expect_members(sent(chosen), each.members);

        // Stores the panel's choices with no extra members. A second panel, on which nothing was
        // picked, must then reach the same request from the store alone.
        chosen.setCacheData(json::object());
        rule_choices again(each.game, true);
        again.updateCacheData();
        EXPECT_EQ(sent(again), sent(chosen));

        // An editor shows what a room was made with, whatever is in the cache.
        rule_choices edited(each.game, true);
        // Works backwards from the numbers sent to the choices, so a combined value such as maMode
        // 101 in TDHMJ, made by horse_index 6 and horse_boom_type 1, has to come out as 101 again.
        edited.take(game_rules(sent(chosen)));
        EXPECT_EQ(sent(edited), sent(chosen)) << each.members;
    }
}

TEST_F(room_rules, whatever_the_cache_holds_can_be_sent) {
    const std::tuple<int, const char*, const char*> cases[] = {
        {HZGMJ, R"({"tuoguan_index":7,"qingyise_index":4})", R"({"auto":0,"qingYiSe":1})"},
        {HZGMJ, R"({"horse_index":9,"guipai_index":0,"round_select_index":1.5,"qidui_index":"x"})",
         R"({"maMode":6,"guiMode":1,"round":1,"qiDui":2})"},
        {HZGMJ, R"({"horse_index":6,"wugui_index":2,"horse_type":1,"daifeng_index":1})",
         R"({"wuGui":1,"maScoreType":2,"shiSanYao":1})"},
        {ZJMJ, R"({"guipai_index":1})", R"({"guiMode":0,"wuGui":0})"},
        {CDD, R"({"player_select_index":2,"card2_1_index":1,"card2_2_index":1})",
         R"({"priority":1,"erZaiShou":12})"},
        {DDZ, "[1]", R"({"round":0})"}};
    for (const auto& [game, cache, members] : cases) expect_members(sent(restored(game, cache)), members);

    // Numbers taken from a room's rules are put right as well: maMode 7 becomes 6, the text "2" is
    // read as round 2, and robotUserNum 3 becomes 0 because this panel has no robots.
    rule_choices older(HZGMJ, false);
    older.take(game_rules(json(R"({"maMode":7,"round":"2","robotUserNum":3,"noFeng":1,"shiSanYao":2})")));
    expect_members(sent(older), R"({"maMode":6,"round":2,"robotUserNum":0,"noFeng":1,"shiSanYao":1})");

    const rule_choices official =
        restored(HZGMJ, R"({"robote_select_index":4,"older":5,"payType":2})", false);
    // A missing member would read as null, which does not equal 0, so robotUserNum has to be sent
    // even without robots.
    EXPECT_EQ(sent(official)["robotUserNum"], 0);
    // Writing merges into what is stored: payType goes from 2 to 0, while the member older keeps
    // its 5.
    official.setCacheData({{"payType", 0}});
    expect_members(official.getCacheData(), R"({"older":5,"payType":0})");
}

// Walks the tree depth first and ends each label's text with a line break, which the search for
// paragraph heads below relies on.
std::string words_of(const node& branch) {
    const auto* words = dynamic_cast<const label*>(&branch);
    std::string all = words ? words->text() + "\n" : "";
    for (auto& child : branch.children()) all += words_of(*child);
    return all;
}

// An option's paragraph begins with its name and a colon; numbers stand inside the paragraphs.
TEST_F(room_rules, a_page_explains_each_option_of_its_panel_and_no_other) {
    std::map<int, std::set<std::string>> offered;
    std::set<std::string> anywhere;
    for (const int game : gt::getAllGameIDs())
        for (const rule_row& row : rows_of_game(game).rows) {
            if (!row.caption.empty()) offered[game].insert(row.caption);
            // The robots row adds its caption but not its options, so a page need not name those.
            if (row.key == robots_key) continue;
            // An option with room_cards is looked for without the last byte of its name, so that
            // last character must be a one-byte one.
            for (const row_option& option : row.options)
                offered[game].insert(option.room_cards ? option.name.substr(0, option.name.size() - 1)
                                                       : option.name);
            anywhere.insert(offered[game].begin(), offered[game].end());
        }
    for (const auto& [game, options] : offered) {
        const std::string page = words_of(*load_layout(rule::page_of(game)).root);
        // An offered name may stand anywhere on the page. A foreign one is refused only at the
        // head of a paragraph, since the text of another option may mention it.
        for (const std::string& option : anywhere)
            if (options.contains(option))
                EXPECT_THAT(page, testing::HasSubstr(option)) << game;
            else
                EXPECT_EQ(page.find("\n" + option + "："), page.npos) << game << " " << option;
    }
}

}  // namespace
}  // namespace lumora
