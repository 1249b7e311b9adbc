// The logged-in player's own account, as the log-in answered it and later answers patched it. One record for
// the process; it survives a log-out until the next log-in replaces it. Session id and identity number in it
// are never logged.
#pragma once

#include <nlohmann/json_fwd.hpp>

namespace lumora {

void set_user_info(nlohmann::json record);
nlohmann::json get_user_info();
nlohmann::json& get_user_info_ref();
void userinfo_clear();

int get_my_id();
std::string get_my_name();
std::string get_my_url();
std::string get_my_ip();
int get_my_sex();
std::string get_my_sid();
std::string get_my_gid();
std::int64_t get_my_coin();
std::int64_t get_my_diamond();
std::int64_t get_my_ticket();  // hundredths of a yuan
int get_my_vip();
std::string get_my_idcard();
void set_hasRenzheng(bool proved = true);  // his real name is known to the hall or his store
std::optional<int> get_guide_step();
int get_my_salesStaff();
std::optional<nlohmann::json> get_my_newRedPacket();
std::optional<int> get_my_roomCount();
std::int64_t get_recharge_limit();
std::int64_t get_my_recharge();
int get_charge_state();

void set_my_sign(const std::string& sign);
void set_my_ticket(std::int64_t ticket);
void set_my_coin_game(std::int64_t coin);
void set_my_diamond(std::int64_t diamond);
void set_my_agid(int club);
void set_my_salesStaff(int role);
void set_my_newRedPacket(const nlohmann::json& offer);
void set_my_coin(const nlohmann::json& balances);  // whatever of the balances an answer holds
void set_charge_state(const nlohmann::json& balances);

// How often the balances or the new player's packet were changed by anything but set_my_coin().
int balance_changes();

// Seconds by which the local clock is ahead of the server's.
void set_server_time(double milliseconds);
double get_server_time();

void user_logout();  // forgets the saved log-in, not the record

void forget_user_record();  // and the clock, for a new run

}  // namespace lumora
