// Tiles, offers, snapshots and results, without a screen.
#include <gmock/gmock.h>

#include "core/games/catalogue.h"
#include "mahjong/model/results.h"
#include "mahjong/panels/game_allend.h"
#include "mahjong/panels/game_end.h"
#include "mahjong/tiles/centre_display.h"

namespace lumora::mahjong {
namespace {

using nlohmann::json;
using testing::ElementsAre;
using testing::HasSubstr;
using namespace operatortype;

// The upper four bits of a code give the suit and the lower four the rank, and a suit takes nine
// cells: 0x29 is 2 * 9 + 9 = 27, and 0x37 is 3 * 9 + 7 = 34.
TEST(mahjong_tiles, only_the_34_faces_have_a_cell_of_their_own) {
    // Cell 0 is for whatever is no face: rank 0 (0x10), rank 10 (0x0A), an eighth tile in the last
    // suit (0x38), and 0x101, which would pass for 0x01 if it were cut to a byte.
    const std::pair<int, int> cells[] = {{0x01, 1},  {0x11, 10}, {0x29, 27}, {0x31, 28},
                                         {0x37, 34}, {0, 0},     {-1, 0},    {0x0A, 0},
                                         {0x10, 0},  {0x38, 0},  {0x41, 0},  {0x101, 0}};
    for (const auto& [code, cell] : cells) EXPECT_EQ(mahjong_data_to_index(code), cell) << code;
}

TEST(mahjong_tiles, ghosts_are_sorted_first_and_a_lacking_suit_last) {
    // Both 0x35 are named in piCard and come before the laiCard 0x11; 0x01 follows them although
    // its code is the lowest.
    EXPECT_THAT(mahjong_sort_laizi_card({0x35, 0x01, 0x11, 0x35}, {.laiCard = 0x11, .piCard = {0, 0x35}}),
                ElementsAre(0x35, 0x35, 0x11, 0x01));
    // The suit passed here goes last: 0x11 lands behind 0x21, which has the higher code.
    EXPECT_THAT(mahjong_sort_card({0x21, 0x03, 0x11}, suit::dots), ElementsAre(0x03, 0x21, 0x11));
}

TEST(mahjong_offers, options_of_several_maps_are_joined_and_unknown_operations_ignored) {
    // Key 4 stands in both maps, and its options are joined in the order of the maps. Keys 13 and
    // x are skipped without an error, and 5 counts as an offer although its list is empty.
    const op_tips tips = mahjong_generate_tips(
        R"([{"1":[{}],"2":[{"card":2,"cards":[1,2,3]}],"4":[{"card":5}],"13":[]},{"4":[{"card":6}],"5":[],"x":1}])");
    EXPECT_THAT(tips.type, ElementsAre(gang, hu, chi, guo));
    EXPECT_THAT(tips.data.at(gang), ElementsAre(option{5}, option{6}));
    EXPECT_THAT(tips.data.at(chi), ElementsAre(option{2, {1, 2, 3}}));
    // A recorded offer has an order of its own: chi comes before hu here, but after it in the live
    // offer above.
    EXPECT_THAT(mahjong_generate_record_tips({guo, hu, chi, chupai, 11}).type, ElementsAre(chi, hu, guo));
}

TEST(mahjong_offers, leave_to_discard_and_empty_texts_offer_nothing) {
    // An act may arrive as text or as JSON, and both forms of nothing are accepted. The 7 has a
    // number where a list belongs and is still no error, unlike the 4 in the next test.
    for (const json& act : {json(R"([{"7":7}])"), json(""), json("[]"), json(), json::array()})
        EXPECT_FALSE(mahjong_generate_tips(act).is_tips()) << act;
    EXPECT_TRUE(read_melds("").empty());
}

TEST(mahjong_offers, what_could_not_be_drawn_or_answered_is_refused) {
    // A peng with an empty list is refused although a hu with one is accepted, and a chi has to
    // name three tiles, not two.
    for (const char* act :
         {"[{", "7", "[7]", R"([{"3":[]}])", R"([{"4":7}])", R"([{"2":[{"cards":[1,2]}]}])"})
        EXPECT_THROW(mahjong_generate_tips(act), unreadable) << act;
    for (const char* disAct : {"x", R"([{"2":{"card":1}}])", R"([{"2":{"cards":[1,2,[3]]}}])"})
        EXPECT_THROW(read_melds(disAct), unreadable) << disAct;
}

// The fault is put into the second user, when the first has already been read well: the reader
// must throw and not hand out a table that is half filled.
TEST(mahjong_snapshot, is_refused_whole_wherever_the_fault_lies) {
    const json sound = {{"userId", 1},
                        {"position", 0},
                        {"remainCards", {1, 2}},
                        {"usedCards", {3}},
                        {"zhongMapai", {1}},
                        {"newHuType", {1}},
                        {"canUserCards", {1}},
                        {"nickname", std::string(40, 'n')},
                        {"disAct", R"([{"3":{"card":4}}])"},
                        {"drawAct", R"([{"5":[]}])"}};
    // Starts from a fresh table each time, so that one key alone is spoilt. The value becomes the
    // list ["x"], which is neither a list of tiles nor of offers.
    const auto spoilt = [&](const char* key) {
        json table = {{"piCard", {1}}, {"winners", {1}}, {"users", {sound, sound}}};
        table["users"][1][key] = {"x"};
        return table;
    };
    for (const char* key : {"disAct", "remainCards", "usedCards", "drawAct", "act", "canUserCards"})
        EXPECT_THROW(snapshot_from_json(spoilt(key)), unreadable) << key;
    for (const char* key : {"disAct", "usedCards", "newHuType", "zhongMapai"})
        EXPECT_THROW(round_outcome_from_json(spoilt(key)), unreadable) << key;
}

// Numbers that are no tile turn into face_down instead of being left out, so the lists keep their
// length and the tiles after them their index. The two extremes of int are tried as well.
TEST(mahjong_snapshot, keeps_the_place_of_what_is_no_tile) {
    const snapshot table = snapshot_from_json(
        json::parse(R"({"piCard":[53,-1],"users":[{"remainCards":[-2147483648,1,2147483647]}]})"));
    EXPECT_EQ(table.wild.piCard, (tiles{53, face_down}));
    EXPECT_EQ(table.users[0].cards.hand, (tiles{face_down, 1, face_down}));
}

TEST(mahjong_snapshot, finds_the_offer_that_is_open) {
    // Each case has a hu in drawAct. In these rows it is open only while nextDiscardPos is the
    // user's own seat 0 and isPeng is false; a peng in act goes before it, as the last row shows.
    const struct {
        int discardPos, nextDiscardPos;
        bool isPeng, has_act;
        int expected;
    } cases[] = {{-1, 0, false, false, hu}, {3, -1, false, true, peng}, {3, 0, false, false, hu},
                 {3, 0, true, false, 0},    {3, 1, false, false, 0},    {3, 0, false, true, peng}};
    for (const auto& one : cases) {
        const snapshot table =
            snapshot_from_json({{"discardPos", one.discardPos},
                                {"nextDiscardPos", one.nextDiscardPos},
                                {"users",
                                 {{{"position", 0},
                                   {"isPeng", one.isPeng},
                                   {"drawAct", R"([{"5":[{}]}])"},
                                   {"act", one.has_act ? R"([{"3":[{"card":1}]}])" : ""}}}}});
        const op_tips offer = table.offer_to(table.users.at(0));
        // The front of an empty list may not be read, hence the question first; 0 stands for no
        // offer. The difference of the pointers prints the number of the row.
        EXPECT_EQ(offer.is_tips() ? offer.type.front() : 0, one.expected) << &one - cases;
    }
}

// The hint is looked up by the tile that the player threw last. That tile may have left his
// discards for another's meld, so the melds that name him as giver count too.
TEST(mahjong_hints, belong_to_the_discard_that_was_made_whether_or_not_it_lies_there) {
    const struct {
        const char* what;
        tiles could_discard, hand, discards;
        int claimed, expected;
    } cases[] = {{"it lies there", {3, 4}, {1, 2, 3}, {5, 4}, 0, 4},
                 {"an older one does", {3, 4}, {1, 2, 3}, {3}, 4, 4},
                 {"he holds its twin", {4}, {1, 2, 4}, {5}, 4, 4},
                 {"he waits for nothing", {3, 4}, {1, 3, 4}, {5}, 0, 0}};
    for (const auto& one : cases) {
        snapshot table;
        table.users = {{.userId = 7, .cards = {.hand = one.hand, .discards = one.discards}}, {.userId = 8}};
        for (const int tile : one.could_discard) table.users[0].huhintList.push_back({tile, {}});
        // User 8 holds a peng of the claimed tile, given by user 7. In the second row the 4 is
        // found this way, although a 3 with a hint of its own lies among the discards; a claimed 0
        // matches no hint.
        table.users[1].cards.down = {{peng, one.claimed, 7}};
        const hu_hint* hint = table.hint_of(table.users[0]);
        EXPECT_EQ(hint ? hint->outCanHuCard : 0, one.expected) << one.what;
    }
}

// The answer depends on the game as well as on the tile: {0x31, 0} with true yields true for P2MJ
// and false for TDHMJ.
TEST(mahjong_hints, two_players_never_wait_for_dots_or_bamboo) {
    EXPECT_FALSE(isTingRemove({0x11, 4}, false, GAME_IDS::P2MJ));
    EXPECT_FALSE(isTingRemove({0x21, 4}, false, GAME_IDS::P2_COIN));
    EXPECT_TRUE(isTingRemove({0x31, 0}, true, GAME_IDS::P2MJ));
    EXPECT_FALSE(isTingRemove({0x31, 0}, true, GAME_IDS::TDHMJ));
    EXPECT_TRUE(isTingRemove({0x11, 0}, false, GAME_IDS::TDHMJ));
}

TEST(mahjong_horses, each_role_is_told_its_own) {
    round_outcome round = round_outcome_from_json(json::parse(R"({"huResult":1, "discardUserId":1, "users":[
        {"userId":1, "position":0}, {"userId":2, "position":1, "zhongMapai":[5,9], "maNum":2},
        {"userId":3, "position":2, "zhongMapai":[5], "maNum":1}, {"userId":4, "position":3}]})"));
    const auto told = [&](int me) {
        const won_horses horses = GetZhongmaMjs(round, me);
        return std::tuple(horses.hit, horses.count, horses.no_count);
    };
    // User 1 discarded to both winners: their tiles are joined with the shared 5 named once, while
    // the numbers are added, 2 + 1 = 3. A winner gets his own alone, and who has no part in it
    // gets no_count, as does the unknown user 99.
    EXPECT_EQ(told(1), std::tuple(tiles{5, 9}, 3, false));
    EXPECT_EQ(told(3), std::tuple(tiles{5}, 1, false));
    EXPECT_EQ(told(4), std::tuple(tiles{}, 0, true));
    EXPECT_EQ(told(99), std::tuple(tiles{}, 0, true));
    round.huResult = hu_result::self_drawn;
    // A self-drawn win concerns user 4 as well: he is told both tiles, but a count of 2 and not
    // the sum of 3.
    EXPECT_EQ(told(4), std::tuple(tiles{5, 9}, 2, false));
}

TEST(mahjong_horses, lie_in_two_rows_of_which_the_upper_turns_first) {
    // The rows lie at heights 130 and 260, and y grows upwards, so 200 parts them.
    const auto lower_row = [](int count, const centre_style& style) {
        return std::ranges::count_if(horse_slots(count, style), [](auto& slot) { return slot.at.y < 200; });
    };
    // Up to five lie in one row. From six on they are halved, the odd one going up (7 is 3 below
    // and 4 above), but the lower row never exceeds five: 12 leaves 7 above.
    for (const auto& [count, lower] : {std::pair{1, 1}, {5, 5}, {6, 3}, {7, 3}, {8, 4}, {9, 5}, {12, 5}})
        EXPECT_EQ(lower_row(count, table_centre), lower) << count;
    EXPECT_EQ(lower_row(7, replay_centre), 5);

    const auto seven = horse_slots(7, table_centre);
    EXPECT_EQ(seven[0].at, (vec2{-100, 130}));
    EXPECT_EQ(seven[6].at, (vec2{200, 260}));
    // Slots 0 to 2 are the lower row and 3 to 6 the upper: slot 3 turns at once, and slot 0 waits
    // 0.6 for the row above.
    EXPECT_DOUBLE_EQ(seven[3].turns_after, 0);
    EXPECT_DOUBLE_EQ(seven[0].turns_after, 0.6);
}

TEST(mahjong_results, the_copied_text_tells_scores_and_rules) {
    const final_record result{1, 3, 8, "2024-05-01 20:15", {{1, "阿晴", 12}, {2, "小海", -12}}};
    const auto text = [&](int game, const char* rules) {
        room_info room;
        room.tableId = 123456;
        room.gameId = game;
        room.gameInfo = game_rules::parse(rules);
        return result_text(result, room);
    };
    // Only the beginning is compared, since a download address follows. A noFeng of 0 means that
    // the winds are in play.
    EXPECT_THAT(text(GAME_IDS::HZGMJ, R"({"noFeng":0, "guiMode":1, "maMode":99})"),
                testing::StartsWith(
                    "【123456】牌局结束\n\n【12】阿晴\n【-12】小海\n\n罗定红中鬼 8局 带风 红中鬼 爆炸马\n"
                    "时间：2024-05-01 20:15\n【Lumora麻将】\n游戏下载："));
    // A rule that is missing can still leave its blank: without noFeng two blanks follow the
    // number of rounds. The word for maLocationType 1 depends on maMode: 159马 with 8, 中二再奖 with
    // 101.
    const std::pair<const char*, const char*> lines[] = {
        {R"({"noFeng":1, "maMode":8, "maLocationType":1})", "8局 不带风 无鬼 8马 159马\n"},
        {R"({"maMode":101, "maLocationType":1})", "8局  无鬼 数字马 中二再奖\n"},
        {R"({"maMode":100, "maLocationType":0})", " 数字马\n"},
        {R"({"maMode":7, "maLocationType":0})", "无鬼 \n"}};
    for (const auto& [rules, line] : lines) EXPECT_THAT(text(GAME_IDS::TDHMJ, rules), HasSubstr(line));
}

TEST(mahjong_results, a_name_forges_no_line_of_the_copied_text) {
    // All five are line breaks to some reader of text. Each becomes a single blank, even those of
    // several bytes, or the rest of the name would stand as a score line of its own.
    for (const std::string line_break : {"\n", "\r", "\u0085", "\u2028", "\u2029"}) {
        const final_record result{1, 3, 8, "", {{1, "阿晴" + line_break + "【99】小海", 12}}};
        EXPECT_THAT(result_text(result, {}), HasSubstr("\n【12】阿晴 【99】小海\n"));
    }
}

}  // namespace
}  // namespace lumora::mahjong
