/*
 * Asks the web API for a recorded round and turns the answer into the record state. Each request
 * carries a wish: the list that asked, the origin of the replay and the count of give-ups at that
 * moment. The routes act on an answer or a failure only while its wish still stands.
 * battle_data_response then checks the content, stores it for the record state, closes the lists
 * and changes the scene.
 */
#include "session/records/replay_requests.h"

#include "core/app/notify_center.h"
#include "core/games/game_switch.h"
#include "core/player/replay_content.h"
#include "core/player/user_cache.h"
#include "core/player/user_record.h"
#include "core/views/tell_player.h"
#include "core/views/texts.h"
#include "core/views/view.h"
#include "core/wire/endpoints.h"
#include "core/wire/read_json.h"
#include "core/wire/web_query.h"
#include "host/device/lua_bridge.h"
#include "session/events.h"

namespace lumora {

using nlohmann::json;

namespace {

constexpr const char* replay_request = "battle_record_data_event";

// A count instead of a list of requests: raising it by one makes each earlier wish stale at once
// and leaves later ones alone.
int times_given_up = 0;

struct replay_wish {
    handle<view> list;
    replay_origin origin;
    // Copied when the wish is made: one made at 2 stands until give_up_replays() makes the count
    // 3.
    int given_up_before = times_given_up;
};

// Null if the answer carries no wish, its list is gone or closing, or replays were given up since.
// The routes then stay silent.
const replay_wish* standing_wish(const auto& answer) {
    const auto* wish = asked_about<replay_wish>(answer);
    const bool stands =
        wish && wish->list && !wish->list->closing() && wish->given_up_before == times_given_up;
    return stands ? wish : nullptr;
}

// An own round is named by its record and number, another player's by its code alone.
void ask(const char* path, const std::string& code, const std::string& record_id, int round,
         replay_wish wish) {
    const std::string url =
        with_query(game_battle_room_url + path, {{"isOthers", wish.origin.mine_see_other_record},
                                                 {"playBackCode", code},
                                                 {"seq", record_id},
                                                 {"currentRound", round},
                                                 {"sid", get_my_sid()}});
    g_notifyer->request_http_event({.event_name = replay_request, .url = url, .about = std::move(wish)});
}

}  // namespace

void request_replay(view& list, const std::string& record_id, int round, replay_origin origin) {
    ask("getRecordPlayBack", "0", record_id, round, {list, std::move(origin)});
}

// The code alone names the round, so the record goes as "0" and the round as 0.
// mine_see_other_record is what ask() sends as isOthers.
void request_replay_by_code(view& list, const std::string& code, int agId, bool of_coin_game) {
    ask(of_coin_game ? "getOtherCoinPlayBack" : "getRecordPlayBack", code, "0", 0,
        {list, {.agId = agId, .mine_see_other_record = true}});
}

void give_up_replays() { ++times_given_up; }

void enter_replay_routes(route_table& table) {
    table.on_success(replay_request, [](const http_response& answer) {
        if (const auto* wish = standing_wish(answer))
            battle_data_response(read_object(answer.response_data, "data"), wish->origin);
    });
    // The handler keeps a reference to the table, which must therefore live as long as its routes.
    table.on_failure(replay_request, [&table](const http_failure& failure) {
        if (standing_wish(failure)) table.general_failure(failure);
    });
    table.never_at_table(replay_request);
}

// Whatever can refuse comes before the first change: an empty list gives game 0 and the first box,
// a game without a table the second, and neither closes the lists.
void battle_data_response(const json& content, replay_origin origin) {
    const json& elements = read_list(content, "content");
    const int game_id = elements.empty() ? 0 : read_int(elements.front(), "gameId");
    if (game_id <= 0) return show_box("没有此条战绩记录", fairy_type::cry);
    if (!has_table(game_id)) return show_box("这个玩法的牌局暂时无法回放", fairy_type::cry);

    api_set_search_path_by_gameid(game_id);
    for (const json& user : read_list(elements.front(), "users"))
        if (const auto id = find_int(user, "userId")) UserCacheMgr.getUserByID(*id).setDataBySever(user);
    // Content and origin must be in place before the scene is replaced, since the record state
    // plays from them.
    g_record_data = content;
    set_replay_origin(std::move(origin));

    events().raise(ui_notify_close_battle_room_list);
    events().raise(ui_notify_close_battle_record_list);
    events().raise(ui_notify_close_common_code_input);
    g_notifyer->replace_app_scene(app_state::record);
}

// Without a whole number as code nothing is sent, and no box says so.
void battle_share_response(const json& answer) {
    const auto code = find_integer(answer, "playBackCode");
    if (!code) return;
    g_lua_bridge->wx_share_text(
        "玩家【" + name_in_sentence(get_my_name()) + "】分享了一个回放码:" + std::to_string(*code) +
            ",在大厅点击进入战绩页面，然后点击查看回放按钮，输入回放码点击确定后即可查看。",
        false);
}

}  // namespace lumora
