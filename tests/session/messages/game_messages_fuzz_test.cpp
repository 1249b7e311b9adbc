// A server gone mad: whatever bytes arrive, they are read or dropped, and what is read fits a table.
#include <gtest/gtest.h>

#include <random>

#include "engine/system/log.h"
#include "proto/chudadi.pb.h"
#include "proto/doudizhu.pb.h"
#include "proto/mahjong.pb.h"
#include "session/messages/game_messages.h"

namespace lumora {
namespace {

// One schema is chosen anew for each round, so a frame is often read by the rules of another game.
constexpr const char* folders[] = {"10000100", "20000040", "20000200"};

// Builds a valid answer to a re-entry with users 1 to 4 at positions 0 to 3. One template serves
// three schemas because their generated methods share the same names.
template <class Response, class Request>
std::string re_entry() {
    Response response;
    response.set_cmd(Request::USER_RECONNECT);
    auto& table = *response.mutable_userreconnectresponse();
    table.set_tableid("203941");
    table.set_gameinfo(R"({"peopleNum": 2})");
    for (int seat = 0; seat < 4; ++seat) {
        table.add_users()->set_userid(seat + 1);
        table.mutable_users(seat)->set_position(seat);
        table.mutable_users(seat)->set_nickname("玩家");
    }
    return response.SerializeAsString();
}

template <class Response, class Request>
std::string chat() {
    Response response;
    response.set_cmd(Request::SEND_MESSAGE);
    response.mutable_sendmessageresponse()->set_content(R"({"msgcode": 1, "len": 7, "chairID": 1})");
    return response.SerializeAsString();
}

// A quarter of the frames is pure noise. The others start from a valid one, which gets them past
// the first checks and deeper into the reader.
class chaos {
public:
    std::string next() {
        if (pick(4) == 0) return noise(pick(200));
        std::string frame = frames[pick(frames.size())];
        // Up to three bytes change. This has to come before the cut, which may leave an empty
        // frame, and pick(0) would divide by zero.
        for (auto changes = pick(4); changes > 0; --changes) frame[pick(frame.size())] = letter();
        if (pick(3) == 0) frame.resize(pick(frame.size()));
        if (pick(5) == 0) frame += noise(pick(40));
        return frame;
    }
    std::size_t pick(std::size_t count) { return random() % count; }

private:
    char letter() { return static_cast<char>(random()); }
    std::string noise(std::size_t size) {
        std::string out(size, '\0');
        std::ranges::generate(out, [this] { return letter(); });
        return out;
    }

    // A fixed seed gives the same frames in each run, so a failure can be repeated.
    std::mt19937 random{20261226};
    const std::array<std::string, 6> frames = {
        re_entry<proto::mahjong::Response, proto::mahjong::Request>(),
        re_entry<proto::doudizhu::Response, proto::doudizhu::Request>(),
        re_entry<proto::chudadi::Response, proto::chudadi::Request>(),
        chat<proto::mahjong::Response, proto::mahjong::Request>(),
        chat<proto::doudizhu::Response, proto::doudizhu::Request>(),
        chat<proto::chudadi::Response, proto::chudadi::Request>(),
    };
};

// Messages without a table pass. A table must keep to the largest size, valid seats and positive
// user ids, since later code may use them as indexes and keys.
void expect_possible(const game_message& message) {
    const auto* table = message.get<room_info>();
    if (!table) return;
    ASSERT_LE(table->users.size(), static_cast<std::size_t>(largest_table));
    ASSERT_TRUE(is_seat(table->zhuangPos));
    for (const room_user& user : table->users) ASSERT_TRUE(is_seat(user.position) && user.userId > 0);
}

TEST(game_messages, survive_any_bytes) {
    // Silences the log for 200,000 rounds of broken input. The former sink is kept and put back
    // after the loop.
    const auto sink = set_log_sink([](severity, const std::string&) {});
    chaos server;
    int read = 0, dropped = 0;
    for (int round = 0; round < 200'000; ++round) {
        load_game_schema(folders[server.pick(3)]);
        const auto message = read_game_message(server.next());
        ++(message ? read : dropped);
        if (message) expect_possible(*message);
    }
    set_log_sink(sink);
    // Both counts guard the test itself: if nearly everything were read or dropped, it would prove
    // little.
    EXPECT_GT(read, 1000);
    EXPECT_GT(dropped, 1000);
}

}  // namespace
}  // namespace lumora
