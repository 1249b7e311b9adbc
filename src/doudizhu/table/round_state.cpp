/*
 * Answers questions about the running round. The phase comes from the table-wide game state, while
 * hands and turn come from the round_state itself. hold() fills the map that my_hand() and
 * cards_held() look up, and neither lookup adds an entry for an unknown seat.
 */
#include "doudizhu/table/round_state.h"

#include "core/games/room_options.h"
#include "core/player/room_users.h"
#include "table/table_state.h"

namespace lumora::ddz {

bool isSpecialMode() { return get_game_info().value("wanfa") == _DDZ_GAME_TYPE::TWO.value; }

std::int64_t base_score(const ddz_config& config, int call) {
    // At a stake of 5, calls of 0 and 3 give 5 and 15; without stakes a call of 0 stays 0.
    return config.plays_for_stakes ? std::int64_t{get_game_info().value("difen")} * std::max(call, 1) : call;
}

bool calling() { return g_table.GAME_STATE == poker_state::callscore; }

bool choosing_open_hands() { return g_table.GAME_STATE == poker_state::opencard; }

bool playing() { return choosing_open_hands() || g_table.GAME_STATE == poker_state::game; }

const card_bytes& round_state::my_hand() const {
    // The hand is returned by reference, so the empty one has to outlive the call.
    static const card_bytes none;
    const auto mine = hand_card_datas.find(g_room.my_seat_pos);
    return mine != hand_card_datas.end() ? mine->second.handCards : none;
}

int round_state::cards_held(int seat) const {
    const auto held = hand_card_datas.find(seat);
    return held != hand_card_datas.end() ? held->second.handCardsSize : 0;
}

void round_state::hold(int seat, card_bytes cards) {
    // Counted before the move, after which the size of `cards` can't be relied on.
    const int count = int(cards.size());
    hand_card_datas[seat] = {seat, std::move(cards), count};
}

// Without the test for a negative seat, a turn of nobody would match a my_seat_pos of -1.
bool round_state::my_turn() const { return oper_pos >= 0 && oper_pos == g_room.my_seat_pos && !turn_waits; }

}  // namespace lumora::ddz
