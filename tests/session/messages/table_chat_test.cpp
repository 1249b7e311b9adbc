// Who speaks at a table, and that nobody does it in somebody else's name.
#include "session/messages/table_chat.h"

#include <gtest/gtest.h>

#include <nlohmann/json.hpp>

#include "proto/mahjong.pb.h"
#include "session/messages/game_messages.h"
#include "session/messages/game_requests.h"

namespace lumora {
namespace {

using nlohmann::json;

// A phrase has no userId key. The 7 that the tests hold against the envelope is the one under len.
const json phrase = {{"msgcode", 1}, {"len", 7}, {"duration", 3}, {"chairID", 2}};
const json voice = {{"msgcode", 3}, {"len", 2048}, {"duration", 3.4},
                    {"chairID", 2}, {"userId", 7}, {"buff", "AAA"}};

// The record is taken by value, so phrase and voice stay unchanged for the other tests.
json changed(json record, const char* key, json value) {
    record[key] = std::move(value);
    return record;
}

// 7 is the id that both records carry, so it passes and 8 doesn't. An envelope id of 0 counts as
// not told, and the record is then read on its own.
TEST(table_chat, the_sender_is_checked_against_the_envelope) {
    for (const json& record : {phrase, voice}) {
        ASSERT_TRUE(read_table_chat(record, 7)) << record;
        EXPECT_EQ(read_table_chat(record, 7)->userId, 7);
        EXPECT_TRUE(read_table_chat(record, 0)) << "servers may leave it out";
        EXPECT_FALSE(read_table_chat(record, 8)) << "another player's name";
    }
}

TEST(table_chat, drops_what_would_disturb_the_table) {
    EXPECT_FALSE(read_table_chat(json("hello")));
    EXPECT_FALSE(read_table_chat(changed(phrase, "msgcode", 5)));
    EXPECT_FALSE(read_table_chat(changed(phrase, "len", 0)));
    EXPECT_FALSE(read_table_chat(changed(phrase, "chairID", 9)));
    // Here the message is otherwise a complete voice clip, so the duration alone decides.
    EXPECT_FALSE(read_table_chat(changed(voice, "duration", 1e9))) << "would hold up all clips behind it";
}

TEST(table_chat, any_seat_below_zero_is_none) {
    // The fallback has chairID 0, so a chat that was dropped altogether would give 0 and fail
    // rather than look like the expected -1.
    EXPECT_EQ(read_table_chat(changed(phrase, "chairID", -2)).value_or(table_chat{.chairID = 0}).chairID, -1);
}

TEST(table_chat, travels_as_text_inside_a_game_message) {
    load_game_schema("10000100");
    // The whole record becomes JSON text in the content of the request. The server passes on that
    // text and adds the sender's id beside it, outside the reach of whoever wrote the record.
    const std::string sent = message_request(voice);
    proto::mahjong::Request request;
    ASSERT_TRUE(request.ParseFromString(sent));

    // As the server hands it on.
    proto::mahjong::Response response;
    response.set_cmd(proto::mahjong::Request::SEND_MESSAGE);
    response.mutable_sendmessageresponse()->set_userid(7);
    response.mutable_sendmessageresponse()->set_content(request.messagerequest().content());
    auto message = read_game_message(response.SerializeAsString());
    ASSERT_TRUE(message && message->get<table_chat>());
    EXPECT_EQ(message->get<table_chat>()->buff, "AAA");
    EXPECT_EQ(message->get<table_chat>()->duration, 3.4);

    // The envelope now says 8 while the text still says 7. The frame itself is read, but without a
    // chat in it, so the caller has to test get before using it.
    response.mutable_sendmessageresponse()->set_userid(8);
    message = read_game_message(response.SerializeAsString());
    ASSERT_TRUE(message);
    EXPECT_FALSE(message->get<table_chat>());
    // A record that isn't an object gives an empty request, not a frame with an empty body.
    EXPECT_EQ(message_request(json(3)), "");
}

}  // namespace
}  // namespace lumora
