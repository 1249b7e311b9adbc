/*
 * Wires the lobby to the dialogs that the records lead to. follow_record_trail registers three
 * listeners: one opens the records again after a replay, one opens the list of a room's rounds,
 * and one the detail of days. open_rounds starts the second of them by raising its event, and the
 * way back from a replay goes through it too.
 */
#include "club/records/record_trail.h"

#include "club/records/club_record.h"
#include "club/records/club_record_detail.h"
#include "club/records/club_record_list.h"
#include "core/player/way_back.h"
#include "session/web/newest_word.h"

namespace lumora {

namespace {

// A replay that was asked for by its code has left no such place.
void reopen_records(node& root, const entered_club& club, const replay_origin& origin) {
    // The pointer form of any_cast gives null for an empty or differently typed value and doesn't
    // throw, so an origin without a room ends here.
    const auto* room = std::any_cast<club_room_rounds>(&origin.club_record_data);
    if (!room || origin.agId != club.agId) return;
    open<club_record>(root, club, room->record_data);
    open_rounds(*room, room->record_data.userId);
}

// Only over the records that asked, and one at a time.
void open_day_detail(node& root, const std::vector<club_day_row>& days) {
    const auto* records = root.find<view>(club_record::class_name);
    if (!records || records->closing()) return;
    // A detail that is still open is replaced, so two never lie over each other.
    if (auto* standing = root.find<view>(club_record_detail::class_name)) standing->remove();
    open<club_record_detail>(root, days);
}

}  // namespace

void follow_record_trail(club_screen& lobby, const std::optional<entered_club>& club) {
    node& root = lobby.root_node();
    // The origin is taken once, while wiring, and std::exchange empties it on use, so a second
    // event reopens nothing. The club is held by reference and must outlive these listeners.
    lobby.listen(ui_notify_open_club_record_view, [&, origin = take_replay_origin()]() mutable {
        if (club && origin) reopen_records(root, *club, *std::exchange(origin, {}));
    });
    lobby.listen(ui_notify_open_club_record_list_view, [&](const club_room_rounds& room) {
        if (club) open<club_record_list>(root, club->agId, room);
    });
    lobby.listen(ui_notify_club_receive_detail_info_succes,
                 [&, newest = newest_word()](const of_club<std::vector<club_day_row>>& days) mutable {
                     if (!newest.note()) return;  // he has asked for another member since
                     if (club && days.asked == club->agId) open_day_detail(root, days.told);
                 });
}

void open_rounds(club_room_rounds room, std::optional<int> queryId) {
    events().raise(ui_notify_open_club_record_list_view, room);
    request_record_rounds(room.room_seq, queryId);
}

}  // namespace lumora
