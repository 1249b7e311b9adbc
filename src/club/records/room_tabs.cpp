/*
 * Fills two tabs with rooms and leads from a room to its rounds. A load makes the tab's list and
 * sends a request; the answer comes back as an event, is compared with the query in asked, and
 * goes to the rows, which call fill_mine or fill_room for a room. The day in asked belongs to the
 * player's own tab, and the club's list depends on the club alone. A press on either kind of row
 * ends in open_room.
 */
#include "club/records/room_tabs.h"

#include "club/protocol/requests.h"
#include "club/records/record_trail.h"
#include "core/games/catalogue.h"
#include "core/player/user_record.h"

namespace lumora {

using namespace record_layer;

namespace {

// Bounds the loop over the numbered labels of a row, 1 to 4; a fifth player would not be shown.
constexpr std::size_t most_players = 4;
constexpr float player_width = 120, own_name_width = 260;

}  // namespace

// The row callbacks and the listeners keep this, so the object must stay where it was built for as
// long as they can run.
room_tabs::room_tabs(tabbed_dialog& dialog, int day)
    : dialog(dialog),
      asked{dialog.club.agId, day},
      mine(dialog, MINE, std::bind_front(&room_tabs::fill_mine, this)),
      rooms(dialog, ROOMS, std::bind_front(&room_tabs::fill_room, this),
            std::bind_front(&room_tabs::open_members_room, this)) {
    dialog.listen(ui_notify_club_my_record_succes, [this](const rooms_answer& answer) {
        // Compares club and day together, so an answer for the day chosen before can't fill the
        // list of the new one.
        if (answer.asked != asked) return;
        show_totals(answer.told);
        mine.take(answer.told.items);
    });
    dialog.listen(ui_notify_club_record_succes, [this](const of_club<club_records>& answer) {
        if (answer.asked == asked.agId) rooms.take(answer.told.items);
    });
    dialog.listen(ui_notify_remark_succes, [this] { club_api::request_my_records(asked); });
}

void room_tabs::load_mine() {
    // The wiring is done when make_list answers true; the request at the end goes out either way.
    if (mine.make_list()) {
        node& page = dialog.page(MINE);
        dialog.set_cut_text(page, "label_my_name", get_my_name(), own_name_width);
        dialog.set_text(page, "label_my_id", "ID:" + std::to_string(get_my_id()));
        dialog.show_portrait(dialog.get<image>(page, "im_head"), get_my_id());
        wire_choices(dialog, "bt_record_", day_titles, asked.day, [this](int day) {
            // The day changes first, because answers are checked against it. Totals and rows are
            // then emptied, so that the old day's figures don't stand under the new choice while
            // the answer is awaited.
            asked.day = day;
            show_totals({});
            mine.show({});
            dialog.show_nothing(MINE, false);
            load_mine();
        });
    }
    club_api::request_my_records(asked);
}

void room_tabs::load_rooms() {
    rooms.make_list();
    club_api::request_club_records(asked.agId);
}

// Without totals the labels go blank instead of showing zero, which keeps a day still being
// fetched apart from one with no rounds. A playCount of 12 shows as "12局".
void room_tabs::show_totals(const std::optional<club_records>& totals) {
    node& page = dialog.page(MINE);
    dialog.set_text(page, "label_round", totals ? std::to_string(totals->playCount) + "局" : "");
    dialog.set_text(page, "label_winner", totals ? std::to_string(totals->winner_num) + "次" : "");
    dialog.set_text(page, "label_score", totals ? std::to_string(totals->score) : "");
}

void room_tabs::fill_mine(node& row, const room_record& room, int number) {
    const auto me = std::ranges::find(room.user_scores, get_my_id(), &player_score::userId);
    dialog.set_text(row, "txt_num", std::to_string(number));
    dialog.set_text(row, "label_record_round", std::to_string(room.round) + "局");
    dialog.set_text(row, "label_record_time", room.begine_time);
    // A player who is not among the room's scores gets 0, and the end iterator is not read.
    show_score(dialog.get<label>(row, "label_record_score"), me == room.user_scores.end() ? 0 : me->score);
    // The room is captured by value, since the press comes long after this call and its reference
    // are gone.
    dialog.on_press(row, "bt_check", [this, room] { open_room(room, {}); });
}

void room_tabs::fill_room(node& row, const room_record& room, int number) {
    dialog.set_text(row, "txt_num", std::to_string(number));
    dialog.set_text(row, "label_club_num", gt::getNameByGameID(room.gameId));
    dialog.set_text(row, "label_club_tableid", "房间号:" + std::to_string(room.room_id));
    dialog.set_text(row, "label_club_time", room.begine_time);
    dialog.set_text(row, "label_state", room.gameState == 0 ? "进行中" : "已结束");
    for (std::size_t place = 0; place < most_players; ++place) {
        const std::string name = "label_club_name" + std::to_string(place + 1);
        auto& score = dialog.get<label>(row, "label_club_score" + std::to_string(place + 1));
        score.set_visible(place < room.user_scores.size());
        dialog.set_shown(row, name, score.visible());
        // With three players, places 0 to 2 are filled and the fourth pair of labels is hidden;
        // skipping here keeps user_scores[3] from being read.
        if (!score.visible()) continue;
        dialog.set_cut_text(row, name, room.user_scores[place].name, player_width);
        show_score(score, room.user_scores[place].score);
    }
    dialog.on_press(row, "bt_info", [this, room] { open_members_room(room); });
}

// The server lists a room's rounds as one of its players has them.
void room_tabs::open_members_room(const room_record& room) {
    open_room(room, room.user_scores.empty() ? std::nullopt : std::optional(room.user_scores.front().userId));
}

// The place keeps the layer, the day and a player's id, which is what a return from a replay needs
// to open the same spot. An empty queryId becomes the player's own id there, but goes on to the
// request still empty.
void room_tabs::open_room(const room_record& room, std::optional<int> queryId) {
    const club_record_place place{dialog.layer(), asked.day, queryId.value_or(get_my_id())};
    open_rounds({room.room_seq, place, room.user_scores}, queryId);
}

}  // namespace lumora
