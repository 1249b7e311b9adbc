// The one door to a seat: posts every wish for a table to the web API, and brings the player back to the
// table where he still sits. Made by the launcher, as `g_update_mgr`.
#pragma once

#include <nlohmann/json_fwd.hpp>

#include "core/app/data.h"

namespace lumora {

class game_packages;

enum class g_game_check_type {
    none = 0,
    select_game = 1,
    create_game = 2,
    join_game = 3,
    join_coin_game = 4,              // on JSON frames
    join_coin_game_pb = 5,           // on protocol buffers
    join_coin_game_pb_guanzhan = 6,  // the same, to watch
    reconnect_game = 7,
    default_game_download = 8,
    select_coin_game = 9,
    quick_join_club_game = 10,
    select_fk_game = 11,
};

std::string entry_address(g_game_check_type type);  // where the web API is asked for such a seat

// By this name the lock that stands while a table's server is awaited tells that the time was over.
inline constexpr const char* connect_room_socket = "connect_room_socket";
void lock_while_connecting();

class update_manager final : public data {
public:
    update_manager();
    ~update_manager() override;

    // The answer comes under the id of the kind, and is about the game; other kinds post nothing. The wish
    // stays the last one.
    void request_http_event(g_game_check_type type, int game_id, const std::string& url,
                            const std::string& request);

    // The wish that notify_check_game_update carries out: the JSON that went to the web API, or for
    // reconnect_game the `addr` of the table's server and the `userId` that sits there.
    void set_check_info(g_game_check_type type, int game_id, std::string request_info);

    void do_last_check_action();
    g_game_check_type pending_type() const { return last_check_info.check_type; }
    int pending_game() const { return last_check_info.game_id; }

    // Games that come as packages of their own; this edition has none.
    game_packages& packages() { return *own_packages; }

private:
    void re_enter(int game_id, const nlohmann::json& table);

    struct check_info {
        g_game_check_type check_type = g_game_check_type::none;
        int game_id = 0;
        std::string request_info;
    } last_check_info;
    std::unique_ptr<game_packages> own_packages;
};

inline update_manager* g_update_mgr = nullptr;

// An answer has named the table where the player still sits, by `gameId` and `addr`: back to it.
void return_to_table(const nlohmann::json& answer);

// Ends an attempt to enter: no connection and no lock stay, and a box tells why.
void fail_entry(const std::string& reason);
inline constexpr const char* connect_failed_text = "连接游戏服务器失败，请重试！!";

// The table's server has not answered in time. Called by root views when that lock tells so.
void give_up_entering();

}  // namespace lumora
