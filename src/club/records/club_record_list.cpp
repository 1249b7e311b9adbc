/*
 * Shows the rounds of one club room and the totals of its players. On opening it listens for the
 * rounds and then asks for them; an answer for this room refills the list and writes the totals.
 * The totals come from the room that the constructor got, the rounds from the answer. Replays
 * start from a row's button or from a code typed into the keypad.
 */
#include "club/records/club_record_list.h"

#include "club/parts/club_texts.h"
#include "core/views/resources.h"
#include "session/events.h"
#include "session/records/battle_records.h"
#include "session/records/replay_requests.h"
#include "session/web/keep_true.h"
#include "widgets/dialogs/digit_keypad.h"
#include "widgets/lists/refilling.h"

namespace lumora {

namespace {

// The score labels end in 1 to 4, and both loops below stop there, so that a fifth player would
// not send them after a label beyond these.
constexpr std::size_t most_players = 4;
constexpr float name_width = 120;

}  // namespace

club_record_list::club_record_list(int agId, club_room_rounds room) : agId(agId), room(std::move(room)) {
    is_easebackout = true;
}

void club_record_list::opened() {
    on_press("bt_close", [this] { remove(); });
    on_press("bt_other", [this] {
        open<input_common_view>(
            root_node(), [this](const std::string& code) { request_replay_by_code(*this, code, agId); });
    });
    listen(ui_notify_close_club_record_list, [this] { remove(); });
    listen(ui_notify_update_record_list, [this](const round_records& rounds) {
        // The event may tell of another room, whose rounds must not replace these.
        if (rounds.room_seq != room.room_seq) return;
        refill(get<list_view>("list_record"), [&] {  // a room that was opened twice is answered twice
            for (const round_record& round : rounds.items) add_round(round);
        });
        show_totals();
    });
    // Comes after the listeners, so that they are in place for the answer.
    keep_true(*this, [this] { request_record_rounds(room.room_seq, room.record_data.userId); });
}

void club_record_list::add_round(const round_record& round) {
    node& row =
        get<list_view>("list_record").push(copy_of(get("im_item"), "round_" + std::to_string(round.index)));
    // This label belongs to the dialog, not to the row. The number is taken from the rounds, so
    // each writes it again, and without rounds it is not written.
    set_text("label_room_id", "房间号：" + std::to_string(round.roomid));
    set_text(row, "label_idx", "第" + std::to_string(round.index) + "局");
    set_text(row, "label_backCode", round.playBackCode);
    set_text(row, "label_date", round.time);
    show_scores(row, "label_score", scores_of(room.user_scores, round));
    // The id and the index are copied, as `round` only refers into the answer, which may be gone
    // when the button is pressed.
    on_press(row, "bt_play", [this, record = round.record_id, index = round.index] {
        request_replay(*this, record, index,
                       {.agId = agId, .user_record_room_idx = room.room_seq, .club_record_data = room});
    });
}

void club_record_list::show_totals() {
    node& card = get("auto_bg");
    show_scores(card, "label_total_score", room.user_scores);
    for (std::size_t place = 0; place < std::min(most_players, room.user_scores.size()); ++place) {
        const player_score& player = room.user_scores[place];
        set_cut_text(card, "label_name" + std::to_string(place + 1), player.name, name_width);
        set_text("label_id" + std::to_string(place + 1), "ID:" + std::to_string(player.userId));
    }
}

void club_record_list::show_scores(node& branch, const std::string& prefix,
                                   const std::vector<player_score>& scores) {
    // Goes through all four places, not just the players: with three scores the fourth label is
    // hidden.
    for (std::size_t place = 0; place < most_players; ++place) {
        auto& shows = get<label>(branch, prefix + std::to_string(place + 1));
        shows.set_visible(place < scores.size());
        // Also keeps the lines below from reading past the end of `scores`.
        if (!shows.visible()) continue;
        shows.set_text(score_text(scores[place].score));
        // A score of 0 gets the colour of a loss.
        shows.set_color(scores[place].score > 0 ? record_gain : record_loss);
    }
}

}  // namespace lumora
