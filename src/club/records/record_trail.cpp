#include "club/records/record_trail.h"

#include "club/records/club_record.h"
#include "club/records/club_record_detail.h"
#include "club/records/club_record_list.h"
#include "core/app/client.h"
#include "core/player/stored_settings.h"

namespace lumora {

namespace {

void reopen_records(node& root, const entered_club& club) {
    if (std::exchange(g_notes.mine_see_other_record, false)) return drop_record_trail();
    const auto* left = std::any_cast<club_record_place>(&g_notes.club_record_data);
    const auto* scores = std::any_cast<std::vector<player_score>>(&g_notes.club_user_scores);
    if (g_notes.user_record_room_idx == 0 || !left || !scores) return;

    const club_room_rounds room{g_notes.user_record_room_idx, *left, *scores};
    drop_record_trail();
    open<club_record>(root, club, room.record_data);
    open_rounds(room, room.record_data.userId);
}

// Only over the records that asked, and one at a time.
void open_day_detail(node& root, const std::vector<club_day_row>& days) {
    const auto* records = root.find<view>(club_record::class_name);
    if (!records || records->closing()) return;
    if (auto* standing = root.find<view>(club_record_detail::class_name)) standing->remove();
    open<club_record_detail>(root, days);
}

}  // namespace

void follow_record_trail(club_screen& lobby, const std::optional<entered_club>& club) {
    node& root = lobby.root_node();
    lobby.listen(ui_notify_open_club_record_view, [&] {
        if (club) reopen_records(root, *club);
    });
    lobby.listen(ui_notify_open_club_record_list_view, [&](const club_room_rounds& room) {
        g_notes.club_user_scores = room.user_scores;
        if (club) open<club_record_list>(root, club->agId, room);
    });
    lobby.listen(ui_notify_club_receive_detail_info_succes,
                 [&](const of_club<std::vector<club_day_row>>& days) {
                     if (club && days.asked == club->agId) open_day_detail(root, days.told);
                 });
}

void open_rounds(club_room_rounds room, std::optional<int> queryId) {
    events().raise(ui_notify_open_club_record_list_view, room);
    request_record_rounds(room.room_seq, queryId);
}

void leave_record_trail(int agId, int room_seq, const club_record_place& place) {
    g_notes.user_record_room_idx = room_seq;
    g_notes.club_record_data = place;
    g_client.last_agId = agId;
}

void drop_record_trail() {
    g_notes.user_record_room_idx = 0;
    g_notes.club_record_data.reset();
}

}  // namespace lumora
