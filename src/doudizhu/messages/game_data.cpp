/*
 * Stands between the two readers and the table: each tell() checks the seats in a record, then
 * raises the matching event. Where a phase or a held result goes with it, that is set before the
 * event, so listeners already find it in place. A call, landlord or turn of nobody seated is
 * dropped whole, while a bad next seat becomes -1 and the rest still counts.
 */
#include "doudizhu/messages/game_data.h"

#include "core/player/room_users.h"
#include "doudizhu/events.h"
#include "engine/system/log.h"
#include "table/table_state.h"

namespace lumora::ddz {

namespace {

bool seated(const room_user* user, const char* move) {
    if (user && is_table_seat(user->position)) return true;
    log_warning("dou dizhu: dropped the ", move, " of somebody who has no seat");
    return false;
}

// Seats run from 0 to 2, so 3 becomes -1.
int seat_or_none(int seat) { return is_table_seat(seat) ? seat : -1; }

}  // namespace

void game_data::tell(round_deal deal) {
    keep_seated(deal.users);
    deal.zhuangPos = seat_or_none(deal.zhuangPos);
    events().raise(ui_notify_game_start, deal);
}

void game_data::tell(landlord_call call) {
    if (!seated(get_room_user_by_deskid(call.position), "call")) return;
    call.nextPosition = seat_or_none(call.nextPosition);
    call.difen = std::max(call.difen, 0);
    events().raise(ui_notify_scene_user_call_score, call);
}

void game_data::tell(landlord_found landlord) {
    if (!seated(get_room_user_by_deskid(landlord.position), "bottom cards")) return;
    set_phase(poker_state::game);
    events().raise(ui_notify_scene_rob_landlord_end, landlord);
}

void game_data::tell(open_hand shown) {
    // Not dropped like the others, because `start` matters without any seat; only the claim to
    // show a hand is withdrawn.
    shown.showAll = shown.showAll && is_table_seat(shown.position);
    if (shown.start) set_phase(poker_state::game);
    events().raise(ui_notify_scene_user_open_card, shown);
}

void game_data::tell(turn_taken turn) {
    if (!seated(get_room_user_by_id(turn.userId), "turn")) return;
    turn.nextPlayer = seat_or_none(turn.nextPlayer);
    events().raise(ui_notify_scene_user_play_card, turn);
}

void game_data::tell(round_outcome result) {
    keep_seated(result.users);
    hold_round_result(result);
    events().raise(ui_notify_scene_single_end_show_ani, result);
}

}  // namespace lumora::ddz
