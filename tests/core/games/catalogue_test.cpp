/*
 * Pins down how the catalogue sorts game ids: their names, the pairing of coin games with room
 * card games, the split into mahjong and the rest, and the protocol. Ids without an entry of their
 * own get a fallback, not an error.
 */
#include "core/games/catalogue.h"

#include <gtest/gtest.h>

namespace lumora {

using namespace GAME_IDS;

TEST(catalogue, names_a_game_as_the_room_card_game_it_plays) {
    EXPECT_EQ(gt::getNameByGameID(P2_COIN), "二人麻将");
    EXPECT_EQ(gt::getNameByGameID(TDH_COIN), "推倒胡");
    EXPECT_EQ(gt::getNameByGameID(DDZ_COIN), "斗地主");
    EXPECT_EQ(gt::getNameByGameID(TDH100MJ), "100张");
    EXPECT_EQ(gt::getNameByGameID(XY_KAWUXIN), "其他玩法");
    // An id that is no game at all gets the same catch-all name as XY_KAWUXIN.
    EXPECT_EQ(gt::getNameByGameID(0), "其他玩法");
}

TEST(catalogue, pairs_coin_games_with_room_card_games) {
    EXPECT_EQ(gt::getFkGameId(CDD_COIN), CDD);
    EXPECT_EQ(gt::getFkGameId(TDH100MJ), TDH100MJ);
    for (int coin : gt::getCoinAllGameIDs()) {
        // Runs over the catalogue's own list, so a coin game added without a partner fails here:
        // an unpaired id is returned unchanged.
        EXPECT_NE(gt::getFkGameId(coin), coin);
        EXPECT_TRUE(is_coin_game(coin));
        EXPECT_FALSE(is_coin_game(gt::getFkGameId(coin)));
    }
}

TEST(catalogue, takes_what_it_does_not_know_for_mahjong) {
    // Mahjong is the default answer, so a new game of another kind must be made known to the
    // catalogue.
    EXPECT_TRUE(gt::isMjGame(12345));
    EXPECT_TRUE(gt::isMjGame(WUZIQI2));
    EXPECT_FALSE(gt::isMjGame(DADISHU));
    EXPECT_FALSE(gt::isMjGame(CDD_COIN));
}

TEST(catalogue, speaks_json_with_the_dou_dizhu_coin_match_alone) {
    for (int game : gt::getAllGameIDs()) EXPECT_EQ(gt::getProtoType(game), proto_type::pb) << game;
    for (int game : gt::getCoinAllGameIDs())
        EXPECT_EQ(gt::getProtoType(game), game == DDZ_COIN ? proto_type::json : proto_type::pb) << game;
}

}  // namespace lumora
