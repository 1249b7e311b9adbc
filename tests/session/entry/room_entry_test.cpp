/*
 * Asks for tables through api_join_room_check and game_again, then checks what reached the web API
 * and what g_client, g_net and the stored user data hold afterwards. The gameId decides the link's
 * protocol, while the kind picks the path. sent_to joins the two ends: it lets the request arrive
 * and turns its body back into json.
 */
#include "session/entry/room_entry.h"

#include <gmock/gmock.h>

#include "core/games/catalogue.h"
#include "core/player/stored_settings.h"
#include "session/with_hall.h"

namespace lumora {
namespace {

using nlohmann::json;
using kind = g_game_check_type;

struct room_entries : with_hall {
    // What the web API was sent last.
    json sent_to(const std::string& path) {
        // The question needs time to arrive, and back() needs at least one in the list.
        wait(0.5);
        const web_question& last = hall.web.asked().back();
        EXPECT_EQ(last.path, path);
        // The body reads name=json. Without a '=' find gives npos, and adding 1 wraps to 0, so the
        // whole body is parsed. Broken json becomes a discarded value instead of an exception.
        return json::parse(last.body.substr(last.body.find('=') + 1), nullptr, false);
    }
};

TEST_F(room_entries, go_where_their_kind_belongs) {
    const std::pair<kind, const char*> cases[] = {{kind::create_game, "/api/table/create"},
                                                  {kind::join_game, "/api/table/join"},
                                                  {kind::quick_join_club_game, "/api/table/quickJoin"},
                                                  {kind::join_coin_game_pb, "/api/table/coinjoin"}};
    for (auto& [type, path] : cases) {
        // The sid given here must lose to the one of the hall's session.
        api_join_room_check({{"gameId", GAME_IDS::TDHMJ}, {"sid", "somebody else's"}}, type);
        EXPECT_EQ(sent_to(path), json({{"gameId", GAME_IDS::TDHMJ},
                                       {"sid", hall.sid()},
                                       {"gps", ""},
                                       {"clientVersion", "0"},
                                       {"hcVersion", "2.3.1"}}))
            << path;
    }
}

TEST_F(room_entries, switch_to_the_game_and_its_way_to_talk) {
    api_join_room_check({{"gameId", GAME_IDS::CDD}}, kind::join_game);
    EXPECT_EQ(g_net->get_proto_type(), proto_type::pb);
    EXPECT_EQ(g_client.game_src_id, "20000200");
    api_join_room_check({{"gameId", GAME_IDS::DDZ_COIN}}, kind::join_coin_game);
    EXPECT_EQ(g_net->get_proto_type(), proto_type::json);
    EXPECT_EQ(g_client.game_src_id, "40000040");
}

TEST_F(room_entries, remember_the_club_that_they_name) {
    api_join_room_check({{"gameId", GAME_IDS::DDZ}, {"agId", 7}, {"ruleId", 3}}, kind::quick_join_club_game);
    EXPECT_EQ(user_get_data(last_ruleId_key, 0), 3);
    // Without an agId the old club stays, here 7, but the missing ruleId sets last_ruleId back to
    // 0. An agId of 0 that is named, as below, does replace the 7.
    api_join_room_check({{"gameId", GAME_IDS::DDZ}}, kind::join_game);
    EXPECT_EQ(g_client.last_agId, 7);
    EXPECT_EQ(g_client.last_ruleId, 0) << "whichever floor that room is on";
    api_join_room_check({{"gameId", GAME_IDS::DDZ}, {"agId", 0}}, kind::create_game);
    EXPECT_EQ(g_client.last_agId, 0);
}

TEST_F(room_entries, need_a_game) {
    // A missing gameId, 0 and the text "-1" all count as no game, and the 7 beside the 0 must not
    // be remembered.
    for (const json& request : {json::object(), json{{"gameId", 0}, {"agId", 7}}, json{{"gameId", "-1"}}})
        api_join_room_check(request, kind::create_game);
    game_again();  // without a room
    EXPECT_THAT(told, testing::IsEmpty());
    EXPECT_EQ(g_client.last_agId, 0);
}

TEST_F(room_entries, ask_for_the_same_again) {
    // User 1001 is left out of userIds; the others are joined by a comma in the order of their
    // seats.
    set_room_info(room_from_json({{"tableId", 680123},
                                  {"gameId", GAME_IDS::DDZ},
                                  {"gameInfo", {{"peopleNum", 1}}},
                                  {"users",
                                   {{{"userId", 1001}, {"position", 0}},
                                    {{"userId", 11}, {"position", 1}},
                                    {{"userId", 12}, {"position", 2}}}}}));
    game_again();
    const json request = sent_to("/api/table/create");
    EXPECT_EQ(request["userIds"], "11,12");
    EXPECT_EQ(request["gameInfo"]["peopleNum"], 1);
}

}  // namespace
}  // namespace lumora
