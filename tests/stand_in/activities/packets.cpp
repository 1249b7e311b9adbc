// Red packets: one for every three coin rounds, and one for binding an inviter.
#include "stand_in/activities/activities.h"

namespace lumora {

using nlohmann::json;

namespace {

constexpr int rounds_a_packet = 3;
constexpr const char* new_user_packet = "welcome";

// The number rises with each packet, packet-1 and then packet-2, so the id of an opened one does
// not fit a later one.
void make_ready(stand_in_packets& packets) { packets.ready = "packet-" + std::to_string(++packets.given); }

json progress(stand_in_hall& hall, const web_question&) {
    const auto& packets = hall.ledger<stand_in_packets>();
    return agreed({{"maxNum", rounds_a_packet},
                   {"playNum", packets.rounds},
                   {"isOver", 0},
                   {"redPacketId", packets.ready}});
}

json open_packet(stand_in_hall& hall, const web_question& asked) {
    auto& packets = hall.ledger<stand_in_packets>();
    const std::string id = text_asked(asked, "redPacketId");
    // The welcome packet lives in the player's own data, apart from the counted ones. Erasing it
    // makes it payable once, and opening it leaves `ready` and `rounds` as they were.
    if (json& more = hall.me().more; id == new_user_packet && !more.value("newRedPacket", json()).empty()) {
        more.erase("newRedPacket");
        return paid(hall, "2,200");
    }
    // `ready` is empty while no packet waits, and a missing id reads as empty too; without the
    // first test the two would match and pay.
    if (id.empty() || id != packets.ready) return refused("这个红包已经打开过了");

    packets.ready.clear();
    packets.rounds = 0;
    count_deed(hall, deed::red_packet);
    return paid(hall, "2,188");
}

}  // namespace

// Begins with the count full and a packet waiting, so the first can be opened before any round is
// played.
void stand_in_packets::open_offer() {
    running = true;
    rounds = rounds_a_packet;
    make_ready(*this);
}

// The order of the tests matters: rounds played while a packet waits are not counted. Opening it
// sets the count to 0, and the third round after that makes the next.
void count_coin_round(stand_in_hall& hall) {
    auto& packets = hall.ledger<stand_in_packets>();
    if (packets.running && packets.ready.empty() && ++packets.rounds == rounds_a_packet) make_ready(packets);
}

void offer_new_user_packet(stand_in_hall& hall, const stand_in_player& from) {
    hall.me().more["newRedPacket"] = {
        {"redPacketId", new_user_packet}, {"userId", from.userId}, {"nickname", from.nickname}};
}

void serve_packets(stand_in_hall& hall) {
    serve_json(hall, "/api/redPacket/getRedPacketInfoByPlayGame", progress);
    serve_json(hall, "/api/redPacket/openRedPacket", open_packet);
}

}  // namespace lumora
