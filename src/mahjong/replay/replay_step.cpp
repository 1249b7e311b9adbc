/*
 * Turns entries of the recording into checked steps. read_replay_step() reads one entry and throws
 * `unreadable` when its actor has no seat or its tiles are missing, so that the view can index
 * seats without testing again. recorded_table() walks back through the stored recording with the
 * same reader, but passes over entries that can't be read.
 */
#include "mahjong/replay/replay_step.h"

#include <nlohmann/json.hpp>

#include "core/player/replay_content.h"
#include "core/player/room_users.h"
#include "core/wire/read_json.h"
#include "table/table_state.h"

namespace lumora::mahjong {

using nlohmann::json;
using namespace record_operatortype;

namespace {

// The panel is asked for first, so a user without one gives -1 and is never looked up.
int seat_of(int user) { return panel_of_user(user) ? get_room_user_by_id(user)->position : -1; }

int actor_in(const json& entry, const char* key) {
    const int user = read_int(entry, key), seat = seat_of(user);
    if (seat < 0) throw unreadable("user " + std::to_string(user) + " has no seat here");
    return seat;
}

// All seats or none: with 3 users listed in a room for 4 the result is empty, because callers use
// the seat number as index.
std::vector<seat_tiles> seats_in(const json& entry) {
    std::vector<seat_tiles> seats;
    if (const json& users = read_list(entry, "users"); std::ssize(users) == g_room.max_user_count)
        for (const json& user : users) seats.push_back(seat_tiles_from_json(user));
    return seats;
}

replay_prompt prompt_in(const json& entry) {
    replay_prompt prompt;
    prompt.seat = actor_in(entry, "userId");
    prompt.offered = mahjong_generate_record_tips(read_numbers(entry, "actArr"));
    return prompt;
}

// A list that begins by allowing a discard offers nothing else.
bool only_discards(const json& entry) {
    const auto offered = read_numbers(entry, "actArr");
    return offered.empty() || offered.front() == operatortype::chupai;
}

void read_operation(const json& entry, replay_step& step) {
    const char* key = step.act == hu ? "huUserId" : "userId";
    // User 0 stands for nobody and leaves the actor at -1, where an unknown user would throw. A
    // provider without a seat also stays -1 but does not fail the step.
    if (read_int(entry, key) != 0) step.actor = actor_in(entry, key);
    step.names_provider = has(entry, "discardUserId");
    step.provider = seat_of(read_int(entry, "discardUserId", -1));
}

// A recording leaves out what the room's record tells.
round_outcome report_in(const json& entry) {
    round_outcome report = round_outcome_from_json(entry);
    report.piziCard = snapshot_of(get_room_info()).wild.piCard;
    for (player_result& row : report.users) {
        const room_user* player = get_room_user_by_id(row.user.userId);
        row.user.nickname = player ? player->nickname : "";
    }
    return report;
}

// Draw, discard, chi, peng and gang, which lie together as 1 to 5; the range relies on that
// numbering.
bool moves_tiles(int act) { return act >= mopai && act <= gang; }

// Stepping forward drops it, and leaves the table as it was.
replay_step step_or_none(const json& entry) {
    try {
        return read_replay_step(entry);
    } catch (const unreadable&) {
        return {};
    }
}

}  // namespace

// Works on a copy, so the step's own seats keep the drawn tile in the hand. The seats must not be
// empty.
seat_tiles replay_step::shown_tiles(int seat) const {
    seat_tiles cards = seats[seat];
    if (seat != actor || (act != mopai && act != chupai)) return cards;
    cards.set_apart(card);
    return cards;
}

replay_step read_replay_step(const json& entry) {
    replay_step step;
    step.act = read_int(entry, "act");
    // Anything below no_tile counts as no tile too.
    step.card = std::max(read_int(entry, "card", no_tile), no_tile);
    step.discard = read_int(entry, "discard", no_tile);
    step.remainCardsNum = find_int(entry, "remainCardsNum");
    // In this act "users" lists the offers and not the hands.
    if (step.act != chupaitip) step.seats = seats_in(entry);

    switch (step.act) {
        case mopai:
        case auto_on:
        case cancel_auto: step.actor = actor_in(entry, "userId"); break;
        case chupai: step.actor = actor_in(entry, "discardUserId"); break;
        case chi:
        case peng:
        case gang:
        case hu:
        case guo: read_operation(entry, step); break;
        case mopaitip:
            // A draw makes its offer to one player, in the entry itself; a discard may make
            // several, in a list.
            if (!only_discards(entry)) step.prompts.push_back(prompt_in(entry));
            break;
        case chupaitip:
            for (const json& user : read_list(entry, "users")) step.prompts.push_back(prompt_in(user));
            break;
        case round_report: step.report = report_in(entry); break;
        default: break;
    }
    // A claim without an actor passes, as nothing is drawn for it.
    if (moves_tiles(step.act) && step.actor >= 0 && step.seats.empty())
        throw unreadable("a move without its tiles");
    return step;
}

replay_step recorded_table(int entry) {
    const json& content = read_list(g_record_data, "content");
    replay_step table;
    std::optional<int> left_in_wall;
    // Looks for tiles and wall count separately, from the entry itself back to entry 2. If entry 9
    // is a pass with neither, entry 8 a peng with tiles and entry 7 a draw with 40 left, the
    // result is the tiles of 8 and the count 40.
    for (; entry > 1 && (table.seats.empty() || !left_in_wall); --entry) {
        const replay_step step = step_or_none(content.at(std::size_t(entry - 1)));
        if (!left_in_wall) left_in_wall = step.remainCardsNum;
        if (table.seats.empty()) table = step;
    }
    // The copied step may have no count, or an older one than a later entry gave, so the newest
    // found replaces it.
    table.remainCardsNum = left_in_wall;
    return table;
}

}  // namespace lumora::mahjong
