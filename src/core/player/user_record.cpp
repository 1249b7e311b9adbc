/*
 * Keeps the player's account as one JSON object in a static `account`, beside the server's clock
 * and a counter of balance changes. A log-in answer replaces the object, later setters patch
 * single keys of it, and the getters read it afresh at each call. Setters that go through
 * change_balance() move the counter; set_my_coin() and the plain writes don't. Logging out clears
 * the saved log-in and leaves this object alone, while forget_user_record() resets the whole
 * account.
 */
#include "core/player/user_record.h"

#include <nlohmann/json.hpp>

#include "core/app/client.h"
#include "core/app/hooks.h"
#include "core/player/stored_settings.h"
#include "core/player/way_back.h"
#include "core/wire/read_json.h"
#include "engine/system/clock.h"
#include "engine/system/settings.h"

namespace lumora {

using nlohmann::json;

namespace {

struct account {
    json user_info = json::object();
    std::optional<double> server_began;  // its 1970 on the_clock(), which nobody can set
    int balance_changes = 0;
};

account& mine() {
    static account logged_in;
    return logged_in;
}

const json& info() { return mine().user_info; }

// Stores first, then compares the old value with the new one, so the same amount again doesn't
// count: coin 500 to 500 leaves the counter, 500 to 450 adds one. An absent key starts as null, so
// its first amount counts too.
void change_balance(const char* key, const json& value) {
    if (std::exchange(mine().user_info[key], value) != value) ++mine().balance_changes;
}

}  // namespace

void set_user_info(json record) {
    mine().user_info = record.is_object() ? std::move(record) : json::object();
    ++mine().balance_changes;
    // Without a positive id the cached player and his club stay as they are.
    if (get_my_id() <= 0) return;
    // The cached id has to be read before the next line overwrites it; otherwise a change of
    // player would go unnoticed and he would inherit the other's club.
    if (user_get_data(last_my_uid_cache, 0) != get_my_id()) remember_club(0);  // it was somebody else's
    user_storage_data(last_my_uid_cache, get_my_id());
}

json get_user_info() { return info(); }
// What is written through this reference doesn't move balance_changes().
json& get_user_info_ref() { return mine().user_info; }
void userinfo_clear() { mine().user_info = json::object(); }

void forget_user_record() { mine() = {}; }

int get_my_id() { return read_int(info(), "userId"); }
std::string get_my_name() {
    const std::string name = read_text(info(), "nickname", read_text(info(), "nickName"));
    return name.empty() ? "无名氏" : name;
}
std::string get_my_url() { return read_text(info(), "headImg"); }
std::string get_my_ip() { return read_text(info(), "ip", "0.0.0.0"); }
int get_my_sex() { return read_int(info(), "sex", SOUND_SEX::man); }
std::string get_my_sid() { return read_text(info(), "sid"); }
std::string get_my_gid() { return read_text(info(), "gid"); }
std::int64_t get_my_coin() { return read_amount(info(), "coin"); }
std::int64_t get_my_diamond() { return read_amount(info(), "diamond"); }
std::int64_t get_my_ticket() { return read_amount(info(), "ticket"); }
int get_my_vip() { return read_int(info(), "vip"); }
std::string get_my_idcard() { return read_text(info(), "idcard"); }
void set_hasRenzheng(bool proved) { g_client.hasRenzheng = proved; }
std::optional<int> get_guide_step() { return find_int(info(), "guide"); }
int get_my_salesStaff() { return read_int(info(), "salesStaff"); }
std::optional<json> get_my_newRedPacket() {
    return has(info(), "newRedPacket") ? std::optional(info()["newRedPacket"]) : std::nullopt;
}
std::optional<int> get_my_roomCount() { return find_int(info(), "roomCount"); }
std::int64_t get_recharge_limit() { return read_amount(info(), "rechargeLimit"); }
std::int64_t get_my_recharge() { return read_amount(info(), "userRecharge"); }
int get_charge_state() { return read_int(info(), "chargeStatus"); }

void set_my_sign(const std::string& sign) { mine().user_info["sign"] = sign; }
void set_my_ticket(std::int64_t ticket) { change_balance("ticket", ticket); }
void set_my_coin_game(std::int64_t coin) { change_balance("coin", coin); }
void set_my_diamond(std::int64_t diamond) { change_balance("diamond", diamond); }
void set_my_agid(int club) { mine().user_info["agId"] = club; }
void set_my_salesStaff(int role) { mine().user_info["salesStaff"] = role; }
void set_my_newRedPacket(const json& offer) { change_balance("newRedPacket", offer); }

int balance_changes() { return mine().balance_changes; }

void set_my_coin(const json& balances) {
    for (const char* key :
         {"coin", "diamond", "bankcoin", "baseBankCoin", "userRecharge", "dailyRecharge", "rechargeLimit",
          "ticket", "idcard", "vip", "salesStaff", "salesStaffPoint", "newRedPacket", "roomCount"})
        if (has(balances, key)) mine().user_info[key] = balances[key];
}

void set_charge_state(const json& balances) {
    // Taken whole: what the answer lacks is gone from the record too.
    for (const char* key : {"chargeStatus", "coinCharge"}) {
        mine().user_info.erase(key);
        if (has(balances, key)) mine().user_info[key] = balances[key];
    }
}

void set_server_time(double milliseconds) {
    // Places the server's 1970 on the_clock(): at clock 50, an answer of 1,700,000,000,000 ms
    // gives 50 - 1,700,000,000 = -1,699,999,950. Negative times count as 0.
    mine().server_began = the_clock().now() - std::clamp(milliseconds / 1000, 0., 1e11);
}
double get_server_time() {
    if (!mine().server_began) return 0;
    // With that start, clock 60 puts the server at 1,700,000,010; a wall clock of 1,700,000,013.4
    // is floored, and the result is 3.
    return std::floor(the_world().wall()) - (the_clock().now() - *mine().server_began);
}

void user_logout() {
    // The cast limits the reset to the log_in_values part of the client; its other members keep
    // their values.
    static_cast<log_in_values&>(g_client) = {};
    forget_way_back();
    // Last, so that all that was forgotten above leaves the disk with it.
    settings().overwrite(
        {{login_userType_key, ""}, {login_openid_key, ""}, {phone_key, ""}, {Login_time_key, "0"}});
    hooks().channel.loginOut();
}

}  // namespace lumora
