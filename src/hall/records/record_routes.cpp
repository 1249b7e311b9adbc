// Records, replays and rankings: what is asked, and how the answers are read.
#include "core/app/notify_center.h"
#include "core/player/user_record.h"
#include "core/views/tell_player.h"
#include "core/wire/endpoints.h"
#include "core/wire/read_json.h"
#include "core/wire/web_query.h"
#include "hall/data/hall_routes.h"
#include "hall/events.h"
#include "hall/records/rankings.h"
#include "session/records/battle_records.h"
#include "session/records/replay_requests.h"
#include "session/web/routes.h"

namespace lumora {

using nlohmann::json;

namespace {

// The server knows these two addresses with "?&".
void ask_for_contest(const char* id, contest_query query) {
    lock_screen("正在获取排行榜信息......", 10);
    // Both contest requests share this address and differ only in their event name, which decides
    // what is done with the answer. The query travels along as the subject, so that
    // contest_ranks() can say which ranking its rows belong to.
    g_notifyer->request_http_event(
        {.event_name = id,
         .url = with_query(game_battle_room_url + "newDayRankBS?", {{"pageSize", 500},
                                                                    {"orderType", query.orderType},
                                                                    {"searchDay", query.searchDay},
                                                                    {"matchType", 0},
                                                                    {"sid", get_my_sid()}}),
         .about = query});
}

// The subject that was attached to the request, copied. Without one the result is a default value,
// such as 0, an empty text or a query of zeros, so callers cannot tell its absence from a real
// subject of that value.
template <class Subject>
Subject subject_of(const http_response& answer) {
    const Subject* subject = asked_about<Subject>(answer);
    return subject ? *subject : Subject{};
}

// The page that was asked for is raised together with its rows, and an empty list is raised too,
// so the receiver hears of a page that brought nothing.
void coin_ranks(const http_response& answer) {
    coin_rank_page page{subject_of<page_request>(answer), {}};
    for (const json& row : read_list(answer.response_data, "data"))
        page.rows.push_back({read_int(row, "userId"), read_text(row, "nickname"), read_integer(row, "coin")});
    events().raise(ui_notify_hall_rank_list, page);
}

void contest_ranks(const http_response& answer) {
    contest_ranking ranking{subject_of<contest_query>(answer), {}};
    // The rows lie two levels deep, as in {"data": {"data": [...]}}. A missing userId stays empty
    // instead of becoming 0, which is why it is read by find_int.
    for (const json& row : read_list(read_object(answer.response_data, "data"), "data"))
        ranking.rows.push_back({.userId = find_int(row, "userId"),
                                .nickname = read_text(row, "nickname"),
                                .joinTime = read_text(row, "joinTime"),
                                .winNum = read_integer(row, "winNum"),
                                .playCount = read_integer(row, "playCount"),
                                .score = read_integer(row, "score")});
    events().raise(ui_notify_hall_match_rank_success, ranking);
}

// Like the contest's userId, tableType is read by find_int, so that a missing one is not taken for
// type 0.
void coin_records(const http_response& answer) {
    std::vector<coin_record> games;
    for (const json& game : read_list(answer.response_data, "data"))
        games.push_back({.gameId = read_int(game, "gameId"),
                         .createTime = read_text(game, "createTime"),
                         .tableType = find_int(game, "tableType"),
                         .score = read_integer(game, "score")});
    events().raise(ui_notify_get_recordcoin_success, games);
}

// Fits a parser that needs nothing but the body into the route table. Parsers that also need the
// subject get a lambda of their own below.
success_route parse_by(void (*parser)(const json&)) {
    return [parser](const http_response& answer) { parser(answer.response_data); };
}

}  // namespace

// The page is its own subject and comes back through coin_ranks(). Page 2 of size 15 is sent as
// page=2 and limit=15.
void request_coin_rank(const page_request& page) {
    lock_screen("正在加载数据,请稍等..", 5);
    g_notifyer->request_http_event(
        {.event_name = "hall_rank_list_event",
         .url = with_query(hall_rank_url + "coin?",
                           {{"sid", get_my_sid()}, {"page", page.number}, {"limit", page.size}}),
         .about = page,
         .ended = page.ended});
}

// Asks with the default query, order 0 and day 0. The answer is only relayed as an event and its
// rows are not read here.
void request_match_rank() { ask_for_contest("club_check_match_rank_event", {}); }

void request_contest(contest_query query) { ask_for_contest("club_hall_match_rank_event", query); }

// The event name is the only link between a request and its route, so a name changed here must
// change where the request is made, and the other way round.
void enter_record_routes(route_table& table) {
    table.on_awaited("hall_rank_list_event", coin_ranks);
    table.on_awaited("club_check_match_rank_event",
                     tested(relay(ui_notify_check_match_rank_success), tell_msg));
    table.on_awaited("club_hall_match_rank_event", tested(contest_ranks, tell_msg));

    table.on_awaited("request_get_recordcoin_event", tested(coin_records, tell_msg));
    // The subject is the page size, by which the room list recognises the answer to its smaller
    // second try.
    table.on_awaited("battle_room_list_event", [](const http_response& answer) {
        battle_room_response(answer.response_data, subject_of<int>(answer));
    });
    table.on_success("battle_room_coin_list_event", parse_by(battle_room_coin_response));
    table.on_success("battle_record_share_event", parse_by(battle_share_response));
    // The text that was asked about goes to the parser with the body; the window of rounds
    // compares room_seq before it shows anything.
    table.on_awaited("battle_record_list_event", [](const http_response& answer) {
        battle_record_response(answer.response_data, subject_of<std::string>(answer));
    });
    enter_replay_routes(table);
}

}  // namespace lumora
