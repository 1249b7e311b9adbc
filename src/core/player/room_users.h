// The room of the process and those who sit in it: storing an answer, seats and the places on the screen
// where they show, look-ups by id, seat and view. Seats count from 0 as the server does; views count from 1,
// and the player himself sits at view 1. A watcher has the seat -1.
#pragma once

#include "core/player/room.h"

namespace lumora {

struct room_model {
    room_info info;  // its users are the one list of who is here; callers may change them in place
    int my_seat_pos = -1;
    int current_table_id = -1;
    int current_table_creator = -1;
    int current_table_Banker = -1;  // his seat, which the record has as `zhuangPos`
    int max_user_count = 0;         // seats of the loaded game; set by its configuration
    std::string game_server_addr;
};

inline room_model g_room;

void set_room_info(room_info answer);  // create, join, coin join, a replay
void set_room_info_on_reconnect(room_info answer);
void set_room_data(room_info answer);  // the same two for games on protocol buffers
void set_room_data_on_reconnect(room_info answer);
void clear_room_info();

void set_current_table_Banker(int seat);

room_info& get_room_info();
const game_rules& get_game_info();

std::vector<room_user>& get_room_users_info();
void set_room_users_info(std::vector<room_user> users);
void add_room_users_info(const room_user& user);
void remove_room_users_info(int user_id);    // at once, unless a round's result is pending
void remove_after_result(int user_id);       // he stays listed, marked away, until that has closed
void give_up_seat(const room_user& leaver);  // at once
void checkRemoveCacheUsers();                // lets those go who left while the result was pending

void update_room_user_state(int user_id, int onLine);
void update_room_userId_gamestate(int user_id, int state, std::optional<std::int64_t> betCoin = {});
void set_room_all_users_state(int state);

// Null when the seat is empty or the player has left; valid until somebody comes or goes.
room_user* get_room_user_by_id(int user_id);
room_user* get_room_user_by_deskid(int seat);
room_user* get_room_user_by_viewid(int view_id);
std::optional<int> get_room_user_viewid_by_id(int user_id);
std::string get_current_table_creator_name();
std::string get_room_user_sex_by_deskid(int seat);  // "woman", "man", or nothing for an empty seat
bool get_room_user_ready(int user_id);
bool get_mine_sitting_state();
bool get_mine_can_exit();

std::optional<int> viewid_to_deskid(int view_id);
std::optional<int> deskid_to_viewid(int seat);

int api_get_people_index(bool real);  // players by the rules; their code in `gameInfo` unless `real`

// Asks for a new room with the same rules and players; empty without a room.
std::optional<nlohmann::json> game_again_request();

}  // namespace lumora
