#include "stand_in/game_frames.h"

#include "core/games/game_switch.h"
#include "session/messages/game_schemas.h"

namespace lumora {

namespace {

template <class Call>
std::string in_schema(int game_id, Call call) {
    const std::string folder = game_folder_of(game_id);
    if (folder == "10000100") return call(mahjong_schema());
    if (folder == "20000040") return call(doudizhu_schema());
    if (folder == "20000200") return call(chudadi_schema());
    return "";
}

void fill_table(stand_in_hall& hall, auto& table) {
    const auto& room = hall.rooms.at(hall.my_room);
    table.set_tableid(std::to_string(room.tableId));
    table.set_gameid(room.gameId);
    table.set_owner(room.users.front());
    table.set_gameinfo(room.gameInfo.dump());
    for (int seat = 0; seat < int(room.users.size()); ++seat) {
        const auto& player = hall.players.at(room.users[seat]);
        auto& user = *table.add_users();
        user.set_userid(player.userId);
        user.set_nickname(player.nickname);
        user.set_sex(player.sex);
        user.set_position(seat);
    }
}

}  // namespace

std::string heart_beat_frame(int game_id) {
    return in_schema(game_id, []<class Schema>(Schema) {
        typename Schema::Response beat;
        beat.set_cmd(Schema::Request::SEND_HEART_BEAT);
        beat.mutable_sendheartbeatresponse()->set_currenttime(std::int64_t(the_world().wall() * 1000));
        return beat.SerializeAsString();
    });
}

std::string seat_answer(stand_in_hall& hall, const std::string& frame) {
    return in_schema(hall.my_game, [&]<class Schema>(Schema) -> std::string {
        typename Schema::Request request;
        typename Schema::Response answer;
        if (!request.ParseFromString(frame)) return "";
        answer.set_cmd(request.cmd());
        if (request.cmd() == request.CREATE_TABLE)
            fill_table(hall, *answer.mutable_createtableresponse());
        else if (request.cmd() == request.JOIN_TABLE)
            fill_table(hall, *answer.mutable_jointableresponse());
        else if (request.cmd() == request.USER_RECONNECT)
            fill_table(hall, *answer.mutable_userreconnectresponse());
        else
            return "";
        return answer.SerializeAsString();
    });
}

std::string error_frame(int game_id, int error) {
    return in_schema(game_id, [error]<class Schema>(Schema) {
        typename Schema::Response answer;
        answer.set_error(error);
        return answer.SerializeAsString();
    });
}

std::string table_gone_frame(int game_id) {
    return in_schema(game_id, []<class Schema>(Schema) {
        typename Schema::Response push;
        if constexpr (std::is_same_v<Schema, mahjong_schema>)
            push.set_cmd(Schema::Request::SEND_RECONNECT_QUIT);
        else
            push.set_cmd(Schema::Request::PUSH_RECONNECT_DATA);
        return push.SerializeAsString();
    });
}

}  // namespace lumora
