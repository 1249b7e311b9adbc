/*
 * Checks the settings a player keeps between runs, on a store that is fresh for each test. Some
 * keys depend on the current game or on the user who is logged in, so the tests change
 * g_client.game_id or the user between writing and reading. A value that was never stored reads as
 * a default.
 */
#include "core/player/stored_settings.h"

#include <nlohmann/json.hpp>

#include "core/games/catalogue.h"
#include "core/player/user_record.h"
#include "player_values.h"

namespace lumora {

class stored_settings : public player_values {};

TEST_F(stored_settings, read_a_stored_zero_as_the_default) {
    // Zero, false and empty text can't be told from a missing value, so a default other than these
    // hides them. The text "0" is not empty and is kept.
    user_storage_data("number", 0);
    user_storage_data("flag", false);
    user_storage_data("text", "");
    EXPECT_EQ(user_get_data("number", 2), 2);
    EXPECT_TRUE(user_get_data("flag", true));
    EXPECT_EQ(user_get_data("text", "none"), "none");
    user_storage_data("text", "0");
    EXPECT_EQ(user_get_data("text", "none"), "0");
}

TEST_F(stored_settings, keep_styles_apart_by_game) {
    g_client.game_id = 0;  // the plain key
    set_user_mj_style(3);
    g_client.game_id = GAME_IDS::HZGMJ;
    // The plain key's 3 is no fallback: a game without a style of its own starts at the default, 1
    // for the tiles and 2 for the hand.
    EXPECT_EQ(get_user_mj_style(), 1);
    EXPECT_EQ(get_user_hand_mj_style(), 2);
    set_user_mj_style(4);
    g_client.game_id = GAME_IDS::ZJMJ;
    EXPECT_EQ(get_user_mj_style(), 1);
    // The game id is appended to the key, so the 4 set for HZGMJ stands beside the 3 under the
    // plain key.
    EXPECT_EQ(store.integer("mj_card_id10000100"), 4);
    EXPECT_EQ(store.integer("mj_card_id"), 3);
}

TEST_F(stored_settings, speak_the_dialect_where_a_game_has_one) {
    g_client.game_id = GAME_IDS::ZJ_COIN;
    // Where a game has a dialect, it is the default until the player picks another language.
    EXPECT_EQ(Get_cur_game_lang_url(), SOUND_TYPE::zhanjiang);
    Set_cur_game_lang_type(SOUND_SELECT::yueyu);
    EXPECT_EQ(Get_cur_game_lang_url(), SOUND_TYPE::common);
    Set_cur_game_lang_type(SOUND_SELECT::fangyan);
    g_client.game_id = GAME_IDS::HZGMJ;
    // The dialect is still chosen, but this game has none and falls back on the common sounds.
    EXPECT_EQ(Get_cur_game_lang_url(), SOUND_TYPE::common);

    EXPECT_EQ(Get_cur_game_voice_sex(), SOUND_SEX::c);
    Set_cur_game_voice_sex(SOUND_SEX::unkonw);
    EXPECT_EQ(Get_cur_game_voice_sex(), SOUND_SEX::unkonw);
}

TEST_F(stored_settings, one_voice_for_all_or_each_his_own) {
    using namespace SOUND_SEX;
    const std::vector<std::optional<int>> speakers{man, women, unkonw, std::nullopt};
    // With c each speaker keeps his own voice: women and unkonw sound female, while man and a
    // speaker without a known sex sound male. The other two choices override every speaker.
    const std::pair<int, std::vector<bool>> cases[] = {{c, {false, true, true, false}},
                                                       {man, {false, false, false, false}},
                                                       {women, {true, true, true, true}}};
    for (const auto& [choice, expected] : cases) {
        Set_cur_game_voice_sex(choice);
        for (std::size_t i = 0; i < speakers.size(); ++i)
            EXPECT_EQ(speaks_as_woman(speakers[i]), expected[i]) << choice << " " << i;
    }
}

TEST_F(stored_settings, show_a_phone_only_to_whom_it_belongs) {
    set_user_info({{"userId", 1234}});
    set_my_phone("13800000000");
    EXPECT_EQ(get_my_phone(), "13800000000");
    // The phone is kept with the id of the user who set it, so another user on the same device
    // reads an empty text.
    set_user_info({{"userId", 5678}});
    EXPECT_EQ(get_my_phone(), "");
}

}  // namespace lumora
