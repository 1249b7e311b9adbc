// The rooms that were played in a club.
#include "core/games/catalogue.h"
#include "core/views/texts.h"
#include "core/wire/read_json.h"
#include "stand_in/table/records.h"
#include "visit/truth/screens.h"

namespace lumora {

using nlohmann::json;

namespace {

constexpr int days = 3;

// Counts from 0 and stops at the first tab whose label_s shows. When bt_record_2/label_s shows,
// the loop passes day 0 and gives 1. The third tab is not looked at: if neither of the first two
// shows, the day is 2.
int chosen_day(const node& screen) {
    int day = 0;
    while (day + 1 < days && !shown_on(screen, "bt_record_" + std::to_string(day + 1) + "/label_s")) ++day;
    return day;
}

std::string score_of(const json& user) {
    const auto score = read_integer(user, "totalScore");
    // Only a gain gets a plus here; zero and losses stay as format_coins writes them.
    return (score > 0 ? "+" : "") + format_coins(double(score));
}

std::vector<fact> own_room(const kept_room& room, int me) {
    // Dereferenced below unchecked, so he must be among the room's users; truth_of_records asks
    // has_player first.
    const auto mine = std::ranges::find_if(room.users, [me](auto& user) { return user.at("userId") == me; });
    return {{"label_record_round", read_text(room.recordTable(), "totalRound") + "局"},
            {"label_record_score", score_of(*mine)}};
}

std::vector<fact> any_room(const kept_room& room) {
    std::vector<fact> row = {{"label_club_num", gt::getNameByGameID(room.gameId)},
                             {"label_club_tableid", "房间号:" + std::to_string(room.tableId)}};
    // Seats count from 0 and labels from 1: seat 0 fills label_club_name1 and label_club_score1.
    for (std::size_t seat = 0; seat < room.users.size(); ++seat) {
        row.push_back(
            {"label_club_name" + std::to_string(seat + 1), read_text(room.users[seat], "nickname")});
        row.push_back({"label_club_score" + std::to_string(seat + 1), score_of(room.users[seat])});
    }
    return row;
}

}  // namespace

// The first tab has his own rooms of a day, and the second those of all.
screen_truth truth_of_records(stand_in_hall& hall, const node& screen) {
    stand_in_club* club = club_of(hall, screen);
    const bool shows_own = shown_on(screen, "layer_1");
    if (!club || (!shows_own && !shown_on(screen, "layer_2"))) return {};
    listed rooms{"row_"};
    // Numbers grow only with the rooms kept: if he played in the first and third of three, they
    // are row_1 and row_2.
    for (const kept_room* room :
         rooms_of_club(hall, *club, shows_own ? std::optional(chosen_day(screen)) : std::nullopt))
        if (!shows_own || room->has_player(hall.my_id))
            rooms.rows[int(rooms.rows.size()) + 1] =
                shows_own ? own_room(*room, hall.my_id) : any_room(*room);
    return {{}, {rooms}};
}

}  // namespace lumora
