/*
 * Keeps g_room, the one room of the process, in step with the robots hook and UserCacheMgr. A
 * whole answer goes through store, which clears the old room, seats each listed user and then
 * finds the player's own seat. Single arrivals and departures edit the same list; whoever leaves
 * while a round's result is pending waits in cache_remove_users until checkRemoveCacheUsers runs.
 * Views are seats turned so that my_seat_pos comes first, and the conversions give nothing until
 * max_user_count is set.
 */
#include "core/player/room_users.h"

#include "core/app/client.h"
#include "core/app/hooks.h"
#include "core/games/game_switch.h"
#include "core/player/table_values.h"
#include "core/player/user_cache.h"
#include "core/player/user_record.h"
#include "engine/system/log.h"

namespace lumora {

namespace {

constexpr int ready = 1;

std::set<int> cache_remove_users;  // who has left, and stays listed until the round's result has closed

std::vector<room_user>& users() { return g_room.info.users; }

// Round the table, also for a seat that a smaller table does not have.
int around(int place) {
    // Callers check their view or seat against this count first, so it is at least 1 here. C++
    // keeps the sign of a remainder: -1 % 4 is -1, and adding 4 makes it 3.
    const int seats = g_room.max_user_count;
    return (place % seats + seats) % seats;
}

// Must run after the list has changed, as it looks the player up there; a watcher who is not
// listed gets -1.
void find_my_seat() {
    const room_user* me = get_room_user_by_id(get_my_id());
    g_room.my_seat_pos = me ? me->position : -1;
}

// An empty `onLine` leaves the cached state alone. Watchers are cached too, but take no seat among
// the robots.
void take_seat(const room_user& user, std::optional<int> onLine) {
    Userdata& known = UserCacheMgr.getUserByID(user.userId);
    known.setDataByCommond(user);
    known.onLine = onLine.value_or(known.onLine);
    if (user.position >= 0) hooks().robots.addSeatId(user.position, user.userId);
}

void store(room_info answer, std::optional<int> onLine) {
    // Comes first, since it wipes g_room.info and those waiting to leave; later it would wipe the
    // new room.
    clear_room_info();
    g_room.info = std::move(answer);
    for (const room_user& user : users()) take_seat(user, onLine);
    find_my_seat();
    g_room.current_table_id = g_room.info.tableId;
    g_room.current_table_creator = g_room.info.owner;
    set_current_table_Banker(g_room.info.zhuangPos);
}

}  // namespace

// The 0 marks every listed user online in the cache; the entries in the room keep the state the
// answer gave.
void set_room_info(room_info answer) { store(std::move(answer), 0); }

void set_room_info_on_reconnect(room_info answer) {
    answer.is_reconnect = true;
    // An answer without a game id falls back on the client's current game.
    api_set_search_path_by_gameid(answer.gameId ? answer.gameId : g_client.game_id);
    set_room_info(std::move(answer));
    g_client.watch_user_sit_state = g_room.info.userPosition > 0;
}

// These answers tell who is away only later; until then everybody keeps the state that was known.
void set_room_data(room_info answer) { store(std::move(answer), {}); }

void set_room_data_on_reconnect(room_info answer) {
    answer.is_reconnect = true;
    api_set_search_path_by_gameid(g_client.game_id);
    set_room_data(std::move(answer));
}

// Leaves current_table_id and max_user_count as they were.
void clear_room_info() {
    hooks().robots.clearPlayer();
    g_room.my_seat_pos = g_room.current_table_creator = g_room.current_table_Banker = -1;
    g_room.info = {};
    cache_remove_users.clear();
}

void set_current_table_Banker(int seat) { g_room.current_table_Banker = g_room.info.zhuangPos = seat; }

room_info& get_room_info() { return g_room.info; }
const game_rules& get_game_info() { return g_room.info.gameInfo; }
std::vector<room_user>& get_room_users_info() { return users(); }

void set_room_users_info(std::vector<room_user> list) {
    users() = std::move(list);
    for (const room_user& user : users()) take_seat(user, user.onLine);
    find_my_seat();
}

// A user already listed is ignored, unless he had left and was only waiting to be removed; then
// his old entry makes way for the new one.
void add_room_users_info(const room_user& user) {
    room_user* listed = get_room_user_by_id(user.userId);
    const bool had_left = cache_remove_users.erase(user.userId) != 0;
    if (listed && !had_left) return;
    if (listed) give_up_seat(*listed);  // he comes back while the result that still lists him is open
    users().push_back(user);
    take_seat(user, 0);
    find_my_seat();
}

void give_up_seat(const room_user& leaver) {
    // Goes before the erase, after which `leaver` no longer refers to the same user.
    hooks().robots.removeSeatId(leaver.position);
    // The index is the distance from the start of the list, so `leaver` must be an element of that
    // list and never a copy.
    users().erase(users().begin() + (&leaver - users().data()));
}

void remove_room_users_info(int user_id) {
    if (g_table.game_game_round_end_info.has_value()) return remove_after_result(user_id);
    if (const room_user* leaver = get_room_user_by_id(user_id)) give_up_seat(*leaver);
}

void remove_after_result(int user_id) {
    if (room_user* leaver = get_room_user_by_id(user_id)) leaver->onLine = 1;
    cache_remove_users.insert(user_id);
}

void checkRemoveCacheUsers() {
    // The set is emptied before the loop, because a removal puts the id back into it if a result
    // is still pending.
    for (const int user_id : std::exchange(cache_remove_users, {})) remove_room_users_info(user_id);
}

void update_room_user_state(int user_id, int onLine) {
    // Without this, checkRemoveCacheUsers would later remove somebody who is here again.
    if (onLine == 0) cache_remove_users.erase(user_id);  // he has come back to his round
    UserCacheMgr.getUserByID(user_id).onLine = onLine;
    if (room_user* user = get_room_user_by_id(user_id)) user->onLine = onLine;
}

void update_room_userId_gamestate(int user_id, int state, std::optional<std::int64_t> betCoin) {
    room_user* user = get_room_user_by_id(user_id);
    if (!user) return;
    user->state = state;
    // No bet given means that the old one stands.
    user->betCoin = betCoin.value_or(user->betCoin);
}

void set_room_all_users_state(int state) {
    for (room_user& user : users()) user.state = state;
}

room_user* get_room_user_by_id(int user_id) {
    const auto found = std::ranges::find(users(), user_id, &room_user::userId);
    return user_id > 0 && found != users().end() ? &*found : nullptr;
}

room_user* get_room_user_by_deskid(int seat) {
    const auto found = std::ranges::find(users(), seat, &room_user::position);
    // Watchers are listed at -1, so without the test for a negative seat a search for -1 would
    // find one of them.
    return seat >= 0 && found != users().end() ? &*found : nullptr;
}

room_user* get_room_user_by_viewid(int view_id) {
    const auto seat = viewid_to_deskid(view_id);
    return seat ? get_room_user_by_deskid(*seat) : nullptr;
}

std::optional<int> get_room_user_viewid_by_id(int user_id) {
    const room_user* user = get_room_user_by_id(user_id);
    return user ? deskid_to_viewid(user->position) : std::nullopt;
}

std::string get_current_table_creator_name() {
    const room_user* owner = get_room_user_by_id(g_room.current_table_creator);
    return owner ? owner->nickname : "";
}

std::string get_room_user_sex_by_deskid(int seat) {
    const room_user* user = get_room_user_by_deskid(seat);
    if (!user) return "";
    return user->sex == SOUND_SEX::women ? "woman" : "man";
}

bool get_room_user_ready(int user_id) {
    const room_user* user = get_room_user_by_id(user_id);
    return user && user->state == ready;
}

bool get_mine_sitting_state() { return get_room_user_by_id(get_my_id()) != nullptr; }

bool get_mine_can_exit() {
    const room_user* me = get_room_user_by_id(get_my_id());
    // A player who is not listed has no round to hold him.
    return !me || me->canExit;
}

std::optional<int> viewid_to_deskid(int view_id) {
    const int seats = g_room.max_user_count;
    // With 4 seats and the player at seat 2, view 1 is seat 2 and view 4 is (3 + 2) % 4 = seat 1.
    // For a watcher at -1, view 1 is seat 3.
    if (view_id >= 1 && view_id <= seats) return around(view_id - 1 + g_room.my_seat_pos);
    if (seats) log_warning("no view ", view_id, " at a table of ", seats);
    return {};
}

std::optional<int> deskid_to_viewid(int seat) {
    const int seats = g_room.max_user_count;
    // The reverse of viewid_to_deskid: with 4 seats and the player at 2, seat 1 gives -1, which
    // wraps to 3, so view 4.
    if (seat >= 0 && seat < seats) return around(seat - g_room.my_seat_pos) + 1;
    if (seats) log_warning("no seat ", seat, " at a table of ", seats);
    return {};
}

}  // namespace lumora
