// What travels between the client and a game server, byte for byte, and what becomes of it here.
#include "session/messages/game_messages.h"

#include <gmock/gmock.h>

#include <nlohmann/json.hpp>

#include "core/games/catalogue.h"
#include "core/games/game_switch.h"
#include "core/player/user_record.h"
#include "proto/chudadi.pb.h"
#include "proto/doudizhu.pb.h"
#include "proto/mahjong.pb.h"
#include "session/messages/game_errors.h"
#include "session/messages/game_requests.h"
#include "stand_in/table/wire.h"

namespace lumora {
namespace {

using nlohmann::json;
using namespace std::string_literals;
using testing::ElementsAre;
using testing::IsEmpty;

// These are folder names, not game numbers. load_game_schema takes one, and every request and
// every read after that follows the schema it picked.
constexpr const char* mahjong = "10000100";
constexpr const char* doudizhu = "20000040";
constexpr const char* chudadi = "20000200";

// "08 02" as two bytes.
std::string bytes(std::string_view hex) {
    // Extraction skips whitespace, so the double spaces that set nested fields apart in the frames
    // below add no bytes.
    std::istringstream pairs{std::string(hex)};
    std::string out;
    // The value is an int because std::hex has no effect on reading a char. "90" becomes 144 and
    // is then narrowed to the byte 0x90; the loop ends when no number is left.
    for (int value; pairs >> std::hex >> value;) out += static_cast<char>(value);
    return out;
}

// The server's side of a frame.
template <class Response>
game_message receive(const Response& response) {
    // A dropped frame becomes an empty game_message, so a test that expected content fails on its
    // expectations instead of dereferencing an empty optional.
    auto message = read_game_message(response.SerializeAsString());
    return message ? *message : game_message{};
}

// One frame of each envelope, worked out by hand: the client and the stand-in server share the schemas, so
// that a wrong number there would agree with itself.

TEST(game_messages_on_the_wire, mahjong_request) {
    // The loaded schema is state shared by all tests in the process, so each test loads its own
    // before it builds or reads a frame.
    load_game_schema(mahjong);
    // A tag is the field number times 8 plus the wire type: 3 * 8 + 2 = 26, or 1a, opens a
    // length-delimited field 3. Its length 0x14 is 20, from 4 bytes for sid and 8 each for tableId
    // and gps.
    EXPECT_EQ(join_table_request({"s1", "123456", "114,22"}),
              bytes("08 02"                         // cmd 2
                    "  1a 14"                       // field 3, 20 bytes
                    "  0a 02 73 31"                 // sid
                    "  12 06 31 32 33 34 35 36"     // tableId
                    "  1a 06 31 31 34 2c 32 32"));  // gps
}

TEST(game_messages_on_the_wire, mahjong_response) {
    load_game_schema(mahjong);
    // Varints carry seven bits a byte, lowest first: 90 4e is 16 + 78 * 128 = 10000. The tag 8a 02
    // is 10 + 2 * 128 = 266 = 33 * 8 + 2. In the body, five bytes of 80 hold 35 zero bits, so the
    // final 01 stands for 2 to the 35th, which would not fit a 32-bit time.
    const auto message =
        read_game_message(bytes("18 90 4e"                  // cmd 10000
                                " 8a 02 07"                 // field 33, 7 bytes
                                " 08 80 80 80 80 80 01"));  // 2 to the 35th
    ASSERT_TRUE(message);
    EXPECT_EQ(message->cmd, game_command::SEND_HEART_BEAT);
    ASSERT_TRUE(message->get<heart_beat>());
    EXPECT_EQ(message->get<heart_beat>()->currentTime, 1LL << 35);
}

TEST(game_messages_on_the_wire, doudizhu_request) {
    load_game_schema(doudizhu);
    // A refusal is spelled out as 2. It is not left at 0 or omitted, so the server can tell "no"
    // from a missing answer.
    EXPECT_EQ(agree_dismiss_request(false), bytes("08 10"            // cmd 16
                                                  " 5a 02 08 02"));  // field 11: agree 2
}

TEST(game_messages_on_the_wire, doudizhu_response) {
    load_game_schema(doudizhu);
    // A negative number fills a ten-byte varint, so nextPlayer takes 11 bytes with its tag. With 2
    // for userId, 4 for two cards and 2 for lastPlayer that makes the 19 announced. The cards are
    // unpacked: the tag 20 is repeated before each.
    const auto message =
        read_game_message(bytes("18 08"                              // cmd 8, a play
                                " 4a 13"                             // field 9, 19 bytes
                                " 08 07"                             // userId
                                " 20 4f 20 54"                       // changeCards 79 84
                                " 28 ff ff ff ff ff ff ff ff ff 01"  // nextPlayer -1
                                " 30 07"));                          // lastPlayer
    ASSERT_TRUE(message);
    // Besides the shared model that get offers, the message still holds the protobuf response of
    // its schema, and as reaches it by its exact type.
    const auto* response = message->as<proto::doudizhu::Response>();
    ASSERT_TRUE(response);
    // A play that leaves no card is told from a pass by its command alone.
    EXPECT_EQ(response->cmd(), proto::doudizhu::Request::SEND_DIS_CARD);
    // The frame has no handCards field at all, and protobuf reads an absent repeated field as an
    // empty list.
    const auto& play = response->senddiscardresponse();
    EXPECT_THAT(play.handcards(), IsEmpty());
    EXPECT_THAT(play.changecards(), ElementsAre(79, 84));
    EXPECT_EQ(play.nextplayer(), -1);
    EXPECT_EQ(play.lastplayer(), 7);
}

TEST(game_messages_on_the_wire, chudadi_request) {
    load_game_schema(chudadi);
    // aa 9c 01 is 42 + 28 * 128 + 1 * 16384 = 20010. The body is the literal word "content", seven
    // letters in field 1, which with its own tag and length gives the 9 bytes of field 13.
    EXPECT_EQ(delay_check_request(), bytes("08 aa 9c 01"                           // cmd 20010
                                           " 6a 09 0a 07 63 6f 6e 74 65 6e 74"));  // field 13: "content"
}

TEST(game_messages_on_the_wire, chudadi_response) {
    load_game_schema(chudadi);
    // The frame has an error and a command but no body, and still has to be read. The text is
    // looked up under the loaded schema, so chudadi must still be loaded when find_game_error is
    // called.
    const auto message =
        read_game_message(bytes("08 0e"      // error 14
                                " 18 08"));  // cmd 8
    ASSERT_TRUE(message);
    EXPECT_EQ(message->error, proto::chudadi::Response::DISCARD_ERROR_YC);
    EXPECT_EQ(find_game_error(message->error).text, "硬锄玩法有牌能出必须出");
}

// The command number comes from the loaded schema: the same apply_dismiss_request sends 0x1b, 27,
// at mahjong and 0x0e, 14, at chudadi. The frame is the tag 08 and that number, with no empty body
// after it.
TEST(game_messages, requests_without_a_body_are_their_command_alone) {
    load_game_schema(mahjong);
    EXPECT_EQ(user_ready_request(), bytes("08 04"));
    EXPECT_EQ(user_quit_request(), bytes("08 15"));
    EXPECT_EQ(apply_dismiss_request(), bytes("08 1b"));
    load_game_schema(chudadi);
    EXPECT_EQ(apply_dismiss_request(), bytes("08 0e"));
    EXPECT_EQ(cancel_auto_request(), bytes("08 1e"));
}

TEST(game_messages, a_folder_on_json_has_no_schema) {
    // Mahjong is loaded first to show that a failed load also ends the schema before it. If
    // mahjong stayed in force, the request below would be 08 04 and the frame with cmd 10000 would
    // be read.
    EXPECT_TRUE(load_game_schema(mahjong));
    EXPECT_FALSE(load_game_schema("40000040"));
    EXPECT_EQ(user_ready_request(), "");
    EXPECT_FALSE(read_game_message(bytes("18 90 4e")));
}

// ---- refusals

TEST(game_messages, an_error_that_no_schema_names_is_still_a_refusal) {
    for (const char* folder : {mahjong, doudizhu, chudadi}) {
        load_game_schema(folder);
        for (const char* error : {"08 63", "08 ff ff ff ff ff ff ff ff ff 01"}) {  // 99 and -1
            // The suffix s makes the right side a std::string, without which two C strings could
            // not be joined. The error goes before cmd 1, in the order of their field numbers.
            const auto message = read_game_message(bytes(error + " 18 01"s));
            ASSERT_TRUE(message);
            // A number the schema doesn't name has to survive as non-zero. Were it turned into 0,
            // the frame would count as a success and the client would go on without a room.
            EXPECT_NE(message->error, 0);
            EXPECT_FALSE(message->get<room_info>());
            EXPECT_EQ(find_game_error(message->error).shown, game_error::form::silent);
        }
    }
}

TEST(game_messages, one_number_is_another_refusal_in_each_schema) {
    using enum game_error::form;
    using enum game_error::effect;
    // Errors are looked up by number in the loaded schema, and the meanings shift between schemas:
    // 11 is a failed discard at mahjong but a card not held at doudizhu, and the lack of coins is
    // 32 in one and 33 in another. The texts are compared whole, so a change of wording has to be
    // made here too.
    const struct {
        const char* folder;
        int error;
        const char* text;
        game_error::form shown;
        game_error::effect then;
    } cases[] = {
        {mahjong, 2, "牌桌不存在！", box, reconnect_unless_finished},
        {mahjong, 11, "出牌失败,或当前不在您的回合！", box, reconnect},
        {mahjong, 32, "", silent, coin_not_enough},
        {doudizhu, 2, "牌桌不存在！", box, reconnect_unless_finished},
        {doudizhu, 11, "您当前没有这张牌，请重新刷新", box, reconnect},
        {doudizhu, 12, "出牌与规则不符，请重新选择", label, none},
        {chudadi, 13, "当前出牌必须包含方块3", label, none},
        {chudadi, 16, "无法退出房间！", box, none},
        {chudadi, 33, "", silent, coin_not_enough},
    };
    for (const auto& expected : cases) {
        load_game_schema(expected.folder);
        const auto error = find_game_error(expected.error);
        // The trace adds folder and number to a failure, for instance "20000040 12", since all
        // cases share the same three expectations.
        SCOPED_TRACE(expected.folder + " "s + std::to_string(expected.error));
        EXPECT_EQ(error.text, expected.text);
        EXPECT_EQ(error.shown, expected.shown);
        EXPECT_EQ(error.then, expected.then);
    }
}

TEST(game_messages, only_a_lack_of_stamina_is_told_while_entering) {
    load_game_schema(mahjong);
    EXPECT_EQ(entry_error_text(proto::mahjong::Response::LEAGUE_COIN_NO_ENOUGH), "体力不足！！！");
    EXPECT_EQ(entry_error_text(proto::mahjong::Response::TABLE_NOTFIND_ERROR), "");
    load_game_schema(doudizhu);
    // The mahjong constant is used on purpose while doudizhu is loaded: what counts is the bare
    // number, and under this schema it doesn't mean a lack of stamina.
    EXPECT_EQ(entry_error_text(proto::mahjong::Response::LEAGUE_COIN_NO_ENOUGH), "");
}

// ---- rooms

template <class Response, class Request>
Response room_answer() {
    // Builds one room for whichever schema it is given. The field names are the same in all three,
    // so one template serves, and each schema's own numbering is what the reading side has to
    // undo.
    Response response;
    response.set_cmd(Request::CREATE_TABLE);
    auto& table = *response.mutable_createtableresponse();
    table.set_tableid("203941");
    table.set_gameid(20000200);
    table.set_owner(11);
    table.set_totalround(8);
    table.set_position(6);  // of its club: no seat
    // The rules of the room travel as JSON text inside a string field; the model hands them out
    // parsed, which expect_room checks through peopleNum.
    table.set_gameinfo(R"({"peopleNum": 2})");
    // This user comes first and has a free seat, so nothing but the negative id can be the reason
    // for leaving it out of the model.
    table.add_users()->set_userid(-5);
    table.mutable_users(0)->set_position(2);
    // The ids follow the seats: 11, 12, 18, 12 and 12. With the user -5 above, six go out. Seat 7
    // doesn't exist and player 12 comes three times, which leaves 11 and 12.
    for (const int seat : {0, 1, 7, 1, 1}) {
        auto& user = *table.add_users();
        user.set_userid(11 + seat);
        user.set_position(seat);
        // The two bytes e6 98 begin a UTF-8 letter of three. The model has to show U+FFFD in their
        // place, because a broken sequence would trip code that expects valid text, such as a JSON
        // dump.
        user.set_nickname(seat == 0 ? "阿\xe6\x98" : "小明");
        // Three billion below zero is beyond 32 bits, so a score narrowed to int on its way would
        // come out changed.
        user.set_totalscore(-3'000'000'000);
    }
    return response;
}

// Response is the type expected inside play. Whatever command brought the room, play holds the
// schema's UserReconnectResponse, so the table has one type to read for a new room and for a
// re-entry.
template <class Response>
void expect_room(const game_message& message) {
    EXPECT_EQ(message.cmd, game_command::CREATE_TABLE);
    const auto* table = message.get<room_info>();
    ASSERT_TRUE(table);
    EXPECT_EQ(table->tableId, 203941);
    EXPECT_EQ(table->owner, 11);
    EXPECT_EQ(table->position, 6);
    // room_answer leaves the dealer out, and that must read as -1: protobuf's default 0 would name
    // the player in seat 0.
    EXPECT_EQ(table->zhuangPos, -1);
    EXPECT_EQ(table->gameInfo.value("peopleNum"), 2);
    ASSERT_EQ(table->users.size(), 2u) << "no table has a seat 7, nobody an id below 0, or two seats";
    EXPECT_EQ(table->users[0].nickname, "阿\ufffd") << "cut in the middle of a letter";
    EXPECT_EQ(table->users[1].userId, 12);
    EXPECT_EQ(table->users[1].totalScore, -3'000'000'000);
    // The answer sets no coin, so an absent value and 0 are both accepted here.
    EXPECT_EQ(table->users[1].coin.value_or(0), 0);

    // any_cast on a pointer gives null unless the stored type matches exactly, so this also fails
    // if the room of another schema was stored.
    const auto* play = std::any_cast<Response>(&table->play);
    ASSERT_TRUE(play);
    EXPECT_EQ(play->nextdiscardpos(), -1) << "nobody's turn before the deal";
    EXPECT_EQ(play->users_size(), 3);
}

// The schema is loaded before receive, since the frame is read by whatever is loaded at that
// moment. The same room goes through all three, so a field that is mapped for one schema and
// forgotten for another shows up here.
TEST(game_messages, rooms_of_all_schemas_become_the_one_model) {
    load_game_schema(mahjong);
    expect_room<proto::mahjong::UserReconnectResponse>(
        receive(room_answer<proto::mahjong::Response, proto::mahjong::Request>()));
    load_game_schema(doudizhu);
    expect_room<proto::doudizhu::UserReconnectResponse>(
        receive(room_answer<proto::doudizhu::Response, proto::doudizhu::Request>()));
    load_game_schema(chudadi);
    expect_room<proto::chudadi::UserReconnectResponse>(
        receive(room_answer<proto::chudadi::Response, proto::chudadi::Request>()));
}

TEST(game_messages, re_entry_keeps_the_state_of_play) {
    load_game_schema(doudizhu);
    proto::doudizhu::Response response;
    response.set_cmd(proto::doudizhu::Request::USER_RECONNECT);
    auto& table = *response.mutable_userreconnectresponse();
    table.set_zhuangpos(2);
    // The -1 has to come back as it was sent. If it fell to 0, seat 0 would seem to have
    // discarded.
    table.set_discardpos(-1);
    table.add_callscoreinfo(-1);
    auto& user = *table.add_users();
    user.set_userid(5);
    // Card 0 is a real entry. It must not be skipped as a default value, or the hand would shrink
    // from four cards to three.
    for (const int card : {0, 3, 79, 93}) user.add_handcards(card);

    const auto message = receive(response);
    ASSERT_TRUE(message.get<room_info>());
    EXPECT_EQ(message.get<room_info>()->zhuangPos, 2);
    const auto* play = std::any_cast<proto::doudizhu::UserReconnectResponse>(&message.get<room_info>()->play);
    ASSERT_TRUE(play);
    EXPECT_EQ(play->discardpos(), -1);
    EXPECT_THAT(play->users(0).handcards(), ElementsAre(0, 3, 79, 93));
}

// Mahjong sends this as 0x25, 37, the other two as 0x0c, 12. The client switches on game_command,
// so all of them have to arrive as the one value.
TEST(game_messages, the_table_is_gone_under_either_name) {
    load_game_schema(mahjong);
    EXPECT_EQ(read_game_message(bytes("18 25"))->cmd, game_command::SEND_RECONNECT_QUIT);
    load_game_schema(doudizhu);
    EXPECT_EQ(read_game_message(bytes("18 0c"))->cmd, game_command::SEND_RECONNECT_QUIT);
    load_game_schema(chudadi);
    EXPECT_EQ(read_game_message(bytes("18 0c"))->cmd, game_command::SEND_RECONNECT_QUIT);
}

// ---- what no table can mean

TEST(game_messages, are_judged_by_what_a_table_reads_of_them) {
    using namespace GAME_IDS;
    // The player's own id decides how closely a draw is judged: in the SEND_PAI_DRAW case card 999
    // passes for player 8, whose card stays unread here, and drops the frame for player 7.
    get_user_info_ref()["userId"] = 7;
    // A thousand zeros as JSON text. Zero is a valid card, so the length of the list is what gets
    // it refused.
    const std::string too_many = json(std::vector<int>(1000)).dump();
    // The pairs lie close to the limits. For seats, -2 and 255 pass as nobody and 4 is dropped;
    // four users pass and five are dropped. A card of 256 is dropped where the table reads it,
    // while 999 passes in members it doesn't read, such as discard at SEND_USER_GANGCARD. Whether
    // -1 passes as a card depends on the member: laiCard takes it, changeCards doesn't.
    const struct {
        int game;
        const char* cmd;
        std::string taken, dropped;
    } cases[] = {
        {HZGMJ, "SEND_CARDS", R"({"piCard":[53,-1],"zhuangPos":-2,"laiCard":-1})", R"({"piCard":[256]})"},
        {HZGMJ, "SEND_CARDS", R"({"users":[{"cards":[-1,999]},{},{},{}]})", R"({"users":[{},{},{},{},{}]})"},
        {HZGMJ, "SEND_PAI_DRAW", R"({"userId":8,"card":999,"nextDiscardPos":9})",
         R"({"userId":7,"card":999})"},
        {HZGMJ, "SEND_USER_DISCARD", R"({"userId":8,"disCardUserremainCards":[-1,999]})",
         R"({"userId":8,"disCardUserremainCards":)" + too_many + "}"},
        {HZGMJ, "SEND_USER_PENGCARD", R"({"discard":999,"canUserCards":[999]})",
         R"({"huhintList":[{"huCardMap":[{"key":256}]}]})"},
        {HZGMJ, "SEND_USER_GANGCARD", R"({"discard":999})", R"({"usedCards":[256]})"},
        {HZGMJ, "USER_PASSCARD", R"({"nextDiscardPos":-9,"canUserCards":[999]})", R"({"nextDiscardPos":4})"},
        {HZGMJ, "SEND_ROUND_RECORD", R"({"remainCards":[999],"laiziCard":999,"winners":[1001]})",
         R"({"mapai":[256]})"},
        {HZGMJ, "USER_RECONNECT", R"({"discardPos":-2,"position":99})", R"({"discardPos":4})"},
        {DDZ, "SEND_CARDS", R"({"nextDiscardPos":255})", R"({"piaoPai":256})"},
        {DDZ, "SEND_USER_QDZ", R"({"lastPosition":255,"nextPosition":-2})", R"({"nextPosition":4})"},
        {DDZ, "SEND_USER_QDZ2", R"({"godCard":-1})", R"({"leftCards":[-1]})"},
        {DDZ, "SEND_PUSH_ROUND_RESULT", R"({"curQDZPos":255,"leftCards":[-1]})", R"({"zhuangPos":4})"},
        {DDZ, "USER_RECONNECT", R"({"curQDZPos":-2,"callScoreInfo":[-1,999]})", R"({"curQDZPos":4})"},
        {CDD, "SEND_CARDS", R"({"piaoPai":999})", R"({"nextDiscardPos":4})"},
        {CDD, "SEND_DIS_CARD", R"({"nextPlayer":-2,"outCards":[-1]})", R"({"nextPlayer":4})"},
        {CDD, "SEND_DIS_CARD", R"({"changeCards":[81]})", R"({"changeCards":[-1]})"},
        {CDD, "SEND_DIS_CARD", R"({"changeCards":[255]})", R"({"changeCards":[256]})"},
        {CDD, "SEND_DIS_CARD", R"({"outCards":)" + too_many + "}", R"({"handCards":)" + too_many + "}"},
        {CDD, "SEND_PASS_PAI", R"({"nextPlayer":-2})", R"({"nextPlayer":4})"},
        {CDD, "SEND_GAME_OVER", R"({"users":[{"position":255}]})", R"({"users":[{},{},{},{},{}]})"},
    };
    for (const auto& one : cases) {
        load_game_schema(game_folder_of(one.game));
        // Each body is written as JSON and turned into a frame for the game's schema, so it goes
        // through the same parsing and judging as a frame from a server.
        const auto read = [&](const std::string& body) {
            return read_game_message(to_binary(one.game, {one.cmd, json::parse(body)}));
        };
        EXPECT_TRUE(read(one.taken)) << one.cmd << one.taken;
        EXPECT_FALSE(read(one.dropped)) << one.cmd << one.dropped;
    }
    // The user record is shared as well; without this the id 7 would stay set for the tests that
    // follow.
    forget_user_record();
}

TEST(game_messages, a_member_that_belongs_to_another_command_is_not_judged) {
    load_game_schema(chudadi);
    proto::chudadi::Response response;
    response.set_cmd(proto::chudadi::Request::SEND_PASS_PAI);
    // The command says pass while the body filled in belongs to a discard. Judging by which
    // members are present, rather than by the command, could lose a harmless frame.
    response.mutable_senddiscardresponse()->set_nextplayer(255);
    EXPECT_TRUE(read_game_message(response.SerializeAsString()));
}

TEST(game_messages, a_ready_at_mahjong_tells_the_coins_of_its_player_alone) {
    const json ready = json::parse(R"({"userId":7,"users":[{"userId":7,"position":255},{"userId":8}]})");
    // int(...) in the first pair settles the element type of the list, which the second, bare
    // braces then convert to. Of the two users sent, mahjong keeps player 7, who is named as
    // ready, and chudadi keeps both.
    for (const auto& [game, listed] : {std::pair{int(GAME_IDS::HZG_COIN), 1u}, {GAME_IDS::CDD_COIN, 2u}}) {
        load_game_schema(game_folder_of(game));
        const auto message = read_game_message(to_binary(game, {"SEND_USER_READY", ready}));
        ASSERT_TRUE(message && message->get<user_ready>());
        const auto& users = message->get<user_ready>()->users;
        ASSERT_EQ(users.size(), listed);
        EXPECT_EQ(users[0].coin, 0) << "left out";
    }
}

TEST(json_answers, refuse_only_by_an_error_that_says_something) {
    // Servers differ in how they say "no error", so zero as number or text, empty values, null and
    // false all count as none.
    for (const json& error : json::parse(R"([0, 0.0, "0", "", null, false, {}, []])"))
        EXPECT_FALSE(refuses_re_entry(json{{"error", error}})) << error;
    for (const json& error : json::parse(R"([2, -1, "2", "gone", true, {"code": 2}])"))
        EXPECT_TRUE(refuses_re_entry(json{{"error", error}})) << error;
}

TEST(json_answers, give_a_seat_back_by_the_table_that_they_bring) {
    // Code 500 or error 2 refuses even beside a tableId. Once a list of users is there the answer
    // carries a table to sit down at, and the same code or error no longer counts.
    for (json answer : {json{{"code", 500}, {"tableId", 7}}, json{{"error", 2}, {"tableId", 7}}}) {
        EXPECT_TRUE(refuses_re_entry(answer)) << answer;
        answer["users"] = json::parse(R"([{"userId": 1}])");
        EXPECT_FALSE(refuses_re_entry(answer)) << answer;
    }
}

}  // namespace
}  // namespace lumora
