/*
 * Asks the server for the stakes of the coin games and for the games with a running activity,
 * keeps the answers by game and starts a match from them. A request names an event; the routes
 * entered here bring its answer to a store function, which fills the maps and tells the views to
 * refresh. Each game has a newest_word for its levels and one for its activity, and an answer is
 * stored only if that accepts it. start_quickly() picks a level from the kept list and joins
 * through play_coin_game().
 */
#include "hall/coins/coin_levels.h"

#include "core/app/client.h"
#include "core/app/errand.h"
#include "core/app/launch_tools.h"
#include "core/app/notify_center.h"
#include "core/games/game_switch.h"
#include "core/player/stored_settings.h"
#include "core/player/user_record.h"
#include "core/views/tell_player.h"
#include "core/wire/endpoints.h"
#include "core/wire/parse_number.h"
#include "core/wire/read_json.h"
#include "core/wire/web_query.h"
#include "engine/scene/clip.h"
#include "engine/system/clock.h"
#include "hall/data/hall_routes.h"
#include "hall/events.h"
#include "session/entry/update_manager.h"
#include "session/links/network.h"
#include "session/web/ask.h"
#include "session/web/newest_word.h"

namespace lumora {

using nlohmann::json;

namespace {

// A maximum from here on is shown as no maximum, just like 0 or less.
constexpr std::int64_t no_upper_bound = 1'000'000'000;

std::map<int, newest_word> newest_levels, newest_activities;  // by game

// Below 10000 the plain number, whole multiples without a fraction, the rest rounded to one place:
// 9999 stays, 20000 gives 2万, 12345 gives 1.2万 and 19999 gives 2.0万.
std::string in_wan(std::int64_t coins) {
    constexpr int wan = 10000;
    if (coins < wan) return std::to_string(coins);
    if (coins % wan == 0) return std::to_string(coins / wan) + "万";
    char text[32];
    std::snprintf(text, sizeof text, "%.1f万", double(coins) / wan);
    return text;
}

// The switch for the activity is on for 1 alone, while coinSwtisch stays without a value if the
// server sends none.
stake_level read_level(const json& from) {
    return {.gameId = read_int(from, "gameId"),
            .level = read_int(from, "level"),
            .baseScore = read_integer(from, "baseScore"),
            .onlineNum = read_integer(from, "onlineNum"),
            .minCoin = read_integer(from, "minCoin"),
            .maxCoin = read_integer(from, "maxCoin"),
            .activitySwitch = read_int(from, "activitySwitch") == 1,
            .coinSwtisch = find_int(from, "coinSwtisch")};
}

// The first level says whose list it is.
void store_levels(const http_response& answer) {
    std::vector<stake_level> levels;
    for (const json& each : read_list(answer.response_data, "data"))
        if (each.is_object()) levels.push_back(read_level(each));
    // An empty list, or a first level without a game, gives 0: nothing is stored and the older
    // list stays.
    const int game_id = levels.empty() ? 0 : levels.front().gameId;
    if (game_id != 0 && newest_levels[game_id].note()) {
        gt::start_coin_limite(game_id);
        // Passes a check of its own, so the activity can be refused although the list is taken.
        gt::set_coin_act_state(game_id, levels.front().activitySwitch);
        // Last, because the line above still reads the first level.
        gt::lastCoinTableData[game_id] = std::move(levels);
    }
    // Raised even if nothing was stored.
    events().raise(ui_notify_update_hall_coin_view);
}

// Without them he stands before an empty hall. A time-out has no words of its own.
void no_levels(const http_failure& failure) {
    if (the_errand) return;
    if (read_text(failure.response_data).empty()) return events().raise(ui_notify_hall_coin_fail);
    routes().general_failure(failure);
}

// Where a game is missing, its activity has ended.
void store_activities(const http_response& answer) {
    const json games = answer.response_data.value("data", json());
    // Without a list or an object nothing is known, so all marks stay and no view is told.
    if (!games.is_structured()) return;
    std::map<int, bool> runs;
    // Every known game starts as ended, and the answer then switches on those it names. With 3 and
    // 5 known and 5 and 7 in the answer, 3 ends while 5 and 7 run. An object instead of a list
    // names none, so all end.
    for (const auto& [game_id, before] : gt::CoinActLimite) runs[game_id] = false;
    if (games.is_array())
        for (const json& game : games)
            if (const auto game_id = parse_number<int>(read_text(game))) runs[*game_id] = true;
    for (const auto& [game_id, now] : runs) gt::set_coin_act_state(game_id, now);
    events().raise(ui_notify_update_hall_coin_view);
}

}  // namespace

std::string coin_range_text(const stake_level& level) {
    const bool is_open = level.maxCoin <= 0 || level.maxCoin >= no_upper_bound;
    return in_wan(level.minCoin) + (is_open ? "以上" : "-" + in_wan(level.maxCoin));
}

// The two events for levels share their success handler and differ in failure: the announced one
// always reports to the coin hall, the quiet one goes through no_levels().
void enter_coin_routes(route_table& table) {
    table.on_success("hall_coin_fast_event", store_levels);
    table.on_awaited("hall_coin_view_event", store_levels);
    table.on_failure("hall_coin_view_event",
                     [](const http_failure&) { events().raise(ui_notify_hall_coin_fail); });
    table.on_success("hall_coin_hb_event", store_activities);
    table.on_failure("hall_coin_fast_event", no_levels);
    table.never_at_table("hall_coin_fast_event");
    for (const char* id : {"hall_coin_hb_event", "update_my_redpacket_num"}) table.quiet(id);
}

namespace gt {

// Lists, freshness and activities go together; afterwards start_quickly() returns false until a
// new list is stored.
void forget_coin_levels() {
    lastCoinTableData.clear();
    lastCoinTableLimite.clear();
    CoinActLimite.clear();
}

void requestHallCoinConfig(int game_id, bool announce) {
    if (announce) lock_screen("正在加载配置,请稍等..", 5);
    // The name chosen here decides which of the routes above gets the answer.
    g_notifyer->request_http_event({.event_name = announce ? "hall_coin_view_event" : "hall_coin_fast_event",
                                    .url = with_query(web_api() + "api/table/getCoinTableInfoList",
                                                      {{"gameId", game_id}, {"sid", get_my_sid()}})});
}

void requestHallHbConfig() { ask_web("hall_coin_hb_event", "api/table/getCoinGameIdByOpenActivity"); }

void start_coin_limite(int game_id) {
    lastCoinTableLimite.insert(game_id);
    // Every mark sets its own timer and the first to run out removes the game: marked at 0 and at
    // 15 seconds, it is stale at 20.
    the_clock().after(fresh_seconds, [game_id] { lastCoinTableLimite.erase(game_id); });
}

void set_coin_act_state(int game_id, bool runs) {
    if (newest_activities[game_id].note()) CoinActLimite[game_id] = runs;
}

// Looks without adding the game, as operator[] would; each entry is also one that
// store_activities() goes through.
bool runs_coin_act(int game_id) { return CoinActLimite.contains(game_id) && CoinActLimite.at(game_id); }

// With 5000 coins and open levels from 1000, 3000 and 10000, the bar rises to 1000 and then 3000,
// and the third is too dear, so the answer is 1. Of equal minimums the first wins. A level from 0
// never passes the bar and is chosen only by standing first. An empty list gives 0 too, so the
// caller must not index with it.
std::size_t get_my_level_data(const std::vector<stake_level>& levels) {
    std::size_t chosen = 0;
    std::int64_t bar = 0;
    for (std::size_t index = 0; index < levels.size(); ++index) {
        const stake_level& level = levels[index];
        if (level.coinSwtisch != 1 || level.minCoin > get_my_coin() || level.minCoin <= bar) continue;
        chosen = index;
        bar = level.minCoin;
    }
    return chosen;
}

bool start_quickly(int game_id) {
    const auto held = lastCoinTableData.find(game_id);
    if (held == lastCoinTableData.end()) return false;
    // Indexing is sound because store_levels() keeps no empty list.
    play_coin_game(held->second[get_my_level_data(held->second)]);
    return true;
}

void play_coin_game(const stake_level& level) {
    const json request = {{"sid", get_my_sid()},
                          {"gameId", level.gameId},
                          {"tableType", level.level},
                          {"gameType", 0},
                          {"hcVersion", g_version}};
    g_net->set_proto_type(proto_type::json);
    api_pb_set_game_id(level.gameId);
    g_client.isGameLoadingTips = true;
    g_update_mgr->request_http_event(g_game_check_type::join_coin_game, level.gameId, game_coin_join_room_url,
                                     request.dump());
    lock_screen(10);
    // Written as soon as the request is made, without looking at its outcome.
    user_storage_data(coin_last_game_id, level.gameId);
}

clip* show_ani_atlas(node& parent, const std::string& file, const std::string& movement, vec2 at) {
    auto made = clip::from_file(file);
    if (!made) return nullptr;
    made->set_position(at);
    made->play(movement, true);
    // The parent owns the clip from here on; the caller's pointer is good only as long as the
    // parent keeps it.
    return static_cast<clip*>(&parent.adopt(std::move(made), 1));
}

}  // namespace gt

}  // namespace lumora
