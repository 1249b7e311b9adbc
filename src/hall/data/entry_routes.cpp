// The ways to a seat as far as the web API leads them, and what the player is told of any failure in the
// hall.
#include "core/app/client.h"
#include "core/app/errand.h"
#include "core/views/tell_player.h"
#include "core/views/toast.h"
#include "core/wire/endpoints.h"
#include "core/wire/log_missing.h"
#include "core/wire/read_json.h"
#include "hall/data/hall_data.h"
#include "hall/data/hall_routes.h"
#include "hall/events.h"
#include "session/entry/room_entry.h"
#include "session/web/routes.h"

namespace lumora {

using nlohmann::json;

namespace {

namespace refusal_code {
constexpr int no_stamina = 3003, in_passing = 468;
// still_seated and relief_offered lead the player anywhere only when lua_json comes along, as it
// holds the table or the offer to act on.
constexpr int too_few_coins = 4001, still_seated = 4003, relief_offered = 4004;
}  // namespace refusal_code

// Empty after a time-out, and for downloads, whose failures are records.
std::string text_of(const http_failure& failure) {
    return failure.response_data.is_structured() ? "" : read_text(failure.response_data);
}

// Silent for an empty text and during an errand. Two codes get a passing tip and the rest a box,
// which for still_seated also offers the way back to the table.
void tell_of_failure(const http_failure& failure) {
    const std::string text = text_of(failure);
    if (text.empty() || the_errand) return;
    if (failure.response_code == refusal_code::no_stamina) return show_finish_tip(text, 0.8);
    if (failure.response_code == refusal_code::in_passing) return show_finish_tip(text, 0.6);
    if (failure.response_code != refusal_code::still_seated || !failure.lua_json)
        return show_box(text, fairy_type::cry);
    // The table is copied into the handler, because the failure is just a reference and the player
    // may press the button long after this call has ended.
    events().raise(ui_notify_open_msg_box,
                   {.type = msgbox_type::confirm,
                    .text = text,
                    .confirm = [table = *failure.lua_json] { return_to_table(table); },
                    .fairy = fairy_type::cry});
}

// Never returns an empty text, so a box built from it always says something. Once the player has
// been sent back and has asked again, still_seated gets the settling text, since another return
// would lead nowhere.
std::string text_or_ours(const http_failure& failure) {
    const bool leads_nowhere = g_hall_data && g_hall_data->next.has_been_back();
    if (failure.response_code == refusal_code::still_seated && leads_nowhere) return still_settling_text;
    return text_of(failure).empty() ? entry_failed_text : text_of(failure);
}

// goes_back has to stay last in the chain: it changes the state of next and starts the return, so
// it may run only when the code and the table fit. It agrees once for each enter(), and true means
// that the failure is dealt with.
bool leads_back_for_next_match(const http_failure& failure) {
    return failure.response_code == refusal_code::still_seated && failure.lua_json && g_hall_data &&
           g_hall_data->next.goes_back(*failure.lua_json);
}

// Over a finished table nothing but a box leads on, so there every other failure gets one.
void entry_failed(const http_failure& failure) {
    // Tried before the again state gets its box, because that box would lead to the hall and cut
    // off the return that has just begun.
    if (leads_back_for_next_match(failure)) return;
    if (g_client.CURRENT_SCENE == app_state::again) return fail_entry(text_or_ours(failure));
    if (failure.response_code == refusal_code::relief_offered && failure.lua_json)
        return events().raise(notify_check_join_help_coin, *failure.lua_json);
    if (failure.response_code == refusal_code::too_few_coins)
        return events().raise(notify_check_join_help_finish);
    // A quick join gets a box even for an empty text or during an errand, where tell_of_failure
    // would stay silent. still_seated is left to that function, which can offer the return.
    if (failure.event_name == "quick_join_room_event" && failure.response_code != refusal_code::still_seated)
        return show_box(text_or_ours(failure));
    tell_of_failure(failure);
}

// An invitation asks without a game; it is for the one that was just played.
success_route go_on(const endpoint& asked, void (hall_data::*road)(const json&, int)) {
    // The handler is stored in the route table and outlives this call, so it captures by value. An
    // answer that arrives when no hall_data exists is logged if fields are missing, and then
    // dropped.
    return [=](const http_response& answer) {
        const std::string address = asked;
        log_missing(answer.response_data, {"addr"}, address);
        // The coin address is not expected to name a table, so a missing tableId is logged for the
        // other addresses alone.
        const bool names_room = address != std::string(game_coin_join_room_url);
        if (names_room) log_missing(answer.response_data, {"tableId"}, address);
        const int* game_id = asked_about<int>(answer);
        if (g_hall_data) (g_hall_data->*road)(answer.response_data, game_id ? *game_id : g_client.game_id);
    };
}

// The first of two steps: this answer turns a number into a table and its game, and
// api_join_room_check then makes the real attempt to join. A gameId of zero or less ends it here
// with a box.
void join_gameid_response(const http_response& answer) {
    const json& room = answer.response_data;
    log_missing(room, {"tableId", "gameId"}, std::string(join_gameid_url));
    if (read_int(room, "gameId") <= 0) return show_box(entry_failed_text, fairy_type::cry);
    api_join_room_check({{"tableId", read_int(room, "tableId")}, {"gameId", read_int(room, "gameId")}},
                        g_game_check_type::join_game);
}

}  // namespace

void enter_entry_routes(route_table& table) {
    const std::pair<const char*, success_route> roads[] = {
        {"create_room_event", go_on(game_create_room_url, &hall_data::create_room_response)},
        {"join_room_event", go_on(game_join_room_url, &hall_data::join_room_response)},
        {"quick_join_room_event", go_on(game_quick_join_room_url, &hall_data::quick_join_room_response)},
        {"join_coin_event", go_on(game_coin_join_room_url, &hall_data::join_coin_room_response)},
        {"join_coin_with_pb_event",
         go_on(game_coin_join_room_url, &hall_data::join_coin_room_with_pb_response)},
        {"join_coin_with_pb_guanzhan_event", {}},  // no game has a command to watch a coin match
    };
    // Every way shares entry_failed, which tells them apart by event name and code; a new way
    // needs just a row above.
    for (const auto& [id, road] : roads) {
        table.on_awaited(id, road);
        table.on_failure(id, entry_failed);
        table.never_repeat(id);
        table.never_at_table(id);
    }
    // Has no failure row of its own, so a refusal here doesn't pass through entry_failed and its
    // returns to a table.
    table.on_awaited("join_gameid_event", join_gameid_response);
    table.never_at_table("join_gameid_event");
}

void enter_failure_routes(route_table& table) {
    // Takes the failures that have no row of their own. The update check below has one, and shows
    // its fixed text whatever the answer says.
    table.general_failure = tell_of_failure;
    table.on_failure("check_game_update_event",
                     [](const http_failure&) { show_box("获取游戏版本信息失败!"); });
}

}  // namespace lumora
