/*
 * Sets up the players, one room and the routes of each subject, and then keeps the socket servers
 * beating on the shared clock. Pushes go to every guest of the center or of the game server,
 * either as JSON text or as the bytes of a game's schema. Whatever is put on the clock is kept in
 * appointments, because its callbacks point back at the hall.
 */
#include "stand_in/hall.h"

#include "core/games/catalogue.h"
#include "session/links/commands.h"
#include "stand_in/clubs/clubs.h"
#include "stand_in/game_frames.h"
#include "stand_in/lobby/lobby.h"
#include "stand_in/table/table.h"

namespace lumora {

using nlohmann::json;

namespace {

template <class Send>
void to_all(const stand_in_server& server, Send send) {
    for (auto& guest : server.guests()) send(*guest);
}

json now() { return {{"currentTime", std::int64_t(the_world().wall() * 1000)}}; }

}  // namespace

std::string socket_frame(int command, const json& data) {
    // The data is dumped by itself first, so it travels as a string inside the outer object and
    // the client has to parse twice.
    return json{{"cmd", command}, {"data", data.dump()}}.dump();
}

stand_in_hall::stand_in_hall(const hall_doors& doors)
    : entry(doors.identity, doors.entry), web({}, doors.web) {
    for (auto& [id, name] : {std::pair{1001, "晚风"}, {1002, "阿海"}, {1003, "小满"}, {1004, "老陈"}})
        players[id] = {.userId = id, .nickname = name, .headImg = "/heads/" + std::to_string(id) + ".png"};
    players[1003].sex = SOUND_SEX::women;
    rooms[123456] = {.tableId = 123456, .gameId = GAME_IDS::HZGMJ, .users = {1002, 1003}};

    // Runs when the servers and the first players are there, since each subject gets the whole
    // hall.
    for (auto serve : {serve_entry, serve_accounts, serve_phones, serve_heads, serve_rooms, serve_shop,
                       serve_activities, serve_clubs, serve_center, serve_tables, serve_coin_hall,
                       serve_records, serve_rankings, serve_real_names})
        serve(*this);
    // Clients take a silence of more than 4 seconds, or of more than 10 at the center, for a lost link.
    appointments = {the_clock().every(2, [this](double) { beat(true); }),
                    the_clock().every(5, [this](double) { beat(false); })};
}

stand_in_hall::~stand_in_hall() {
    // A callback that outlived the hall would call into a destroyed object.
    for (auto each : appointments) the_clock().cancel(each);
}

void stand_in_hall::after(double seconds, std::function<void()> call) {
    appointments.push_back(the_clock().after(seconds, std::move(call)));
}

void stand_in_hall::beat(bool of_game) {
    if (!heartbeats) return;
    if (!of_game) return push_from_center(CENTER_SERVER_PROTO::MSG_HEART_BEAT_CENTER_PUSH, now());
    const auto message = heart_beat_frame(my_game);
    // No bytes mean that the game speaks JSON frames, and so gets the beat as text.
    if (message.empty())
        push_from_game(HEART_BEAT_COMMAND::MSG_HEART_BEAT_PUSH, now());
    else
        push_from_game(message);
}

void stand_in_hall::restart_game_server() {
    constexpr double pause = 3;
    game.drop_all();
    // Refusing lasts for the pause of 3 seconds, so a client that comes back at once is turned
    // away.
    game.refuse(true);
    after(pause, [this] { game.refuse(false); });
    // Collected first, with a share in each table, so that the loop over rooms is done before a
    // table vanishes, whatever that does to the rooms.
    std::vector<std::shared_ptr<stand_in_table>> tables;
    for (const auto& [number, room] : rooms)
        if (room.table) tables.push_back(room.table);
    for (const auto& table : tables) table->vanish();
}

void stand_in_hall::push_from_center(int command, const json& data) {
    to_all(center, [&](auto& guest) { guest.send_text(socket_frame(command, data)); });
}

void stand_in_hall::push_from_game(int command, const json& data) {
    to_all(game, [&](auto& guest) { guest.send_text(socket_frame(command, data)); });
}

void stand_in_hall::push_from_game(const std::string& message) {
    to_all(game, [&](auto& guest) { guest.send_binary(message); });
}

}  // namespace lumora
