// A binary frame of the game server, whichever of the three schemas it is written in. The connection parses
// it once; connections, hall, log-in and voice read it through this, and so do tables for what all games say
// alike. What only one game says, its module reads from the schema's own message.
#pragma once

#include "core/player/room.h"
#include "session/messages/table_chat.h"

namespace lumora {

// The mahjong schema's names; the card games spell some of them otherwise.
enum class game_command {
    other,  // only the game's own module acts on it
    CREATE_TABLE,
    JOIN_TABLE,
    USER_RECONNECT,
    SEND_RECONNECT_QUIT,  // the table is gone
    SEND_USERQUIT_BY_ADMIN,
    SEND_HEART_BEAT,
    SEND_MESSAGE,
    SEND_JOIN_TABLE,
    SEND_USER_READY,
    SEND_USER_QUIT,
    SEND_USER_RECONNECT,
    SEND_USER_ONBACK,
    SEND_APPLY_DISMISS,
    SEND_AGREE_DISMISS,
    SEND_DISMISS_RESULT,
    SEND_AUTO_STATE,
    SEND_REMAIN_TIME,
    SEND_RECHARGE_CLIENT,
    SEND_GAME_READY_START,
    DELAY_CHECK,
};

struct heart_beat {
    std::int64_t currentTime;  // server's milliseconds
};

struct user_ready {
    int userId;
    int state;
    std::vector<room_user> users;
};

struct user_quit {
    int userId;
    bool isOwnerQuit;  // which dissolved the room before it began
    int tableId = 0;   // that he has left; 0: untold
};

struct user_link {
    int userId;
    int onLine;  // 0 at the table, 1 away: link lost, or the app in the background
};

struct dismiss_vote {
    int applicant;
    int applyTime;  // seconds
    std::int64_t startApplyTime;
};

struct dismiss_answer {
    int userId;
    int applicant;
    int agree;  // 1 yes; anything else ends the vote
};

struct dismiss_result {
    int applicant;
    int res;  // 1 dissolved by vote, 4 by the club
    int notAgreeUserId;
};

struct user_trusteeship {
    int userId;
    bool isAuto;
};

struct count_down {
    int time;  // seconds
    int type;  // 1 until the player is sent away
    int userId;
};

struct user_recharge {
    std::int64_t coin;
    int userId;
    int position;
    std::int64_t leagueCoin;
};

struct game_message {
    int error = 0;  // 0 accepted; anything else refused, also what no schema names. See game_errors.h
    game_command cmd = game_command::other;

    // What the command carries. The three room answers give a room whose `play` holds the schema's own
    // UserReconnectResponse, for create and join as well.
    std::variant<std::monostate, room_info, room_user, table_chat, heart_beat, user_ready, user_quit,
                 user_link, dismiss_vote, dismiss_answer, dismiss_result, user_trusteeship, count_down,
                 user_recharge>
        body;

    template <class Body>
    const Body* get() const {
        return std::get_if<Body>(&body);
    }

    // as<proto::mahjong::Response>(): the message itself; nothing when it is of another schema.
    template <class Response>
    const Response* as() const {
        return std::any_cast<Response>(&response);
    }

    std::any response;
};

// The schema of the game about to be entered, by its folder. False, with none current, for a folder on JSON
// frames.
bool load_game_schema(std::string_view game_src_id);

// By the current schema. Nothing, and a line in the log, for bytes that are no message or that no table can
// mean.
std::optional<game_message> read_game_message(std::string_view frame);

}  // namespace lumora
