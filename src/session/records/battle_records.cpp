/*
 * Asks for the rounds of a recorded room and turns the record answers into lists for the views.
 * Each response function reads its numbered members through read_numbered with a reader for one
 * entry, which in turn reads the users' scores and, for rooms, judges win or loss from them. Most
 * results leave as events; club records are returned to the caller. scores_of is apart from this:
 * it combines a room's players with the scores of one round.
 */
#include "session/records/battle_records.h"

#include "core/app/errand.h"
#include "core/app/notify_center.h"
#include "core/player/user_record.h"
#include "core/views/tell_player.h"
#include "core/wire/endpoints.h"
#include "core/wire/parse_number.h"
#include "core/wire/read_json.h"
#include "core/wire/web_query.h"
#include "session/events.h"

namespace lumora {

using nlohmann::json;

namespace {

constexpr int most_club_rooms = 200;
constexpr int rounds_a_page = 32;
constexpr int game_with_end_scores = 10000009;

// Lists come as members that are numbered from 1. No more can be there than the answer has members, whatever
// it claims; they are looked for among those, so that a wild `size` costs nothing.
template <class Read>
auto read_numbered(const json& from, std::string_view prefix, int size, Read read) {
    // The map puts the entries in the order of their numbers, whatever order the keys come in. It
    // holds pointers into the answer, which must stay unchanged until they are read. With size 3,
    // the members 2, 1 and 9 give the items 1 and 2; 9 is beyond the size, and the gap at 3 is not
    // filled.
    std::map<int, const json*> entries;
    if (from.is_object())
        for (const auto& [key, entry] : from.items()) {
            if (!key.starts_with(prefix) || !entry.is_object()) continue;
            // A suffix that is no number becomes 0, which the test for 1 and above then drops.
            const int number = parse_number<int>(std::string_view(key).substr(prefix.size())).value_or(0);
            if (number >= 1 && number <= size) entries[number] = &entry;
        }
    std::vector<decltype(read(from))> items;
    for (const auto& [number, entry] : entries) items.push_back(read(*entry));
    return items;
}

// The number of a record is only ever sent back, so it is kept as it came.
std::string read_seq(const json& entry) { return read_text(entry, "seq", "0"); }

std::vector<player_score> read_scores(const json& entry, const char* key, const char* other_key = nullptr) {
    std::vector<player_score> scores;
    // other_key is used only for a user who lacks the first key. A score of 0 under the first key
    // stands.
    for (const json& user : read_list(entry, "users"))
        scores.push_back({.name = read_text(user, "nickname"),
                          .score = read_integer(user, other_key && !has(user, key) ? other_key : key),
                          .userId = read_int(user, "userId")});
    return scores;
}

const player_score* find_player(const std::vector<player_score>& scores, int userId) {
    // The pointer leads into the vector passed in, so it is good only while that vector lives and
    // is not changed.
    const auto found = std::ranges::find(scores, userId, &player_score::userId);
    return found == scores.end() ? nullptr : &*found;
}

const player_score* find_me(const std::vector<player_score>& scores) {
    return find_player(scores, get_my_id());
}

game_outcome by_my_score(const std::vector<player_score>& scores) {
    // For rooms the sign of the player's own total decides. A total of 0, or a list without him,
    // is a draw.
    const player_score* me = find_me(scores);
    if (!me || me->score == 0) return game_outcome::draw;
    return me->score < 0 ? game_outcome::lose : game_outcome::win;
}

game_outcome against_the_others(const std::vector<player_score>& scores) {
    const player_score* me = find_me(scores);
    if (!me) return game_outcome::draw;
    // Coin rooms compare with the others, so a negative score can win. With 5, 5 and -10 both
    // leaders get a draw and the third loses; with 8, -3 and -5 the first wins alone.
    if (std::ranges::any_of(scores, [me](auto& other) { return other.score > me->score; }))
        return game_outcome::lose;
    const bool alone = std::ranges::count(scores, me->score, &player_score::score) == 1;
    return alone ? game_outcome::win : game_outcome::draw;
}

room_record read_room(const json& entry, const char* time_key, const char* score_key) {
    auto scores = read_scores(entry, score_key);
    // The outcome is worked out before the scores are moved into the record; afterwards the vector
    // would have nothing left to judge by.
    const game_outcome outcome = by_my_score(scores);
    return {.gameId = read_int(entry, "gameId"),
            .room_id = read_int(entry, "tableId"),
            .room_seq = read_seq(entry),
            .begine_time = read_text(entry, time_key),
            .matchType = read_int(entry, "matchType"),
            .user_scores = std::move(scores),
            .win_or_lose = outcome,
            .round = read_int(entry, "totalRound"),
            .gameState = read_int(entry, "gameState")};
}

room_record read_own_room(const json& entry) {
    // In this one game the result is read from endScore, and by_my_score judges by that number as
    // well.
    const bool at_the_end = read_int(entry, "gameId") == game_with_end_scores;
    return read_room(entry, "createTimeToString", at_the_end ? "endScore" : "totalScore");
}

room_record read_club_room(const json& entry) { return read_room(entry, "updateTime", "totalScore"); }

round_record read_round(const json& entry) {
    return {.index = read_int(entry, "currentRound"),
            .time = read_text(entry, "createTimeToString"),
            .scores = read_scores(entry, "currentScore"),
            .roomid = read_int(entry, "tableId"),
            .record_id = read_seq(entry),
            .gameId = read_int(entry, "gameId"),
            .playBackCode = read_text(entry, "playBackCode")};
}

coin_room_record read_coin_room(const json& entry) {
    // score is preferred, and currentScore steps in for a user who has none.
    auto scores = read_scores(entry, "score", "currentScore");
    const game_outcome outcome = against_the_others(scores);
    return {.gameId = read_int(entry, "gameId"),
            .room_id = read_int(entry, "tableId"),
            .game_type = read_int(entry, "gameType"),
            .record_id = read_seq(entry),
            .begine_time = read_text(entry, "createTimeToString"),
            .user_scores = std::move(scores),
            .win_or_lose = outcome};
}

}  // namespace

std::vector<player_score> scores_of(const std::vector<player_score>& players, const round_record& round) {
    const auto is_named = [&](const player_score& one) { return find_player(players, one.userId); };
    // If the round names none of the known players, its own list is returned as it is, since
    // matching by id would give everybody 0.
    if (std::ranges::none_of(round.scores, is_named)) return round.scores;
    std::vector<player_score> scores = players;
    // The players' order and names are kept and only the scores replaced. Players 1 and 2 with a
    // round that gives 2 the score 6 become 0 and 6. Somebody found in the round alone is left
    // out.
    for (player_score& each : scores) {
        const player_score* in_round = find_player(round.scores, each.userId);
        each.score = in_round ? in_round->score : 0;
    }
    return scores;
}

void request_record_rounds(const std::string& room_seq, std::optional<int> queryId) {
    std::vector<web_field> fields = {{"seq", room_seq}, {"sid", get_my_sid()}};
    if (queryId) fields.emplace_back("queryId", *queryId);
    // Only the first page is asked for, so this request covers at most 32 rounds.
    fields.insert(fields.end(), {{"startIndex", 0}, {"pageSize", rounds_a_page}});
    g_notifyer->request_http_event({.event_name = "battle_record_list_event",
                                    .url = with_query(game_battle_room_url + "getRecordRoundForPage", fields),
                                    .about = room_seq});
}

void battle_room_response(const json& answer, int asked_for) {
    // An answer without data raises no event, so the list on view stays as it is.
    if (!has(answer, "data")) return;
    const json& data = read_object(answer, "data");
    // The size is both the highest number accepted and a value passed on with the event. It can be
    // larger than the list that goes with it, when members are absent.
    const int size = read_int(data, "size");
    events().raise(ui_notify_update_room_list,
                   {read_numbered(data, "recordTable_", size, read_own_room), size, asked_for});
}

club_records battle_club_response(const json& data) {
    // No size is read here, so the fixed limit bounds the numbers: entries above 200 are dropped.
    return {.items = read_numbered(data, "recordTable_", most_club_rooms, read_club_room),
            .winner_num = read_int(data, "winNum"),
            .score = read_integer(data, "score"),
            .playCount = read_int(data, "playCount")};
}

void battle_record_response(const json& answer, const std::string& room_seq) {
    if (!has(answer, "data")) return;
    const json& data = read_object(answer, "data");
    const int size = read_int(data, "size");
    // For a size of 0 no event is raised. The player is told by a box instead, unless the_errand
    // is set.
    if (size == 0) {
        if (!the_errand) show_box("没有录像数据", fairy_type::cry);
        return;
    }
    events().raise(ui_notify_update_record_list,
                   {read_numbered(data, "recordRound_", size, read_round), size, room_seq});
}

void battle_room_coin_response(const json& answer) {
    // The coin records lie at the top of the answer, not under data, and the event is raised even
    // for an empty list.
    const int size = read_int(answer, "size");
    events().raise(ui_notify_update_room_coin_list,
                   {read_numbered(answer, "recordCoin_", size, read_coin_room), size});
}

}  // namespace lumora
